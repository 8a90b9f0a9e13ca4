import { useQuery } from '@tanstack/react-query';
import type { ReactNode } from 'react';
import { formasPagamentoQuery } from '../../data/company/formas-pagamento.ts';
import { formatCentavos } from '../../data/money.ts';
import { Badge, StatusDot } from '../../shell/ui/badge.tsx';
import { Button } from '../../shell/ui/button.tsx';
import { classes } from '../../shell/ui/classes.ts';
import type { AfterSale } from '../after-sale/use-after-sale.ts';
import { paymentLabel } from '../payment-label.ts';
import { isPaymentCorrectable, type PagamentoVendaDetalhe, type StatusPagamento } from '../venda-record.ts';
import { daysOverdue, isCalledOff, isPending, isUndone, paymentCentavos, type SaleStanding } from './sale-standing.ts';
import { isDebtPayment, paymentNotes } from './sale-texts.ts';

export function SalePayments({ standing, afterSale }: { standing: SaleStanding; afterSale: AfterSale }) {
  const { active, inactive } = standing;
  const mayCorrect = !isUndone(standing) && !afterSale.isOffline && !afterSale.isReadOnly;
  const correct = (payment: PagamentoVendaDetalhe) => afterSale.begin({ kind: 'correction', payment });
  return (
    <section>
      <h3 className="font-semibold">Pagamentos</h3>
      <PaymentList payments={active} onCorrect={mayCorrect ? correct : undefined} />
      {inactive.length > 0 && (
        <details open={isUndone(standing)}>
          <summary className="cursor-pointer py-2.5 text-ink-muted">
            {inactive.length === 1
              ? '1 pagamento cancelado/estornado — não contam no total'
              : `${inactive.length} pagamentos cancelados/estornados — não contam no total`}
          </summary>
          <PaymentList payments={inactive} />
        </details>
      )}
    </section>
  );
}

interface Correction {
  /** Absent where no method can be put right. */
  onCorrect?: (payment: PagamentoVendaDetalhe) => void;
}

function PaymentList({ payments, onCorrect }: Correction & { payments: readonly PagamentoVendaDetalhe[] }) {
  const { data: formas = [] } = useQuery(formasPagamentoQuery());
  return (
    <ul className="divide-y divide-line">
      {payments.map((payment) => (
        <PaymentRow
          key={payment.id}
          payment={payment}
          name={paymentLabel(payment.metodo, formas)}
          onCorrect={onCorrect}
        />
      ))}
    </ul>
  );
}

function PaymentRow({ payment, name, onCorrect }: Correction & { payment: PagamentoVendaDetalhe; name: string }) {
  const isOverdue = isPending(payment) && daysOverdue(payment.prazoPagamento) > 0;
  return (
    <li className="flex items-center gap-4 py-2">
      <div className="min-w-0 flex-1">
        <p className="flex flex-wrap items-center gap-x-2 font-medium">
          {name}
          {isDebtPayment(payment) && <Badge>Abatimento</Badge>}
          {statusTags[payment.statusPagamento]}
        </p>
        <p className={isOverdue ? 'text-danger-ink' : 'text-ink-muted'}>{paymentNotes(payment).join(' · ')}</p>
      </div>
      {onCorrect && isPaymentCorrectable(payment) && (
        <Button
          variant="quiet"
          size="sm"
          className="-my-1.5 text-accent-ink max-sm:h-10"
          title="Corrigir forma de pagamento (senha do proprietário)"
          onClick={() => onCorrect(payment)}
        >
          Corrigir
        </Button>
      )}
      <span className={classes('money font-semibold', isOverdue ? 'text-danger-ink' : amountClasses(payment))}>
        {formatCentavos(paymentCentavos(payment))}
      </span>
    </li>
  );
}

const statusTags: Partial<Record<StatusPagamento, ReactNode>> = {
  estornado: <Badge tone="danger">Estornado</Badge>,
  cancelado: <Badge tone="danger">Cancelado</Badge>,
  aprovado: <StatusDot>Aprovado</StatusDot>,
  confirmado: <StatusDot>Confirmado</StatusDot>,
  aprovado_parcial: <Badge tone="warning">Aprovado Parcial</Badge>,
  pendente: <Badge tone="warning">Pendente</Badge>,
};

function amountClasses(payment: PagamentoVendaDetalhe): string {
  if (isCalledOff(payment)) return 'text-ink-muted line-through';
  return isPending(payment) ? 'text-warning-ink' : 'text-success-ink';
}
