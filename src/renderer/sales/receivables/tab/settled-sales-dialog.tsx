import { CircleCheck } from 'lucide-react';
import { useState } from 'react';
import { parseDateBr } from '../../../data/dates.ts';
import { FormModal } from '../../../shell/form/form-modal.tsx';
import { DataTable } from '../../../shell/page/data-table.tsx';
import type { TableColumn } from '../../../shell/page/table-layout.ts';
import { Button } from '../../../shell/ui/button.tsx';
import { EmptyState } from '../../../shell/ui/empty-state.tsx';
import type { ContaReceber } from '../../conta-receber-record.ts';
import { formatSaleDateTime } from '../../sale-date-time.ts';
import { CreditSaleDetails } from '../credit-sale-details.tsx';
import { amountCentavos, formatReceivable, isSettled, lastPaymentTime } from './receivable-groups.ts';

interface SettledSalesDialogProps {
  nome: string;
  sales: readonly ContaReceber[];
  onClose: () => void;
}

export function SettledSalesDialog({ nome, sales, onClose }: SettledSalesDialogProps) {
  const [shownSaleId, showSale] = useState<string | null>(null);
  return (
    <FormModal
      isOpen
      onClose={onClose}
      title={`Vendas Quitadas – ${nome}`}
      headerIcon={<CircleCheck />}
      customFooter={<Button onClick={onClose}>Fechar</Button>}
    >
      <DataTable
        rows={sales.filter(isSettled)}
        columns={columns}
        onRowClick={({ id }) => showSale(id)}
        empty={<EmptyState icon={<CircleCheck />} title="Nenhuma venda quitada encontrada para este cliente." />}
      />
      {shownSaleId && <CreditSaleDetails saleId={shownSaleId} onClose={() => showSale(null)} />}
    </FormModal>
  );
}

const columns: TableColumn<ContaReceber>[] = [
  { title: 'Venda', cell: ({ numero_venda, id }) => `#${numero_venda || id}` },
  { title: 'Data da Venda', cell: ({ dataVenda, dataCriacao }) => timeText(parseDateBr(dataVenda || dataCriacao)) },
  { title: 'último Pagamento', cell: (sale) => timeText(lastPaymentTime(sale)) },
  { title: 'Valor', align: 'right', cell: ({ valorTotal }) => formatReceivable(amountCentavos(valorTotal)) },
  {
    title: 'Recebido',
    align: 'right',
    cell: ({ valorRecebido }) => (
      <span className="text-success-ink">{formatReceivable(amountCentavos(valorRecebido))}</span>
    ),
  },
];

function timeText(time: Date | null): string {
  return formatSaleDateTime(time?.getTime(), '--');
}
