import { CircleCheck, CircleX, Clock, Flame } from 'lucide-react';
import { useMemo } from 'react';
import type { PreparationItem, PreparationPrintMode } from '../../preparo-record.ts';
import { KitchenHistoryCard } from '../cards/kitchen-history-card.tsx';
import { KitchenItemCard } from '../cards/kitchen-item-card.tsx';
import { groupKitchenCards, groupKitchenHistory } from '../preparation-groups.ts';
import { formatElapsedShort, isPreparationItemUrgent } from '../preparation-times.ts';
import { type Column, KitchenColumn } from './kitchen-column.tsx';
import { useAimedPresses } from './use-aimed-presses.ts';

interface ColumnsProps {
  /** Undefined until they have been read. */
  items: readonly PreparationItem[] | undefined;
  mode: PreparationPrintMode | undefined;
  now: number;
}

export function BoardColumns({ items, mode, now }: ColumnsProps) {
  const groups = useMemo(() => items && groupKitchenCards(items, mode), [items, mode]);
  const aimedPresses = useAimedPresses(groups);
  return (
    <div {...aimedPresses} className={`${gridClasses} md:grid-cols-3`}>
      {KITCHEN_BOARD_COLUMNS.map((column) => (
        <KitchenColumn key={column.status} column={column} groups={groups}>
          {(group) => (
            <KitchenItemCard
              group={group}
              elapsed={formatElapsedShort(group.solicitado_em, now)}
              isUrgent={isPreparationItemUrgent(group, now)}
            />
          )}
        </KitchenColumn>
      ))}
    </div>
  );
}

export function HistoryColumns({ items, mode, now }: ColumnsProps) {
  const groups = useMemo(() => items && groupKitchenHistory(items, mode), [items, mode]);
  return (
    <div className={`${gridClasses} md:grid-cols-2`}>
      {KITCHEN_HISTORY_COLUMNS.map((column) => (
        <KitchenColumn key={column.status} column={column} groups={groups}>
          {(group) => <KitchenHistoryCard group={group} elapsed={formatElapsedShort(group.solicitado_em, now)} />}
        </KitchenColumn>
      ))}
    </div>
  );
}

const gridClasses =
  'relative grid min-h-0 flex-1 grid-cols-1 gap-x-4 px-4 max-md:content-start max-md:overflow-y-auto md:grid-rows-1';

const KITCHEN_BOARD_COLUMNS: Column[] = [
  { status: 'pendente', title: 'Pendentes', icon: Clock, ink: 'text-ink-muted' },
  { status: 'preparando', title: 'Preparando', icon: Flame, ink: 'text-warning-ink' },
  { status: 'pronto', title: 'Prontos', icon: CircleCheck, ink: 'text-success-ink' },
];

const KITCHEN_HISTORY_COLUMNS: Column[] = [
  {
    status: 'entregue',
    title: 'Entregues',
    icon: CircleCheck,
    ink: 'text-success-ink',
    emptyText: 'Nenhum item entregue no periodo',
  },
  {
    status: 'cancelado',
    title: 'Cancelados',
    icon: CircleX,
    ink: 'text-danger-ink',
    emptyText: 'Nenhum item cancelado no periodo',
  },
];
