import { useEffect, useRef } from 'react';
import { toast } from '../../shell/ui/toast.ts';
import { currentSale } from '../current-sale.ts';
import { searchField, typeIntoSearchBox } from '../search/search-box.ts';
import { isSearchedFor } from '../stray-typing.ts';

export type NextEntry = ReturnType<typeof useNextEntry>;

/**
 * What is typed or scanned while a sale is being saved is the next customer's. It goes into the search box when the payment closes
 * with its sale. The first key must be one that begins an entry: a second F2 or Enter is none.
 */
export function useNextEntry(isSaving: boolean) {
  /** Enter is "\n". */
  const typed = useRef('');
  const forget = () => {
    typed.current = '';
  };

  useEffect(() => {
    if (isSaving) return;
    if (typed.current.includes('\n')) tellUnrungCode();
    forget();
  }, [isSaving]);
  useEffect(() => () => enterForNextSale(typed.current), []);

  function hold(event: KeyboardEvent) {
    const { key, repeat } = event;
    if (repeat) return;
    if (key === 'Backspace') typed.current = typed.current.slice(0, -1);
    else if (isSearchedFor(event)) typed.current += key;
    else if (typed.current && (key === ' ' || key === 'Enter')) typed.current += key === ' ' ? key : '\n';
  }

  return { hold, forget };
}

export function tellUnrungCode(): void {
  toast.error('Código não lançado', 'Leia o código de novo depois de sair do pagamento.');
}

function enterForNextSale(typed: string) {
  const isSold = currentSale.get().items.length === 0;
  if (!typed || !isSold) return;
  const [first = '', ...further] = typed.split('\n');
  typeIntoSearchBox(first);
  for (const entry of further) {
    searchField.current?.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter', bubbles: true, cancelable: true }));
    if (entry) typeIntoSearchBox(entry);
  }
}
