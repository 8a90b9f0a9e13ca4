/** An id in a request's path: in /comandas/{id}/itens/{itemId} they stand at 1 and 3. */
export function pathId(path: string, position = 1): string {
  const segment = path.split('/')[position + 1] ?? '';
  try {
    return decodeURIComponent(segment);
  } catch {
    return segment;
  }
}
