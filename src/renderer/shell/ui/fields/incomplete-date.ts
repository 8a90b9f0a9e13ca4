/** A year before it is one that is still being typed. */
export const FIRST_DAY = '1900-01-01';

export function holdsIncompleteDate({ type, value, validity, disabled, dataset }: HTMLInputElement): boolean {
  if ('incompleteDate' in dataset) return true;
  return type.startsWith('date') && !disabled && (validity.badInput || (value !== '' && value < FIRST_DAY));
}
