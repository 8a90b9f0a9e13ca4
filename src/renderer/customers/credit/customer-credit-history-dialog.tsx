/*
 * Lists a customer's credit movements in a dialog, with the current balance as its summary. The
 * movements and the payment methods come from two separate queries, and the methods serve only to
 * name each movement's payment. MovementRow draws one movement using the kinds table and passes a
 * sale's id back up, which opens that sale's details inside the same dialog. The balance is read
 * from the customer passed in, not added up from the movements.
 */
import { useQuery } from '@tanstack/react-query';
import { Eye, History, Wallet } from 'lucide-react';
import { useState } from 'react';
import { formasPagamentoQuery } from '../../data/company/formas-pagamento.ts';
import { formatCurrency } from '../../data/money.ts';
import { paymentLabel } from '../../sales/payment-label.ts';
import { CreditSaleDetails } from '../../sales/receivables/credit-sale-details.tsx';
import { ListStates } from '../../shell/page/list-states.tsx';
import { Badge } from '../../shell/ui/badge.tsx';
import { Button } from '../../shell/ui/button.tsx';
import { classes } from '../../shell/ui/classes.ts';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import { inkTone } from '../../shell/ui/tone.ts';
import type { Cliente, MovimentoCreditoCliente } from '../cliente-record.ts';
import { movimentosCreditoClienteQuery } from '../clientes.ts';
import { HistoryDialog, HistorySummary, loadingHistory } from '../history/history-dialog.tsx';
import { HistoryRow } from '../history/history-row.tsx';
import { momentText } from '../history/moment-text.ts';

/** What a customer has loaded, withdrawn and spent. Open while it is mounted. */
export function CustomerCreditHistoryDialog({ customer, onClose }: { customer: Cliente; onClose: () => void }) {
  // Keyed by the customer's id, as in useCreditMovement, which invalidates this same query after a
  // load or a withdrawal.
  const query = useQuery(movimentosCreditoClienteQuery(customer.id));
  // Starts as an empty list, so the movements needn't wait for the payment methods; the names are
  // worked out again once these arrive.
  const { data: formas = [] } = useQuery(formasPagamentoQuery());
  // Kept here and not in the rows, so one details dialog serves the whole list and at most one
  // sale is open. Null means none.
  const [saleId, showSale] = useState<string | null>(null);
  return (
    <HistoryDialog
      title="Histórico de Crédito"
      icon={<History />}
      customer={customer}
      summary={<HistorySummary label="Saldo Atual">{formatCurrency(customer.saldo_credito)}</HistorySummary>}
      onClose={onClose}
    >
      <h3 className="font-semibold">Movimentações</h3>
      <ListStates
        rows={query.data}
        query={query}
        skeleton={loadingHistory}
        empty={<EmptyState icon={<Wallet />} title="Nenhuma movimentação de crédito encontrada" />}
      >
        {(movements) => (
          <ul className="-mx-3">
            {movements.map((movement) => (
              <MovementRow
                key={movement.id}
                movement={movement}
                method={paymentLabel(movement.formaPagamento, formas)}
                onShowSale={showSale}
              />
            ))}
          </ul>
        )}
      </ListStates>
      {saleId && <CreditSaleDetails saleId={saleId} customer={customer} onClose={() => showSale(null)} />}
    </HistoryDialog>
  );
}

interface MovementRowProps {
  movement: MovimentoCreditoCliente;
  /** The name of its payment method; empty without one. */
  method: string;
  /**
   * Called with the movement's vendaId, and only from rows that have one.
   */
  onShowSale: (saleId: string) => void;
}

/**
 * The button to the sale needs both the tipo 'gastou' and a vendaId, so spending without a linked
 * sale is shown without it.
 */
function MovementRow({ movement, method, onShowSale }: MovementRowProps) {
  const { tipo, descricao, dataMovimentacao, vendaId, valor } = movement;
  // A tipo that isn't in the table is drawn as spending, with a minus sign and the danger tone. It
  // still gets no sale button, because that condition tests the tipo itself.
  const { label, sign, tone } = kinds[tipo] ?? kinds.gastou;
  return (
    <HistoryRow>
      <div className="min-w-0 flex-1 space-y-1">
        <p className="flex flex-wrap items-center gap-x-2">
          <Badge tone={tone}>{label}</Badge>
          <span className="font-medium wrap-anywhere">{descricao}</span>
        </p>
        <p className="flex flex-wrap gap-x-4 text-ink-muted">
          <span className="tabular-nums">{momentText(dataMovimentacao)}</span>
          {method && <span>Forma de pagamento: {method}</span>}
        </p>
        {tipo === 'gastou' && vendaId && (
          <Button size="sm" icon={<Eye />} onClick={() => onShowSale(vendaId)}>
            Ver Detalhes da Venda
          </Button>
        )}
      </div>
      <span className={classes('money self-start text-base font-semibold', inkTone[tone])}>
        {sign} {formatCurrency(valor)}
      </span>
    </HistoryRow>
  );
}

/**
 * The sign is printed in front of the formatted valor and isn't derived from it: a retirada with a
 * valor of 30 shows a minus and then the amount. Each tone is used twice, for the badge and as a
 * key of inkTone, so a new one must be known to both.
 */
const kinds = {
  recarga: { label: 'Entrada', sign: '+', tone: 'success' },
  retirada: { label: 'Saída', sign: '-', tone: 'warning' },
  gastou: { label: 'Gastou', sign: '-', tone: 'danger' },
} as const;
