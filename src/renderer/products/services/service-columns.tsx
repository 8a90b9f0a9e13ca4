import { Clock } from 'lucide-react';
import { toCentavos } from '../../data/money.ts';
import type { TableColumn } from '../../shell/page/table-layout.ts';
import { Amount } from '../../shell/ui/amount.tsx';
import type { Servico } from '../servico-record.ts';
import { serviceDuration } from './service-duration.ts';
import { ServiceStatus } from './service-status.tsx';

export const serviceColumns: TableColumn<Servico>[] = [
  {
    title: 'Serviço',
    cell: ({ nome, descricao }) => (
      <>
        {nome}
        {descricao && (
          <p className="w-0 min-w-full truncate text-xs font-normal text-ink-muted" title={descricao}>
            {descricao}
          </p>
        )}
      </>
    ),
  },
  { title: 'Categoria', from: 'lg', cell: ({ categoria }) => categoria },
  {
    title: 'Tempo estimado',
    from: 'lg',
    cell: ({ tempo_estimado_minutos }) => (
      <span className="flex items-center gap-1.5">
        <Clock className="size-4" />
        {serviceDuration(tempo_estimado_minutos)}
      </span>
    ),
  },
  { title: 'Preço', align: 'right', cell: ({ preco }) => <Amount centavos={toCentavos(preco)} /> },
  { title: 'Status', align: 'center', cell: (servico) => <ServiceStatus servico={servico} /> },
];
