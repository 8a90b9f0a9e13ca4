const cell = 'px-2 first:pl-4 last:pr-4';
const head = `${cell} font-medium whitespace-nowrap`;

/** The look of every table. */
export const TABLE_CLASSES = {
  /** The card around it, which scrolls sideways. */
  container: 'overflow-x-auto rounded-card bg-surface shadow-card',
  header: 'bg-sunken text-xs text-ink-muted',
  row: 'h-12 border-t border-line hover:bg-canvas',
  head: `${head} text-left`,
  headRight: `${head} text-right`,
  headCenter: `${head} text-center`,
  cell: `${cell} text-left text-ink-muted`,
  /** Amounts. */
  cellRight: `${cell} text-right font-semibold whitespace-nowrap text-ink`,
  cellCenter: `${cell} text-center text-ink-muted`,
  empty: 'h-32 px-4 text-center text-ink-faint',
};
