import { Fragment } from 'react';
import { isMultiLine, type KitchenGroup, lastEventOf } from '../preparation-groups.ts';
import { formatKitchenDateTime } from '../preparation-times.ts';
import { CardFrame, DishLine, notesClasses } from './card-frame.tsx';
import { originLabel, sharedCategory } from './card-texts.ts';
import { CardBadge, PreparationBadges } from './preparation-badges.tsx';
import { PrintTicketButton } from './print-ticket-button.tsx';

export function KitchenHistoryCard({ group, elapsed }: { group: KitchenGroup; elapsed: string }) {
  const { mesa_numero_snapshot, cliente_nome_snapshot, lancado_por_nome } = group;
  const isCancelled = group.status_preparo === 'cancelado';
  const guest = mesa_numero_snapshot ? `Mesa ${mesa_numero_snapshot}` : cliente_nome_snapshot;
  return (
    <CardFrame className={isCancelled ? 'before:bg-danger' : 'before:bg-success'}>
      <PreparationBadges item={group} category={sharedCategory(group)}>
        <CardBadge tone={isCancelled ? 'danger' : 'success'}>{isCancelled ? 'Cancelado' : 'Entregue'}</CardBadge>
      </PreparationBadges>
      {isMultiLine(group) ? (
        group.linhas.map((line) => (
          <Fragment key={line.subChave}>
            <DishLine line={line} />
            {line.observacoes && <p className={notesClasses}>{line.observacoes}</p>}
          </Fragment>
        ))
      ) : (
        <DishLine line={group} />
      )}
      <div className="text-base">
        <p className="font-semibold">{originLabel(group)}</p>
        {guest && <p className="text-ink-muted">{[guest, lancado_por_nome].filter(Boolean).join(' · ')}</p>}
      </div>
      {!isMultiLine(group) && group.observacoes && <p className={notesClasses}>{group.observacoes}</p>}
      <div className="flex items-center justify-between gap-3 text-ink-muted">
        <div>
          <p>Solicitado em {elapsed}</p>
          <p className="money">{formatKitchenDateTime(lastEventOf(group))}</p>
        </div>
        <PrintTicketButton group={group} />
      </div>
    </CardFrame>
  );
}
