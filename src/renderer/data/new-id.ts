/** A random UUID. Browsers offer their own only to secure pages; a shop may open the system over plain http. */
export function newId(): string {
  // biome-ignore lint/style/noRestrictedGlobals: the rule leads everyone else here
  const source = crypto;
  if (source.randomUUID) return source.randomUUID();
  return 'xxxxxxxx-xxxx-4xxx-8xxx-xxxxxxxxxxxx'.replace(/x/g, () => {
    const [random = 0] = source.getRandomValues(new Uint8Array(1));
    return (random % 16).toString(16);
  });
}
