import { isGivenBack } from '../../data/caixa/sale-money.ts';
import type { FormaPagamento } from '../../data/company/formas-pagamento-record.ts';
import { formatCentavos, toCentavos } from '../../data/money.ts';
import { paymentLabel } from '../payment-label.ts';
import type { PagamentoVendaDetalhe } from '../venda-record.ts';

type Payment = Pick<PagamentoVendaDetalhe, 'metodo' | 'valor' | 'statusPagamento'>;

/** What customer and shop give each other back when these payments are undone. After an exchange, change comes back. */
export function moneyBackLines(
  payments: readonly Payment[],
  formas: readonly Pick<FormaPagamento, 'codigo' | 'nome'>[],
): string[] {
  const amounts = new Map<string, number>();
  for (const payment of payments) {
    if (!isGivenBack({ ...payment, status: payment.statusPagamento })) continue;
    const name = paymentLabel(payment.metodo, formas);
    amounts.set(name, (amounts.get(name) ?? 0) + toCentavos(payment.valor));
  }
  return [lineOf('Devolva ao cliente', amounts, 1), lineOf('Receba de volta', amounts, -1)].flat();
}

function lineOf(task: string, amounts: ReadonlyMap<string, number>, sign: 1 | -1): string[] {
  const moved = [...amounts].filter(([, centavos]) => centavos * sign > 0);
  const named = moved.map(([name, centavos]) => `${formatCentavos(centavos * sign)} (${name})`);
  return named.length > 0 ? [`${task} ${new Intl.ListFormat('pt-BR').format(named)}`] : [];
}
