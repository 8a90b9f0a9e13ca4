import { extendTailwindMerge, validators } from 'tailwind-merge';

/**
 * Joins lists of Tailwind classes. Tailwind's own order decides between two sizes or colours in one list, so a later
 * one replaces the earlier one here: that is how a caller adjusts a control.
 */
export function classes(...lists: (string | false | null | undefined)[]): string {
  return merge(...lists);
}

/** The tokens of `theme.css`. Colours need no list: whatever is nothing else counts as one. */
const merge = extendTailwindMerge({
  extend: {
    theme: {
      text: ['2xs', 'total'],
      radius: ['badge', 'control', 'card', 'dialog'],
      shadow: ['card', 'menu', 'dialog'],
      spacing: ['strip', 'foot', 'nav'],
      animate: ['urgent', 'drawer-in'],
    },
    classGroups: { px: [{ 'px-gutter': [validators.isInteger] }] },
  },
  // A `leading-*` holds against any text size, wherever it stands in the list.
  override: { conflictingClassGroups: { 'font-size': [] } },
});
