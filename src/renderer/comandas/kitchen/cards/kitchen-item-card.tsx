import { replaceEqualDeep } from '@tanstack/react-query';
import { Clock, Tag, TriangleExclamationPoint, User } from 'lucide-react';
import { Fragment, memo } from 'react';
import { classes } from '../../../shell/ui/classes.ts';
import { isMultiLine, type KitchenGroup } from '../preparation-groups.ts';
import { AdvanceButtons } from './advance-buttons.tsx';
import { CardFrame, DishLine, notesClasses } from './card-frame.tsx';
import { originLabel, parsePreparationNotes, sharedCategory } from './card-texts.ts';
import { CategoryChip, PreparationBadges } from './preparation-badges.tsx';
import { PrintTicketButton } from './print-ticket-button.tsx';

interface KitchenItemCardProps {
  group: KitchenGroup;
  /** Since it was ordered: "14min". */
  elapsed: string;
  isUrgent: boolean;
}

/** Every list makes its groups anew; only a card whose content has changed is drawn again. */
export const KitchenItemCard = memo(Card, (before, next) => replaceEqualDeep(before, next) === before);

function Card({ group, elapsed, isUrgent }: KitchenItemCardProps) {
  const category = sharedCategory(group);
  return (
    <CardFrame className={edgeClasses(group, isUrgent)}>
      <PreparationBadges item={group} category={category}>
        <ElapsedTimeChip elapsed={elapsed} isUrgent={isUrgent} />
      </PreparationBadges>
      {isMultiLine(group) ? (
        group.linhas.map((line) => (
          <Fragment key={line.subChave}>
            <DishLine line={line}>{!category && <CategoryChip name={line.categoria_nome_snapshot} />}</DishLine>
            <Notes observacoes={line.observacoes} />
          </Fragment>
        ))
      ) : (
        <DishLine line={group} />
      )}
      <Origin group={group} />
      {!isMultiLine(group) && <Notes observacoes={group.observacoes} />}
      <div className="flex flex-wrap gap-2 pt-1">
        <PrintTicketButton group={group} />
        <AdvanceButtons group={group} />
      </div>
    </CardFrame>
  );
}

function edgeClasses({ status_preparo }: KitchenGroup, isUrgent: boolean): string {
  if (isUrgent) return 'outline-3 outline-danger before:bg-danger';
  if (status_preparo === 'pendente') return 'before:bg-edge';
  return status_preparo === 'preparando' ? 'before:bg-warning' : 'before:bg-success';
}

function ElapsedTimeChip({ elapsed, isUrgent }: Omit<KitchenItemCardProps, 'group'>) {
  return (
    <span
      className={classes(
        'money flex shrink-0 items-center gap-1.5 text-xl font-bold',
        isUrgent ? 'animate-urgent text-danger' : 'text-ink-muted',
      )}
    >
      <Clock className="size-5 @max-2xs:hidden" />
      {elapsed}
    </span>
  );
}

function Origin({ group }: { group: KitchenGroup }) {
  const { mesa_numero_snapshot, cliente_nome_snapshot, lancado_por_nome } = group;
  return (
    <p className="text-base wrap-break-word text-ink-muted">
      <Tag className="mr-1.5 mb-0.5 inline size-4" />
      <span className="font-semibold text-ink">{originLabel(group)}</span>
      {mesa_numero_snapshot && ` · Mesa ${mesa_numero_snapshot}`}
      {cliente_nome_snapshot && ` · ${cliente_nome_snapshot}`}
      {lancado_por_nome && ' · '}
      {lancado_por_nome && (
        <span title="Quem lançou" className="inline-block">
          <User className="mr-0.5 mb-0.5 inline size-4" />
          {lancado_por_nome}
        </span>
      )}
    </p>
  );
}

function Notes({ observacoes }: { observacoes: string | null }) {
  const { components, note } = parsePreparationNotes(observacoes);
  const lines = note ? [...components, `Observação: ${note}`] : components;
  if (lines.length === 0) return null;
  return (
    <div className={classes('flex gap-2', notesClasses)}>
      <TriangleExclamationPoint className="size-5 shrink-0" />
      <p className="whitespace-pre-line">{lines.join('\n')}</p>
    </div>
  );
}
