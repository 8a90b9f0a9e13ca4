/*
 * Describes the contract table as a constant array: an entry pairs a title, and layout hints where
 * needed, with a `cell` function that draws one value from a row. Nothing here keeps state, so the
 * page passes the same array on every render. Money reaches `Amount` in centavos, while statuses
 * and dates go through shared formatters.
 */
import { CutText } from '../../shell/page/cut-text.tsx';
import type { TableColumn } from '../../shell/page/table-layout.ts';
import { Amount } from '../../shell/ui/amount.tsx';
import { Badge } from '../../shell/ui/badge.tsx';
import { formatReferenceDateBr } from '../../staff/payment-dates.ts';
import { contractPendingCentavos } from '../amount-rules.ts';
import { contractStatusColor, contractStatusLabel } from '../contract-status.ts';
import type { ContratoResumo } from '../contrato-record.ts';

export const contractColumns: TableColumn<ContratoResumo>[] = [
  { title: 'Número', widthClass: 'min-w-20', cell: ({ numero_contrato }) => numero_contrato },
  {
    title: 'Status',
    cell: ({ status }) => <Badge tone={contractStatusColor(status)}>{contractStatusLabel(status)}</Badge>,
  },
  {
    title: 'Cliente',
    widthClass: 'w-full',
    // `||` rather than `??`, so an empty name shows 'Sem cliente' just as null does.
    cell: ({ cliente_nome }) => <CutText className="font-medium text-ink">{cliente_nome || 'Sem cliente'}</CutText>,
  },
  {
    title: 'Período',
    cell: ({ data_inicio, data_fim }) => (
      <span className="block md:max-xl:w-28 md:max-xl:whitespace-normal">
        {formatReferenceDateBr(data_inicio)} até {formatReferenceDateBr(data_fim)}
      </span>
    ),
  },
  {
    title: 'Total',
    align: 'right',
    cell: ({ valor_total_centavos }) => <Amount centavos={valor_total_centavos} />,
  },
  {
    title: 'Caução',
    align: 'right',
    from: 'xl',
    cell: ({ valor_caucao_centavos }) => <Amount centavos={valor_caucao_centavos} />,
  },
  {
    title: 'Restante',
    align: 'right',
    // Takes the whole row, because the pending sum is worked out by `contractPendingCentavos`
    // instead of being read from one field.
    cell: (contrato) => <Amount centavos={contractPendingCentavos(contrato)} />,
  },
];
