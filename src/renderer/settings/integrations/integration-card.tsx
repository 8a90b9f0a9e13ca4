import type { LucideIcon } from 'lucide-react';
import type { ReactNode } from 'react';
import { Badge } from '../../shell/ui/badge.tsx';
import { classes } from '../../shell/ui/classes.ts';
import { SectionCard } from '../../shell/ui/section-card.tsx';
import { SkeletonBlock } from '../../shell/ui/skeleton.tsx';

export interface LinkState {
  isConnected: boolean;
  badge: string;
  headline: string;
  detail: string;
}

interface IntegrationCardProps {
  icon: LucideIcon;
  title: string;
  /** Null while it is being read. */
  state: LinkState | null;
  /** Stands next to the badge. */
  tool?: ReactNode;
  hints: readonly string[];
  /** Messages and buttons. */
  children: ReactNode;
}

/** An outside service, and how the link to it stands. */
export function IntegrationCard({ icon, title, state, tool, hints, children }: IntegrationCardProps) {
  const aside = (
    <div className="flex h-10 items-center gap-1">
      {state && <Badge tone={state.isConnected ? 'success' : 'neutral'}>{state.badge}</Badge>}
      {tool}
    </div>
  );
  return (
    <SectionCard icon={icon} title={title} aside={aside}>
      {state ? (
        <>
          <div className="flex gap-2.5">
            <span
              className={classes('mt-1.5 size-2 shrink-0 rounded-full', state.isConnected ? 'bg-success' : 'bg-edge')}
            />
            <div className="min-w-0 wrap-anywhere">
              <p className="font-medium">{state.headline}</p>
              <p className="text-ink-muted">{state.detail}</p>
            </div>
          </div>
          {children}
        </>
      ) : (
        <div className="flex animate-pulse flex-col gap-4">
          <SkeletonBlock className="h-10 w-1/2" />
          <SkeletonBlock className="h-10" />
        </div>
      )}
      <ul className="mt-auto space-y-0.5 rounded-card bg-canvas px-4 py-3 text-ink-muted">
        {hints.map((hint) => (
          <li key={hint} className="pl-3 -indent-3">
            • {hint}
          </li>
        ))}
      </ul>
    </SectionCard>
  );
}
