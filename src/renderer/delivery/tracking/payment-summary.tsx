import { formatCentavos } from '../../data/money.ts';
import type { PublicDeliveryOrder } from '../storefront/api/public-order-record.ts';
import { StorefrontSection } from '../storefront/kit/storefront-section.tsx';
import { SummaryRow } from '../storefront/kit/summary-row.tsx';
import { paymentLabel } from './tracking-rules.ts';

export function PaymentSummary({ order }: { order: PublicDeliveryOrder }) {
  const {
    valor_troco_centavos: change = 0,
    valor_subtotal_centavos: subtotal = 0,
    valor_taxa_entrega_centavos: deliveryFee = 0,
    valor_taxa_servico_centavos: serviceFee = 0,
    valor_desconto_centavos: discount = 0,
    valor_total_centavos: total = 0,
  } = order;
  return (
    <StorefrontSection titulo="Pagamento">
      <p className="font-medium">{paymentLabel(order)}</p>
      {change > 0 && <p className="text-ink-muted">Troco pra {formatCentavos(change)}</p>}
      <div className="mt-3">
        <SummaryRow rotulo="Itens" valor={formatCentavos(subtotal)} />
        {order.tipo_entrega !== 'retirar' && (
          <SummaryRow rotulo="Entrega" valor={deliveryFee > 0 ? formatCentavos(deliveryFee) : 'Grátis'} />
        )}
        {serviceFee > 0 && <SummaryRow rotulo="Taxa de serviço" valor={formatCentavos(serviceFee)} />}
        {discount > 0 && <SummaryRow rotulo="Desconto" valor={`− ${formatCentavos(discount)}`} positivo />}
      </div>
      <p className="mt-2 flex items-baseline justify-between border-t border-line pt-3 text-base font-semibold">
        Total <span className="money text-lg">{formatCentavos(total)}</span>
      </p>
      {order.cpf && <p className="mt-3 text-ink-muted">CPF/CNPJ na nota: {order.cpf}</p>}
    </StorefrontSection>
  );
}
