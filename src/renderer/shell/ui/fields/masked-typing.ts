import type { ChangeEvent } from 'react';
import { onlyDigits } from '../../../data/digits.ts';

interface TypedText {
  text: string;
  /** Characters before the cursor. */
  cursor: number;
}

interface Change extends TypedText {
  /** As the input event names it: "insertFromPaste", "deleteContentBackward". */
  inputType: string;
}

/**
 * The field's text after a change. The mask puts punctuation back, so deleting only that would change nothing: it takes the
 * digit beside it along. The cursor stays behind the same digit.
 */
export function maskTyped(typed: Change, shown: string, mask: (text: string) => string): TypedText {
  let digits = onlyDigits(typed.text);
  let before = onlyDigits(typed.text.slice(0, typed.cursor)).length;
  const [, direction] = /^delete.*(Backward|Forward)$/.exec(typed.inputType) ?? [];
  if (direction && digits === onlyDigits(shown)) {
    if (direction === 'Backward') before = Math.max(0, before - 1);
    digits = digits.slice(0, before) + digits.slice(before + 1);
  }
  // Browsers fill in a phone number with its country: the mask knows that by the plus.
  const country = /^\s*\+/.test(typed.text) ? '+' : '';
  const text = maskDigits(country + digits, mask);
  return { text, cursor: behindDigit(text, before) };
}

/** For the `onChange` of a field that shows `shown`: writes the masked text into it, and answers it. */
export function takeMasked(
  { currentTarget: input, nativeEvent }: ChangeEvent<HTMLInputElement>,
  shown: string,
  mask: (text: string) => string,
): string {
  const { inputType } = nativeEvent as InputEvent;
  const typed = { text: input.value, cursor: input.selectionEnd ?? input.value.length, inputType };
  const { text, cursor } = maskTyped(typed, shown, mask);
  // React leaves the cursor alone where the field already shows what it is about to write.
  input.value = text;
  input.setSelectionRange(cursor, cursor);
  return text;
}

/** Without digits a field is empty, whatever punctuation its mask has. */
export function maskDigits(value: string, mask: (text: string) => string): string {
  return /\d/.test(value) ? mask(value) : '';
}

function behindDigit(text: string, count: number): number {
  const places = [...text.matchAll(/\d/g)].map(({ index }) => index);
  return count === 0 ? (places[0] ?? 0) : (places[count - 1] ?? places.at(-1) ?? -1) + 1;
}
