/*
 * Describes the columns of a table of service orders: title, width or alignment, and how a cell is
 * made from one order. Labels and badge colours come from the shared status helpers, and each gap
 * in a record gets a text or a zero, so that no cell is left to show null.
 */
import { formatDateBR } from '../../data/dates.ts';
import { CutText } from '../../shell/page/cut-text.tsx';
import type { TableColumn } from '../../shell/page/table-layout.ts';
import { Amount } from '../../shell/ui/amount.tsx';
import { Badge } from '../../shell/ui/badge.tsx';
import type { OrdemServico } from '../ordem-servico-record.ts';
import { calendarDay } from '../quote-dates.ts';
import {
  serviceOrderPriorityBadgeClass,
  serviceOrderPriorityLabel,
  serviceOrderStatusBadgeClass,
  serviceOrderStatusLabel,
} from './service-order-status.ts';

export const serviceOrderColumns: readonly TableColumn<OrdemServico>[] = [
  { title: 'Número', widthClass: 'min-w-20', cell: ({ numero }) => numero },
  {
    title: 'Cliente',
    widthClass: 'w-full',
    // An empty name gets the fallback as well as a missing one.
    cell: ({ cliente_nome }) => <CutText>{cliente_nome || 'Cliente não informado'}</CutText>,
  },
  {
    title: 'Status',
    align: 'center',
    cell: ({ status }) => (
      <Badge className={serviceOrderStatusBadgeClass(status)}>{serviceOrderStatusLabel(status)}</Badge>
    ),
  },
  {
    title: 'Prioridade',
    align: 'center',
    cell: ({ prioridade }) => (
      <Badge className={serviceOrderPriorityBadgeClass(prioridade)}>{serviceOrderPriorityLabel(prioridade)}</Badge>
    ),
  },
  {
    title: 'Valor Total',
    align: 'right',
    // A missing total is shown as zero, so it looks the same as an order that costs nothing.
    cell: ({ valor_total_centavos }) => (
      <span className="font-semibold text-ink">
        <Amount centavos={valor_total_centavos ?? 0} />
      </span>
    ),
  },
  {
    title: 'Prazo',
    align: 'center',
    from: 'lg',
    // Cut to its day before formatting, because midnight UTC on the 5th is still the 4th at
    // -03:00.
    cell: ({ prazo_entrega }) => (prazo_entrega ? formatDateBR(calendarDay(prazo_entrega)) : 'Não definido'),
  },
];
