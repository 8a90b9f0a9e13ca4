/** "1 ficha", "3 fichas": for words whose plural is an s. */
export function counted(count: number, ...words: string[]): string {
  return [count, ...words.map((word) => (count === 1 ? word : `${word}s`))].join(' ');
}
