import { formatCentavos } from '../../data/money.ts';
import type { PagamentoVenda } from '../venda-payload-record.ts';

type Paid = Pick<PagamentoVenda, 'valor_centavos'> & Partial<PagamentoVenda>;

/** Begins the news of a payment in cash: whoever confirmed it in haste still has to hand out the change. */
export function changeText(payments: readonly Paid[]): string {
  const change = payments.reduce((sum, payment) => sum + changeOf(payment), 0);
  return change > 0 ? `Troco: ${formatCentavos(change)}. ` : '';
}

function changeOf({ valor_centavos, recebido_centavos = valor_centavos, troco_centavos }: Paid): number {
  return troco_centavos ?? recebido_centavos - valor_centavos;
}
