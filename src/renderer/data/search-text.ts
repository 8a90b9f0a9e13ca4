/** As people search: São João is found by "sao joao". */
export function normalizeSearchText(text: string | null | undefined): string {
  return (text ?? '')
    .toLowerCase()
    .normalize('NFD')
    .replace(/[\u0300-\u036f]/g, '');
}

/** Whether one of the texts holds what was typed into a search field. All do while nothing is. */
export function matchesSearch(typed: string, ...texts: unknown[]): boolean {
  const wanted = searchKey(typed);
  return texts.some((text) => searchKey(text).includes(wanted));
}

/** Any value as text to search in or for. */
export function searchKey(value: unknown): string {
  return normalizeSearchText(String(value ?? '')).trim();
}
