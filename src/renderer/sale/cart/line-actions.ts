import type { CartItem } from './cart-item-record.ts';

/** What the cashier can do to a line, by its button or by its key. */
export type LineAction = 'increase' | 'decrease' | 'remove' | LineEdit;

/** Each has its dialog. */
export type LineEdit = keyof typeof LINE_EDITS;

export type RunLineAction = (action: LineAction, item: CartItem) => void;

/** The letter is pressed with Ctrl. */
export const LINE_EDITS = {
  discount: { label: 'Desconto', letter: 'D' },
  price: { label: 'Editar preço', letter: 'P' },
  note: { label: 'Observação', letter: 'O' },
} as const;

/** What stands in the search box. A selected text is one that the next key replaces. */
export type SearchText = 'empty' | 'selected' | 'typed' | 'listing';

type KeyPress = Pick<KeyboardEvent, 'key' | 'ctrlKey' | 'metaKey' | 'altKey'>;

/** The keys work from inside the search box, so they give way to its text: "ABC-1" is a code, not one unit less. */
export function lineKeyMeaning(press: KeyPress, search: SearchText): LineAction | 'next' | 'previous' | null {
  if (press.altKey || press.metaKey) return null;
  if (press.ctrlKey) return editOfLetter(press.key.toUpperCase());
  if (search === 'listing') return null;
  switch (press.key) {
    case 'ArrowDown':
      return 'next';
    case 'ArrowUp':
      return 'previous';
    case '+':
    case '=':
      return search === 'typed' ? null : 'increase';
    case '-':
      return search === 'typed' ? null : 'decrease';
    case 'Delete':
      return search === 'empty' ? 'remove' : null;
    default:
      return null;
  }
}

function editOfLetter(letter: string): LineEdit | null {
  return (Object.keys(LINE_EDITS) as LineEdit[]).find((edit) => LINE_EDITS[edit].letter === letter) ?? null;
}

export function removesLine(action: LineAction, { quantity }: CartItem): boolean {
  return action === 'remove' || (action === 'decrease' && quantity - 1 < 1);
}

/** The selection goes to what was rung up, be it a new line or more of an earlier one. */
export function selectionAfter(before: readonly CartItem[], items: readonly CartItem[], selected: number): number {
  const earlier = new Map(before.map(({ productId, quantity }) => [productId, quantity]));
  const grown = items.findLastIndex(({ productId, quantity }) => quantity > (earlier.get(productId) ?? -1));
  return grown >= 0 ? grown : Math.min(selected, items.length - 1);
}
