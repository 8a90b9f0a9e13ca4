import { useQuery } from '@tanstack/react-query';
import { CalendarClock, LoaderCircle } from 'lucide-react';
import { useState } from 'react';
import { formatDateBR } from '../../../data/dates.ts';
import { formatCurrency } from '../../../data/money.ts';
import { printMultiSaleReceipt } from '../../../printing/receipts/multi-sale-receipt.ts';
import { printSaleReceipt } from '../../../printing/receipts/sale-receipt.ts';
import { useActionFeedback } from '../../../shell/action-feedback.ts';
import { ActionFeedbackIcon } from '../../../shell/action-feedback-icon.tsx';
import { ListStates } from '../../../shell/page/list-states.tsx';
import { Button } from '../../../shell/ui/button.tsx';
import { Dialog } from '../../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../../shell/ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../../../shell/ui/dialogs/dialog-footer.tsx';
import { DialogHeader } from '../../../shell/ui/dialogs/dialog-header.tsx';
import { EmptyState } from '../../../shell/ui/empty-state.tsx';
import type { ResumoCaixa } from '../../caixa-record.ts';
import { readSalesToPrint } from '../../many-sales.ts';
import { CreditSaleDetails } from '../../receivables/credit-sale-details.tsx';
import { salesSearchQuery } from '../../vendas.ts';
import { spanOf, spanText, sumReais } from '../shift-summary.ts';
import { CustomerGroupCard } from './customer-group-card.tsx';
import { FooterTotal } from './footer-total.tsx';
import { groupByCustomer, pendingSalesWithin, type Shift, shiftDays } from './pending-sale-groups.ts';

interface SalesByPaymentMethodDialogProps extends Shift, Pick<ResumoCaixa, 'responsavelVendaId'> {
  /** Code of the payment method. */
  formaPagamento: string;
  onClose: () => void;
}

/** The sales of a shift that are still to be paid, by customer. Open while it is mounted. */
export function SalesByPaymentMethodDialog({
  formaPagamento,
  responsavelVendaId,
  onClose,
  ...shift
}: SalesByPaymentMethodDialogProps) {
  const days = shiftDays(shift);
  const span = spanOf(shift.periodo);
  const query = useQuery(salesSearchQuery({ ...days, paymentMethod: formaPagamento, responsavelVendaId }));
  const [saleId, setSaleId] = useState<string | null>(null);
  const printing = useActionFeedback();

  const sales = pendingSalesWithin(query.data ?? [], span);
  const groups = query.data && groupByCustomer(sales);
  const total = sumReais(sales.map(({ valorTotal }) => valorTotal));
  const title = `Vendas - ${formaPagamento.replace(/^./, (initial) => initial.toUpperCase())}`;
  const day = formatDateBR(days.startDate);
  const when = span ? spanText(span) : day;

  return (
    <>
      <Dialog open size="xl" onOpenChange={onClose} aria-label={`${title} - ${day}`} aria-labelledby={undefined}>
        <DialogHeader
          icon={<CalendarClock />}
          title={title}
          subtitle={
            groups
              ? `${groups.length} cliente(s) · ${sales.length} venda(s) · Total ${formatCurrency(total)} em ${when}`
              : when
          }
          className="[&_p]:whitespace-normal"
        />
        <DialogBody className="space-y-2">
          <ListStates
            rows={groups}
            query={query}
            skeleton={<EmptyState icon={<LoaderCircle className="animate-spin" />} title="Carregando vendas..." />}
            empty={<EmptyState icon={<CalendarClock />} title="Nenhuma venda encontrada" />}
          >
            {(rows) => rows.map((group) => <CustomerGroupCard key={group.name} group={group} onOpen={setSaleId} />)}
          </ListStates>
        </DialogBody>
        <DialogFooter className="sm:justify-between">
          <Button
            icon={<ActionFeedbackIcon state={printing.state} />}
            busy={printing.isLoading && 'Imprimindo...'}
            disabled={sales.length === 0}
            onClick={() => printing.runWithFeedback(() => printSales(sales.map(({ id }) => id)))}
          >
            {printing.isSuccess ? 'Impresso' : 'Imprimir Todas'}
          </Button>
          {groups && <FooterTotal label="Total geral" reais={total} />}
        </DialogFooter>
      </Dialog>
      {saleId && <CreditSaleDetails saleId={saleId} onClose={() => setSaleId(null)} />}
    </>
  );
}

async function printSales(ids: readonly string[]): Promise<boolean> {
  const sales = await readSalesToPrint(ids);
  if (!sales) return false;
  return sales.length === 1 ? printSaleReceipt({ sale: sales[0] }) : printMultiSaleReceipt(sales);
}
