/** The path as the router compares it: a slash at its end and capital letters make no difference. */
export function comparablePath(path: string): string {
  return path.toLowerCase().replace(/(.)\/$/, '$1');
}

/** Whether the path has the pattern's form, in which `:name` stands for any one segment. */
export function matchesPattern(path: string, pattern: string): boolean {
  const segments = comparablePath(path).split('/');
  const expected = pattern.split('/');
  return (
    segments.length === expected.length &&
    segments.every((segment, i) => (expected[i]?.startsWith(':') ? segment !== '' : segment === expected[i]))
  );
}
