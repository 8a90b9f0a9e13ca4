/** The storefront's address within the interface. */
export function storePath(slug: string | null | undefined): string {
  return `/delivery/${encodeURIComponent(slug ?? '')}`;
}
