/** An id or code as one segment of a request path. */
export function pathSegment(id: string | number): string {
  const text = String(id ?? '');
  // A browser resolves these away, and the request would reach another resource.
  if (['', '.', '..'].includes(text)) throw new Error('O registro não tem um identificador válido.');
  return encodeURIComponent(text);
}
