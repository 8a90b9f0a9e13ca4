import { classes } from '../ui/classes.ts';

/** In a table's widest column it takes what the others leave and is cut there, with the whole text as its title. Cards show all of it. */
export function CutText({ children, className }: { children: string; className?: string }) {
  return (
    <span
      className={classes('in-[td]:block in-[td]:w-0 in-[td]:min-w-full in-[td]:truncate', className)}
      title={children}
    >
      {children}
    </span>
  );
}
