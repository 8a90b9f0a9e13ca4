import { toCentavos } from '../../data/money.ts';
import type { ResumoCaixa } from '../../sales/caixa-record.ts';

/** What lies in the cash drawer, and where it came from; all in centavos. */
export function drawerFigures(summary: ResumoCaixa) {
  const {
    valorAbertura,
    totalEntradas,
    totalSaidas,
    vendasPorFormaPagamento = [],
    recebimentosDeDividas = [],
  } = summary;
  const cashSales = vendasPorFormaPagamento.find(({ codigo }) => codigo === 'dinheiro');
  const opening = toCentavos(valorAbertura);
  const received = recebimentosDeDividas.reduce(
    (sum, { total }) => sum + toCentavos(total),
    toCentavos(cashSales?.total),
  );
  const entries = toCentavos(totalEntradas);
  const withdrawals = toCentavos(totalSaidas);
  return { opening, received, entries, withdrawals, balance: opening + received + entries - withdrawals };
}
