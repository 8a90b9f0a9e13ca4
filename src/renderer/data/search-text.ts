/** As people search: São João is found by "sao joao". */
export function normalizeSearchText(text: string | null | undefined): string {
  return (text ?? '')
    .toLowerCase()
    .normalize('NFD')
    .replace(/[\u0300-\u036f]/g, '');
}

/** Whether one of the texts holds every typed word, in any order. All do while nothing is typed. */
export function matchesSearch(typed: string, ...texts: unknown[]): boolean {
  const words = searchKey(typed).split(/\s+/);
  return texts.map(searchKey).some((text) => words.every((word) => text.includes(word)));
}

/** Whether one of the documents or phones holds the typed number. Spaces and punctuation don't count in either. */
export function matchesNumber(typed: string, ...numbers: unknown[]): boolean {
  const wanted = numberKey(typed);
  return wanted !== '' && numbers.some((number) => numberKey(number).includes(wanted));
}

function numberKey(value: unknown): string {
  return searchKey(value).replace(/[^a-z0-9]/g, '');
}

/** Any value as text to search in or for. */
export function searchKey(value: unknown): string {
  return normalizeSearchText(String(value ?? '')).trim();
}
