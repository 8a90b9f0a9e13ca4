import { useQuery } from '@tanstack/react-query';
import { ShoppingBag } from 'lucide-react';
import { formasPagamentoQuery } from '../../data/company/formas-pagamento.ts';
import { paymentLabel } from '../../sales/payment-label.ts';
import { useActionFeedback } from '../../shell/action-feedback.ts';
import { ActionFeedbackIcon } from '../../shell/action-feedback-icon.tsx';
import { ListStates } from '../../shell/page/list-states.tsx';
import { Button } from '../../shell/ui/button.tsx';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import type { Cliente } from '../cliente-record.ts';
import { HistoryDialog, loadingHistory } from './history-dialog.tsx';
import { printCustomerSales } from './print-customer-sales.ts';
import { SALE_CLASSES } from './sale-classes.ts';
import { SaleHistoryCard } from './sale-history-card.tsx';
import type { HistorySale } from './sales-history.ts';
import { OpenSum, SalesHistoryFilters } from './sales-history-summary.tsx';
import { type HistoryView, useHistoryView, useSalesHistory } from './use-sales-history.ts';

/** The purchases behind what a customer owes. Class, period and opened cards last from one opening to the next. */
export function CustomerSalesHistoryDialog({ customer, onClose }: { customer: Cliente | null; onClose: () => void }) {
  const view = useHistoryView();
  return customer && <OpenDialog key={customer.id} customer={customer} view={view} onClose={onClose} />;
}

function OpenDialog({ customer, view, onClose }: { customer: Cliente; view: HistoryView; onClose: () => void }) {
  const { query, all, sales, listed, details } = useSalesHistory(customer.id, view);
  const { data: formas = [] } = useQuery(formasPagamentoQuery());
  const none = sales.length === 0 ? 'Nenhuma venda no período selecionado.' : SALE_CLASSES[view.saleClass].none;

  function card(entry: HistorySale) {
    const { id } = entry.sale;
    const detail = details.sales.get(id);
    return (
      <SaleHistoryCard
        key={id}
        {...entry}
        detail={detail}
        method={paymentLabel(detail ? (detail.formaPagamento ?? entry.sale.formaPagamento) : null, formas)}
        isOpen={view.openIds.includes(id)}
        onToggle={view.toggleCard}
        onRetry={details.failed.has(id) ? details.retry : undefined}
      />
    );
  }

  return (
    <HistoryDialog
      title="Histórico de Vendas"
      icon={<ShoppingBag />}
      customer={customer}
      summary={
        all && (
          <>
            <OpenSum sales={sales} />
            {all.length > 0 && <SalesHistoryFilters sales={sales} view={view} />}
          </>
        )
      }
      actions={<PrintButton listed={listed} customer={customer} />}
      onClose={onClose}
    >
      <ListStates
        rows={all}
        query={query}
        skeleton={loadingHistory}
        empty={<EmptyState icon={<ShoppingBag />} title="Nenhuma venda encontrada" />}
      >
        {() =>
          listed.length === 0 ? (
            <EmptyState icon={<ShoppingBag />} title={none} />
          ) : (
            <ul aria-label="Vendas" className="-mx-3">
              {listed.map(card)}
            </ul>
          )
        }
      </ListStates>
    </HistoryDialog>
  );
}

function PrintButton({ listed, customer }: { listed: readonly HistorySale[]; customer: Cliente }) {
  const { state, isLoading, isSuccess, runWithFeedback } = useActionFeedback();
  const sales = listed.map(({ sale }) => sale);
  return (
    <Button
      className="sm:mr-auto"
      icon={<ActionFeedbackIcon state={state} />}
      busy={isLoading && 'Imprimindo...'}
      disabled={sales.length === 0}
      // A quick printer has finished before the second click of a double one.
      onClick={() => state === 'idle' && runWithFeedback(() => printCustomerSales(sales, customer))}
    >
      {isSuccess ? 'Impresso' : 'Imprimir todas'}
    </Button>
  );
}
