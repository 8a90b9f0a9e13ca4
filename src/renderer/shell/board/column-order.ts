/** Cards and columns are dragged on the same board: a column's id is marked while it is. */
export const columnDragId = (columnId: string) => `column:${columnId}`;

/** Null for a card's. */
export function columnOfDragId(dragId: string): string | null {
  return dragId.startsWith('column:') ? dragId.slice('column:'.length) : null;
}

/** Takes `id` out of its place and puts it into that of `place`. */
export function movedTo(ids: readonly string[], id: string, place: string): string[] {
  const target = ids.indexOf(place);
  if (target < 0) return [...ids];
  return ids.filter((one) => one !== id).toSpliced(target, 0, id);
}
