/** A year before it is one that is still being typed. */
export const FIRST_DAY = '1900-01-01';

export function holdsIncompleteDate({ type, value, validity, disabled }: HTMLInputElement): boolean {
  return type.startsWith('date') && !disabled && (validity.badInput || (value !== '' && value < FIRST_DAY));
}
