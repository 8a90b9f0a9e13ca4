/** Of what a form sent the fields that a new record has too: some forms send back all that they read. */
export function formFields<T extends object>(blank: T, sent: object): Partial<T> {
  const known = Object.entries(sent).filter(([field, value]) => value !== undefined && Object.hasOwn(blank, field));
  return Object.fromEntries(known) as Partial<T>;
}
