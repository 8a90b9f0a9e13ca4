import { createRef, useSyncExternalStore } from 'react';
import { noteEarlierText } from '../../shell/keys/presses.ts';
import { createStore } from '../../shell/store.ts';
import { toast } from '../../shell/ui/toast.ts';
import { queueLength } from './code-queue.ts';

export interface SearchBox {
  text: string;
  /** Of the next article. */
  multiplier: number;
  /**
   * `typed` follows the text once the typing rests, `entered` at once; `all` needs no text. `code` lists only the articles that have
   * the text as their internal code.
   */
  listing: 'none' | 'typed' | 'entered' | 'code' | 'all';
  highlightedId: string | null;
}

export const emptySearchBox: SearchBox = { text: '', multiplier: 1, listing: 'none', highlightedId: null };

/** Outside React, because a scanner's next key doesn't wait for the screen to be drawn. */
export const searchBox = createStore(emptySearchBox);

export const searchField = createRef<HTMLInputElement>();

export function changeSearchBox(changes: Partial<SearchBox>): void {
  searchBox.set({ ...searchBox.get(), ...changes });
}

export function setSearchText(text: string): void {
  if (text) leaveSharedCode();
  changeSearchBox({ text, listing: 'typed', highlightedId: null });
}

/** The cashier goes on without having chosen from the list of a code's articles: none of them is in the sale. */
export function leaveSharedCode(): void {
  const { text, listing } = searchBox.get();
  if (listing === 'code') tellSharedCode(text);
}

export function tellSharedCode(code: string): void {
  toast.error(`${code}: mais de um produto tem este código.`);
}

/** For a line that came some other way than through the box, and for the end of the sale. */
export function endMultiplier(): void {
  if (searchBox.get().multiplier !== 1) changeSearchBox({ multiplier: 1 });
}

/** With its field: React leaves one alone whose text came and went between two drawings, and the next scan would join that text. */
export function emptyTheBox(): void {
  searchBox.set(emptySearchBox);
  if (searchField.current) searchField.current.value = '';
}

export function focusSearchBox(): void {
  searchField.current?.focus();
}

/** For what was typed beside the box. Like typing in it, it replaces a selected text. */
export function typeIntoSearchBox(typed: string): void {
  const field = searchField.current;
  if (!field) return;
  noteEarlierText(field);
  const isSelected = field.selectionStart === 0 && field.selectionEnd === field.value.length;
  field.focus();
  field.value = isSelected ? typed : field.value + typed;
  setSearchText(field.value);
}

export function isSearchBusy(): boolean {
  const { text, multiplier } = searchBox.get();
  return text !== '' || multiplier !== 1 || queueLength.get() > 0;
}

export function useIsSearchBusy(): boolean {
  return useSyncExternalStore(subscribeToSearch, isSearchBusy);
}

function subscribeToSearch(listener: () => void): () => void {
  const ends = [searchBox.subscribe(listener), queueLength.subscribe(listener)];
  return () => {
    for (const end of ends) end();
  };
}

/** An entry that rang nothing up returns to the box, unless the next one has overtaken it. Selected, the next scan replaces it. */
export function putBack(
  entry: Pick<SearchBox, 'text' | 'multiplier'>,
  { selected, listing = 'entered' }: { selected: boolean; listing?: SearchBox['listing'] },
): boolean {
  const field = searchField.current;
  const { text, multiplier } = searchBox.get();
  if (!field || text !== '' || multiplier !== 1 || queueLength.get() > 1) return false;
  field.value = entry.text;
  if (selected) field.setSelectionRange(0, entry.text.length);
  searchBox.set({ text: entry.text, multiplier: entry.multiplier, listing, highlightedId: null });
  return true;
}
