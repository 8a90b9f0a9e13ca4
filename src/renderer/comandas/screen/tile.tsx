import type { ComponentProps, ReactNode } from 'react';
import { Badge } from '../../shell/ui/badge.tsx';
import { classes } from '../../shell/ui/classes.ts';
import { repeat, SkeletonBlock } from '../../shell/ui/skeleton.tsx';
import type { MonthlyDueState } from '../monthly-due-state.ts';

export function TileGrid({ className, ...props }: ComponentProps<'ul'>) {
  return <ul {...props} className={classes('grid grid-cols-[repeat(auto-fill,minmax(9rem,1fr))] gap-2', className)} />;
}

export function TileGridSkeleton() {
  return (
    <div role="status" aria-label="Carregando" className="animate-pulse">
      <TileGrid>
        {repeat(8, (tile) => (
          <li key={tile}>
            <SkeletonBlock className="aspect-square rounded-card" />
          </li>
        ))}
      </TileGrid>
    </div>
  );
}

interface TileProps {
  /** The class of its ground. */
  color: string;
  /** What the colour says, for those who don't see it. */
  state: string;
  onOpen: () => void;
  /** A button of its own, in the top right corner. */
  action?: ReactNode;
  children: ReactNode;
}

export function Tile({ color, state, onOpen, action, children }: TileProps) {
  return (
    <li className={classes('relative aspect-square min-w-0 rounded-card text-white', color)}>
      <button
        type="button"
        title={state}
        onClick={onOpen}
        className="flex size-full flex-col rounded-card p-2.5 text-left transition-colors hover:bg-white/10 focus-visible:-outline-offset-4 focus-visible:outline-white"
      >
        {children}
      </button>
      {action}
    </li>
  );
}

/** Of a room that is paid by the month. */
export function DueBadge({ state }: { state: MonthlyDueState | null }) {
  const { tone, label } = dueBadges[state ?? 'none'];
  return (
    <Badge tone={tone} className="h-5 px-1.5 text-2xs">
      {label}
    </Badge>
  );
}

const dueBadges = {
  vencido: { tone: 'danger', label: 'Vencido' },
  vencendo: { tone: 'warning', label: 'Vencendo' },
  none: { tone: 'violet', label: 'Mensal' },
} as const;
