import type { LucideIcon } from 'lucide-react';
import { type ReactNode, useId } from 'react';
import { Card } from './card.tsx';
import { classes } from './classes.ts';

interface SectionCardProps {
  icon?: LucideIcon;
  /** Colours the icon: the subject is switched on. */
  isActive?: boolean;
  title: string;
  /** Stands right after the title. */
  titleMark?: ReactNode;
  description?: ReactNode;
  /** At the right of the title: a badge, a switch, a button. */
  aside?: ReactNode;
  className?: string;
  children?: ReactNode;
}

/** One subject of a tab, as a card that is named by its title. */
export function SectionCard({
  icon: Icon,
  isActive,
  title,
  titleMark,
  description,
  aside,
  className,
  children,
}: SectionCardProps) {
  const titleId = useId();
  return (
    <Card aria-labelledby={titleId} className={classes('flex min-w-0 flex-col gap-4', className)}>
      <div className="flex flex-wrap items-center gap-x-3 gap-y-2">
        {Icon && (
          <span
            className={classes(
              'flex size-9 shrink-0 items-center justify-center rounded-control',
              isActive ? 'bg-accent-soft text-accent' : 'bg-sunken text-ink-muted',
            )}
          >
            <Icon className="size-5" />
          </span>
        )}
        <div className={classes('flex-1', Boolean(description) && 'min-w-40')}>
          <div className="flex items-center gap-2">
            <h2 id={titleId} className="text-base font-semibold">
              {title}
            </h2>
            {titleMark}
          </div>
          {description && <p className="text-ink-muted">{description}</p>}
        </div>
        {aside}
      </div>
      {children}
    </Card>
  );
}
