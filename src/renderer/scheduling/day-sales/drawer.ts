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
    dinheiroEmEspecie,
  } = summary;
  const cashSales = vendasPorFormaPagamento.find(({ codigo }) => codigo === 'dinheiro');
  const opening = toCentavos(valorAbertura);
  const entries = toCentavos(totalEntradas);
  const withdrawals = toCentavos(totalSaidas);
  if (dinheiroEmEspecie !== undefined) {
    const balance = toCentavos(dinheiroEmEspecie);
    return { opening, received: balance - opening - entries + withdrawals, entries, withdrawals, balance };
  }
  // Without the server nobody knows how debts were paid.
  const received = recebimentosDeDividas.reduce(
    (sum, { total }) => sum + toCentavos(total),
    toCentavos(cashSales?.total),
  );
  return { opening, received, entries, withdrawals, balance: opening + received + entries - withdrawals };
}
