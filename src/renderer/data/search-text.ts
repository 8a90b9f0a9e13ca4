/** As people search: São João is found by "sao joao". */
export function normalizeSearchText(text: string | null | undefined): string {
  return (text ?? '')
    .toLowerCase()
    .normalize('NFD')
    .replace(/[\u0300-\u036f]/g, '');
}

/** Any value as text to search in or for. */
export function searchKey(value: unknown): string {
  return normalizeSearchText(String(value ?? '')).trim();
}
