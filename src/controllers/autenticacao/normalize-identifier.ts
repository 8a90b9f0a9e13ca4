/** User names and e-mails count the same whatever the letter case and the blanks around them. */
export function normalizeIdentifier(identifier: unknown): string {
  return String(identifier ?? '')
    .trim()
    .toLowerCase();
}
