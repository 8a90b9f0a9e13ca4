import { expect, test } from 'vitest';
import { actionOfKey, type SuccessAction } from './success-actions.ts';

const action = (label: string, more: Partial<SuccessAction> = {}): SuccessAction => ({ label, onClick() {}, ...more });

const print = action('Imprimir', { hotkey: 'Enter' });
const emit = action('Emitir', { hotkey: 'N' });
const skip = action('Não Imprimir', { hotkey: 'ESC' });

test.each<[string, string, SuccessAction | undefined, SuccessAction[], string | undefined]>([
  ['Enter runs the primary action', 'Enter', action('Fechar'), [skip], 'Fechar'],
  ['Enter belongs to the action that shows it', 'Enter', emit, [print], 'Imprimir'],
  ['a key runs its action in any case', 'n', emit, [print], 'Emitir'],
  ['a disabled action leaves Enter to the next', 'Enter', { ...print, disabled: true }, [print], 'Imprimir'],
  ['a disabled action has no key', 'n', { ...emit, disabled: true }, [skip], undefined],
  ['nothing carries the key', 'x', print, [skip], undefined],
])('%s', (_case, key, primary, others, expected) => {
  expect(actionOfKey(key, primary, others)?.label).toBe(expected);
});
