import { useEffect, useRef } from 'react';
import { copyOf } from '../../shell/keys/presses.ts';
import { pressAll } from '../../shell/keys/type-ahead.ts';
import { toast } from '../../shell/ui/toast.ts';
import { currentSale } from '../current-sale.ts';
import { focusSearchBox, searchField } from '../search/search-box.ts';
import { isSearchedFor } from '../stray-typing.ts';

export type NextEntry = ReturnType<typeof useNextEntry>;

/**
 * What is typed or scanned while a sale is being saved is meant for the next one. It is pressed there when the payment closes with its
 * sale. The first key must be one that begins something: a second F2 or Enter is none.
 */
export function useNextEntry(isSaving: boolean) {
  const typed = useRef<KeyboardEvent[]>([]);
  const forget = () => {
    typed.current = [];
  };

  useEffect(() => {
    if (isSaving) return;
    if (typed.current.some(({ key }) => key === 'Enter')) tellUnrungCode();
    forget();
  }, [isSaving]);
  useEffect(() => () => enterForNextSale(typed.current), []);

  function hold(event: KeyboardEvent) {
    const { key, repeat, ctrlKey, altKey, metaKey } = event;
    if (repeat || ctrlKey || altKey || metaKey) return;
    const begins = isSearchedFor(event) || /^F([3-9]|10)$/.test(key);
    const goesOn = typed.current.length > 0 && /^(.|Enter|F2|Arrow(Up|Down))$/u.test(key);
    if (key === 'Backspace') typed.current.pop();
    else if (begins || goesOn) typed.current.push(copyOf(event));
  }

  return { hold, forget };
}

export function tellUnrungCode(): void {
  toast.error('Código não lançado', 'Leia o código de novo depois de sair do pagamento.');
}

function enterForNextSale(typed: KeyboardEvent[]) {
  const isSold = currentSale.get().items.length === 0;
  // The payment may be that of another screen, where the keys would press what has the focus.
  if (typed.length === 0 || !isSold || !searchField.current) return;
  // The payment is still going.
  queueMicrotask(() => {
    focusSearchBox();
    pressAll(typed);
  });
}
