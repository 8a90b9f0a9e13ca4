import { flushSync } from 'react-dom';

/**
 * For a late answer, which may come into the field in which somebody types. What is half typed there stays; if the field was empty,
 * or selected as a whole, what came is selected, and what is typed next replaces it.
 */
export function fillAroundTyping(fill: () => void): void {
  const field = document.activeElement;
  if (!(field instanceof HTMLInputElement)) return void fill();
  const { value: typed, selectionStart, selectionEnd } = field;
  flushSync(fill);
  if (field.value === typed) return;
  field.select();
  if (typed && selectionStart === selectionEnd) document.execCommand('insertText', false, typed);
}
