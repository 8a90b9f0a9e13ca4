/** An answer that should be a list; of another shape, or without a body, it holds nothing. */
export function receivedList<Item>(answer: Item[] | null | undefined): Item[] {
  return Array.isArray(answer) ? answer : [];
}
