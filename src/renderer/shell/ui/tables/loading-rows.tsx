import { classes } from '../classes.ts';

/** The shape of a list that is on its way. Not shown while older rows can stay. */
export function LoadingRows({ rows = 5, className }: { rows?: number; className?: string }) {
  return (
    <div role="status" aria-label="Carregando" className={classes('animate-pulse space-y-3 px-2 py-4', className)}>
      {Array.from({ length: rows }, (_, row) => (
        <div key={row} className="flex items-center gap-3">
          <div className="size-9 rounded-control bg-sunken" />
          <div className="flex-1 space-y-2">
            <div className={classes('h-3 rounded-full bg-sunken', nameWidths[row % nameWidths.length])} />
            <div className="h-3 w-1/4 rounded-full bg-sunken" />
          </div>
          <div className="h-3 w-16 rounded-full bg-sunken" />
        </div>
      ))}
    </div>
  );
}

const nameWidths = ['w-2/5', 'w-3/5', 'w-1/2', 'w-2/3'];
