/*
 * Lists what a customer has paid off their debts, with the total above, and prints second copies
 * of the receipts. The query's rows pass through `debtPayments` before anything is drawn, so the
 * total and the list leave out the same ones. A payment tied to a sale opens that sale's details
 * and has a reprint button; one without a sale has neither. The reprint buttons share one
 * `useSave`, so while one receipt prints the other buttons are disabled.
 */
import { useQuery } from '@tanstack/react-query';
import { ReceiptText } from 'lucide-react';
import { useState } from 'react';
import { apiErrorMessage } from '../../data/api-error.ts';
import { formatCentavos, toCentavos } from '../../data/money.ts';
import { CreditSaleDetails } from '../../sales/receivables/credit-sale-details.tsx';
import { useActionFeedback } from '../../shell/action-feedback.ts';
import { ActionFeedbackIcon } from '../../shell/action-feedback-icon.tsx';
import { useSave } from '../../shell/form/use-save.ts';
import { ListStates } from '../../shell/page/list-states.tsx';
import { Badge } from '../../shell/ui/badge.tsx';
import { Button } from '../../shell/ui/button.tsx';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import { toast } from '../../shell/ui/toast.ts';
import type { AbatimentoCliente, Cliente } from '../cliente-record.ts';
import { abatimentosClienteQuery } from '../clientes.ts';
import { reimprimirReciboAbatimento } from '../debts/second-copy.ts';
import { HistoryDialog, HistorySummary, loadingHistory } from './history-dialog.tsx';
import { HistoryRow } from './history-row.tsx';
import { momentText } from './moment-text.ts';

/** What a customer has paid of their debts. Open while it is mounted. */
export function DebtPaymentHistoryDialog({ customer, onClose }: { customer: Cliente; onClose: () => void }) {
  // `select` filters what this dialog sees and leaves the cached list whole for other readers of
  // the same query. As `debtPayments` is one function outside the component, a new render alone
  // doesn't make it run again.
  const query = useQuery({ ...abatimentosClienteQuery(customer.id), select: debtPayments });
  // The sale whose details lie over the list; null keeps them unmounted.
  const [saleId, showSale] = useState<string | null>(null);
  const printing = useSave();

  // The result drives the button's feedback. A payment without a sale or a moment gives false
  // before `useSave` is involved, so nothing is printed and no toast appears.
  async function reprint(payment: AbatimentoCliente): Promise<boolean> {
    // Constants, so that the check below still narrows both to non-empty strings inside `write`,
    // which runs later.
    const [vendaId, momento] = [payment.venda_id, momentOf(payment)];
    if (!vendaId || !momento) return false;
    return printing.run({
      async write() {
        const isPrinted = await reimprimirReciboAbatimento({ vendaId, momento, clienteNome: customer.nome });
        // A print that merely answers false becomes an error here, so it ends in the same
        // `failure` toast as one that was rejected.
        if (!isPrinted) throw new Error('Tente novamente.');
      },
      failure: (error) => toast.error('Não foi possível reimprimir', apiErrorMessage(error, 'Tente novamente.')),
    });
  }

  return (
    <HistoryDialog
      title="Histórico de Abatimentos"
      icon={<ReceiptText />}
      customer={customer}
      summary={query.data && <TotalPaid payments={query.data} />}
      onClose={onClose}
    >
      <h3 className="font-semibold">Abatimentos Realizados</h3>
      <ListStates
        rows={query.data}
        query={query}
        skeleton={loadingHistory}
        empty={<EmptyState icon={<ReceiptText />} title="Este cliente ainda não realizou nenhum abatimento" />}
      >
        {(payments) => (
          <ul className="-ml-3">
            {payments.map((payment) => (
              <HistoryRow
                key={payment.id}
                onOpen={payment.venda_id ? () => showSale(payment.venda_id ?? null) : undefined}
                action={
                  payment.venda_id && (
                    <ReprintButton isAnyPrinting={printing.isSaving} reprint={() => reprint(payment)} />
                  )
                }
              >
                <PaymentFacts payment={payment} />
              </HistoryRow>
            ))}
          </ul>
        )}
      </ListStates>
      {saleId && <CreditSaleDetails saleId={saleId} onClose={() => showSale(null)} />}
    </HistoryDialog>
  );
}

/**
 * Adds centavos rather than reais, so fractions don't drift along a long list. An empty list reads
 * as zero, with the plural note "0 abatimentos realizados".
 */
function TotalPaid({ payments }: { payments: readonly AbatimentoCliente[] }) {
  const count = payments.length;
  return (
    <HistorySummary
      label="Total Abatido"
      tone="success"
      note={`${count} ${count === 1 ? 'abatimento realizado' : 'abatimentos realizados'}`}
    >
      {formatCentavos(payments.reduce((sum, payment) => sum + paidCentavos(payment), 0))}
    </HistorySummary>
  );
}

/**
 * The description is cut to one line, its full text kept in the tooltip; without one the second
 * line is left out.
 */
function PaymentFacts({ payment }: { payment: AbatimentoCliente }) {
  return (
    <>
      <span className="min-w-0 flex-1">
        <span className="flex flex-wrap items-center gap-x-2">
          <Badge tone="success">Abatimento</Badge>
          <span className="font-medium tabular-nums">{momentText(momentOf(payment))}</span>
        </span>
        {payment.descricao && (
          <span className="block truncate text-ink-muted" title={payment.descricao}>
            {payment.descricao}
          </span>
        )}
      </span>
      <span className="money text-base font-semibold">{formatCentavos(paidCentavos(payment))}</span>
    </>
  );
}

/** It rests while it shows its success: a quick printer has finished before the second click of a double one. */
function ReprintButton({ isAnyPrinting, reprint }: { isAnyPrinting: boolean; reprint: () => Promise<boolean> }) {
  // `isLoading` belongs to this button, `isAnyPrinting` to the whole dialog. Together they disable
  // the other rows' buttons but not the one that was pressed, which goes on showing its progress;
  // its further clicks are dropped until `state` is back to `idle`.
  const { state, isLoading, runWithFeedback } = useActionFeedback();
  return (
    <Button
      aria-label="Reimprimir recibo"
      title="Reimprimir recibo (2ª via)"
      className="px-3"
      icon={<ActionFeedbackIcon state={state} />}
      disabled={isAnyPrinting && !isLoading}
      onClick={() => state === 'idle' && runWithFeedback(reprint)}
    >
      <span className="max-sm:hidden">Reimprimir</span>
    </Button>
  );
}

/**
 * Payments flagged as made at the purchase are left out. A row whose flag is missing stays in.
 */
const debtPayments = (payments: AbatimentoCliente[]) => payments.filter(({ pago_na_compra }) => !pago_na_compra);
/**
 * The moment may come under either spelling; an empty first one falls through to the second.
 */
const momentOf = (payment: AbatimentoCliente) => payment.dataMovimentacao || payment.datamovimentacao;
/**
 * The sign is dropped, so a `valor` of -25.5 counts as 2550 centavos and adds to the total instead
 * of lowering it.
 */
const paidCentavos = ({ valor }: AbatimentoCliente) => Math.abs(toCentavos(Number(valor)));
