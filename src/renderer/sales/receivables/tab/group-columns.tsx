import { Check } from 'lucide-react';
import type { TableColumn } from '../../../shell/page/table-layout.ts';
import { Badge, StatusDot } from '../../../shell/ui/badge.tsx';
import { formatReceivable, type ReceivableCustomerGroup } from './receivable-groups.ts';

export const groupColumns: TableColumn<ReceivableCustomerGroup>[] = [
  { title: 'Cliente', cell: ({ clienteNome }) => clienteNome },
  {
    title: 'Vendas',
    cell: ({ vendas, vencidas }) => (
      <>
        {vendas.length}
        {vencidas > 0 && (
          <span className="block text-xs font-medium text-danger-ink">
            {vencidas} {vencidas === 1 ? 'vencida' : 'vencidas'}
          </span>
        )}
      </>
    ),
  },
  {
    title: 'Valor Total',
    align: 'right',
    cell: ({ totalValor }) => <span className="money font-normal">{formatReceivable(totalValor)}</span>,
  },
  {
    title: 'Recebido',
    align: 'right',
    cell: ({ totalRecebido }) => (
      <span className="money font-normal text-success-ink">{formatReceivable(totalRecebido)}</span>
    ),
  },
  {
    title: 'Pendente',
    align: 'right',
    cell: ({ totalPendente }) =>
      totalPendente > 0 ? (
        <span className="money text-danger-ink">{formatReceivable(totalPendente)}</span>
      ) : (
        <Check role="img" aria-label="Nada pendente" className="inline size-4 text-success-ink" />
      ),
  },
  {
    title: 'Status',
    cell: ({ totalPendente, vencidas }) => {
      if (totalPendente <= 0) return <StatusDot>Quitado</StatusDot>;
      return vencidas > 0 ? <Badge tone="warning">Vencidas</Badge> : <Badge tone="danger">Pendentes</Badge>;
    },
  },
];
