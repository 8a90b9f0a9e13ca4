import { WandSparkles } from 'lucide-react';
import { formatCurrency } from '../../data/money.ts';
import { type Action, CardActions } from '../../shell/page/action.tsx';
import { SelectionBox } from '../../shell/page/selection-box.tsx';
import type { RowSelection } from '../../shell/page/use-selection.ts';
import { classes } from '../../shell/ui/classes.ts';
import type { Servico } from '../servico-record.ts';
import { serviceDuration } from './service-duration.ts';
import { ServiceStatus } from './service-status.tsx';

interface ServiceCardProps {
  servico: Servico;
  selection: RowSelection<Servico>;
  actions: readonly Action[];
}

export function ServiceCard({ servico, selection, actions }: ServiceCardProps) {
  return (
    <article
      aria-label={servico.nome}
      className={classes(
        'flex flex-col rounded-card bg-surface shadow-card',
        selection.has(servico) && 'outline-2 -outline-offset-2 outline-accent',
      )}
    >
      <div className="flex items-center gap-3 pt-3 pr-1 pl-4">
        <span className="flex size-10 shrink-0 items-center justify-center rounded-control bg-sunken text-ink-muted">
          <WandSparkles className="size-5" />
        </span>
        <div className="min-w-0 flex-1">
          <h2 className="truncate font-semibold" title={servico.nome}>
            {servico.nome}
          </h2>
          <ServiceStatus servico={servico} />
        </div>
        <SelectionBox selection={selection} row={servico} />
      </div>
      <dl className="grid flex-1 grid-cols-2 content-start gap-x-4 gap-y-2 px-4 py-3">
        <Fact label="Preço" isWide className="money text-xl font-semibold" text={formatCurrency(servico.preco)} />
        <Fact label="Categoria" className="truncate" text={servico.categoria || 'Sem categoria'} />
        <Fact label="Tempo estimado" text={serviceDuration(servico.tempo_estimado_minutos)} />
        {servico.descricao && <Fact label="Descrição" isWide className="line-clamp-2" text={servico.descricao} />}
      </dl>
      <CardActions actions={actions} />
    </article>
  );
}

interface FactProps {
  label: string;
  text: string;
  isWide?: boolean;
  className?: string;
}

function Fact({ label, text, isWide, className }: FactProps) {
  return (
    <div className={classes('min-w-0', isWide && 'col-span-2')}>
      <dt className="text-xs text-ink-muted">{label}</dt>
      <dd className={className} title={text}>
        {text}
      </dd>
    </div>
  );
}
