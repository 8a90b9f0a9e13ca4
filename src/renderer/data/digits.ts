/** The digits of a text, such as those of a document with its punctuation. */
export function onlyDigits(text: string | null | undefined): string {
  return (text ?? '').replace(/\D/g, '');
}
