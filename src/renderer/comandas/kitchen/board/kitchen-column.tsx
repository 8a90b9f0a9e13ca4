import { Check, type LucideIcon } from 'lucide-react';
import { type ReactNode, useState } from 'react';
import { classes } from '../../../shell/ui/classes.ts';
import { EmptyState } from '../../../shell/ui/empty-state.tsx';
import { SkeletonBlock } from '../../../shell/ui/skeleton.tsx';
import type { PreparationStatus } from '../../preparo-record.ts';
import type { KitchenGroup } from '../preparation-groups.ts';

export interface Column {
  status: PreparationStatus;
  title: string;
  icon: LucideIcon;
  ink: string;
  emptyText?: string;
}

interface KitchenColumnProps {
  column: Column;
  /** Of all columns; undefined until they have been read. */
  groups: readonly KitchenGroup[] | undefined;
  children: (group: KitchenGroup) => ReactNode;
}

/** A month's history has thousands of cards: more are drawn as the column is scrolled. */
const CARDS_AT_A_TIME = 30;

export function KitchenColumn({ column, groups, children }: KitchenColumnProps) {
  const { status, title, icon: Icon, ink, emptyText = 'Nenhum item aqui' } = column;
  const [drawn, setDrawn] = useState(CARDS_AT_A_TIME);
  const cards = groups?.filter(({ status_preparo }) => status_preparo === status);

  function drawMoreInSight(end: HTMLElement | null) {
    if (!end) return;
    const watch = new IntersectionObserver((entries) => {
      if (entries.some(({ isIntersecting }) => isIntersecting)) setDrawn(drawn + CARDS_AT_A_TIME);
    });
    watch.observe(end);
    return () => watch.disconnect();
  }

  return (
    <section aria-label={title} className="flex min-w-0 flex-col md:min-h-0">
      <h2 className={classes('flex shrink-0 items-center gap-2 py-2.5 text-xl font-semibold', ink)}>
        <Icon className="size-6" />
        {title}
        <span className="money ml-auto text-ink-muted">{cards?.length}</span>
      </h2>
      <div className="relative -mx-1 space-y-3 px-1 pt-1 pb-4 md:bar-outside md:min-h-0 md:flex-1 md:overflow-y-auto">
        {!cards && <SkeletonBlock className="h-48 animate-pulse" />}
        {cards?.length === 0 && <EmptyState icon={<Check />} title={emptyText} />}
        <ul className="space-y-3 empty:hidden laptop:space-y-2">
          {cards?.slice(0, drawn).map((group) => (
            <li key={group.chave_grupo}>{children(group)}</li>
          ))}
        </ul>
        {cards && cards.length > drawn && <div ref={drawMoreInSight} className="h-48 rounded-card bg-sunken" />}
      </div>
    </section>
  );
}
