import type { ReactNode } from 'react';
import { classes } from '../../../shell/ui/classes.ts';
import { softTone } from '../../../shell/ui/tone.ts';
import { isPreparationActive, type PreparationItem } from '../../preparo-record.ts';
import { isPreparationItemUrgent } from '../preparation-times.ts';

/** Of units, not of cards. */
export function BoardCounts({ items, now }: { items: readonly PreparationItem[]; now: number }) {
  const urgent = items.filter((item) => isPreparationItemUrgent(item, now)).length;
  const active = items.filter(({ status_preparo }) => isPreparationActive(status_preparo)).length;
  return (
    <>
      {urgent > 0 && (
        <Count className="animate-urgent bg-danger text-white">
          {urgent} {urgent > 1 ? 'urgentes' : 'urgente'}
        </Count>
      )}
      <Count>{active} em aberto</Count>
    </>
  );
}

export function HistoryCounts({ items }: { items: readonly PreparationItem[] }) {
  const delivered = items.filter(({ status_preparo }) => status_preparo === 'entregue').length;
  const cancelled = items.filter(({ status_preparo }) => status_preparo === 'cancelado').length;
  return (
    <>
      <Count>{items.length} itens</Count>
      <Count className={softTone.success}>{delivered} entregues</Count>
      {cancelled > 0 && <Count className={softTone.danger}>{cancelled} cancelados</Count>}
    </>
  );
}

function Count({ className = 'bg-sunken', children }: { className?: string; children: ReactNode }) {
  return (
    <span
      className={classes(
        'money flex h-8 items-center rounded-control px-2 font-semibold md:h-9 md:px-3 lg:text-lg',
        className,
      )}
    >
      {children}
    </span>
  );
}
