import { classes } from '../../../shell/ui/classes.ts';

export function DiscountBadge({ percent, className }: { percent: number; className?: string }) {
  return (
    <span
      className={classes('rounded-badge bg-success px-1.5 py-0.5 text-2xs font-semibold text-white', className)}
    >{`−${percent}%`}</span>
  );
}
