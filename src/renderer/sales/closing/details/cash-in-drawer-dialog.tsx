import { Banknote } from 'lucide-react';
import { formatCurrency } from '../../../data/money.ts';
import { FormModal } from '../../../shell/form/form-modal.tsx';
import { classes } from '../../../shell/ui/classes.ts';
import { EmptyState } from '../../../shell/ui/empty-state.tsx';
import { Notice } from '../../../shell/ui/notice.tsx';
import { inkTone, type Tone } from '../../../shell/ui/tone.ts';
import type { DinheiroGavetaDetalhe } from '../../caixa-record.ts';
import { formatSaleDateTime } from '../../sale-date-time.ts';
import { cashHandedOver, drawerTotals } from '../shift-summary.ts';

interface CashInDrawerDialogProps {
  detalhes: readonly DinheiroGavetaDetalhe[];
  onClose: () => void;
}

/** What each cash payment of a shift left in the drawer. Open while it is mounted. */
export function CashInDrawerDialog({ detalhes, onClose }: CashInDrawerDialogProps) {
  const { cashSales, received, change, net } = drawerTotals(detalhes);
  return (
    <FormModal isOpen size="lg" title="Dinheiro na gaveta" headerIcon={<Banknote />} hideActions onClose={onClose}>
      <dl className="mb-3 grid grid-cols-2 gap-2 md:grid-cols-4">
        <CashSummaryTile label="Vendas em dinheiro" valor={cashSales} />
        <CashSummaryTile label="Recebido do cliente" valor={received} />
        <CashSummaryTile label="Troco devolvido" valor={change} destaque="warning" />
        <CashSummaryTile label="Líquido na gaveta" valor={net} destaque="success" />
      </dl>
      <Notice className="mb-3 font-normal">
        O líquido representa o dinheiro recebido menos o troco. Em pagamentos mistos, somente a parte em dinheiro
        aparece aqui.
      </Notice>
      {detalhes.length === 0 && <EmptyState icon={<Banknote />} title="Nenhuma venda em dinheiro neste período" />}
      <ul className="space-y-2">
        {detalhes.map((payment) => (
          <CashPayment key={payment.pagamentoId} payment={payment} />
        ))}
      </ul>
    </FormModal>
  );
}

function CashSummaryTile({ label, valor, destaque = 'neutral' }: { label: string; valor: number; destaque?: Tone }) {
  return (
    <div className="rounded-card border border-line p-3">
      <dt className="text-xs text-ink-muted">{label}</dt>
      <dd className={classes('money text-lg font-semibold', inkTone[destaque])}>{formatCurrency(valor)}</dd>
    </div>
  );
}

function CashPayment({ payment }: { payment: DinheiroGavetaDetalhe }) {
  return (
    <li className="rounded-card bg-canvas px-4 py-3">
      <div className="flex justify-between gap-4">
        <div className="min-w-0">
          <p className="font-medium">{payment.numeroVenda ? `Venda #${payment.numeroVenda}` : 'Venda'}</p>
          <p className="text-ink-muted">
            {payment.cliente} · {formatSaleDateTime(payment.criadoEm)}
          </p>
        </div>
        <div className="text-right">
          <p className="text-xs text-ink-muted">Líquido</p>
          <p className="money text-base font-semibold">{formatCurrency(payment.liquidoGaveta ?? 0)}</p>
        </div>
      </div>
      <div className="mt-2 grid gap-x-4 gap-y-0.5 text-xs text-ink-muted sm:grid-cols-2 md:grid-cols-4">
        <CashSummaryLine label="Total da venda" valor={payment.totalVenda} />
        <CashSummaryLine label="Pago em dinheiro" valor={payment.valorDinheiro} />
        <CashSummaryLine label="Recebido" valor={cashHandedOver(payment)} />
        <CashSummaryLine label="Troco" valor={payment.troco} />
      </div>
    </li>
  );
}

function CashSummaryLine({ label, valor }: { label: string; valor: number | undefined }) {
  return (
    <p>
      {label}: <span className="money font-medium text-ink">{formatCurrency(valor ?? 0)}</span>
    </p>
  );
}
