/**
 * Joins lists of Tailwind classes. Tailwind's own order decides between two sizes or colours in one list, so a later
 * one replaces the earlier one here: that is how a caller adjusts a control.
 */
export function classes(...lists: (string | false | null | undefined)[]): string {
  const chosen = new Map<string, string>();
  for (const name of lists.filter(Boolean).join(' ').split(/\s+/)) {
    const aspect = knownAspects.get(name) ?? aspectOf(name);
    knownAspects.set(name, aspect);
    chosen.delete(aspect);
    chosen.set(aspect, name);
  }
  return [...chosen.values()].join(' ');
}

const knownAspects = new Map<string, string>();

function aspectOf(name: string): string {
  return name
    .replace(/(?<=^|:)text-(2xs|xs|sm|base|lg|\d?xl|total)$/, 'text-size')
    .replace(/(?<=^|:)text-(white|ink|edge|accent|success|warning|danger|violet|sky)(-\w+)?$/, 'text-color')
    .replace(/(?<=^|:)font-(normal|medium|semibold|bold)$/, 'font-weight')
    .replace(/(?<=^|:)(size|(?:min-|max-)?[wh]|p[xytrbl]?|gap(?:-[xy])?|rounded|bg)-.+$/, '$1');
}
