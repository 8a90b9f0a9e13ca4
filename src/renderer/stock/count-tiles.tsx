import { classes } from '../shell/ui/classes.ts';
import { inkTone, type Tone } from '../shell/ui/tone.ts';

export interface CountTile {
  label: string;
  count: number;
  /** A count of nothing stays neutral. */
  tone?: Tone;
}

/** What an import has found, in four figures. */
export function CountTiles({ tiles }: { tiles: readonly CountTile[] }) {
  return (
    <ul aria-label="Resumo" className="grid shrink-0 grid-cols-2 gap-2 sm:grid-cols-4">
      {tiles.map(({ label, count, tone = 'neutral' }) => (
        <li key={label} className="flex items-baseline gap-2 rounded-card bg-canvas px-4 py-2.5">
          <span className={classes('text-xl font-semibold', count > 0 && inkTone[tone])}>{count}</span>{' '}
          <span className="text-ink-muted">{label}</span>
        </li>
      ))}
    </ul>
  );
}
