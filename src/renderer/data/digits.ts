/** The digits of a text, such as those of a document with its punctuation. */
export function stripNonDigits(text: string | null | undefined): string {
  return (text ?? '').replace(/\D/g, '');
}

export const onlyDigits = stripNonDigits;
