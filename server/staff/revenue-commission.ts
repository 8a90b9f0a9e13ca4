import { roundCentavos } from '../../src/renderer/data/money.ts';
import type { Records } from '../frame/records.ts';
import type { Venda } from '../sales/records/vendas.ts';
import { type PeriodOf, rangePercent, type SaleWithTerms, sumByPeriod } from './commission-ranges.ts';
import type { PaidSales } from './paid-sales.ts';
import type { Colaborador } from './records/colaboradores.ts';
import { comissoesPagas } from './records/comissoes-pagas.ts';

/** A share of all that the company sold and that the member was not paid for yet. */
export interface RevenueCommission {
  valor_comissao_centavos: number;
  faturamento_total_centavos: number;
  /** Of all of it; where several held, what they come to. */
  percentual: number;
  /** The oldest sale's time; null while the member was never paid. */
  data_inicio: string | null;
  sales: { venda: Venda; valor_centavos: number }[];
}

export function revenueCommission(
  company: Records,
  member: Colaborador,
  { sales, periodOf, paid }: { sales: readonly SaleWithTerms[]; periodOf: PeriodOf; paid: PaidSales },
): RevenueCommission {
  const counted = sales.filter(({ terms }) => terms.modo_comissao === 'faturamento_total');
  const towardsRange = sumByPeriod(counted, periodOf, ({ venda }) => venda.total_centavos);
  const paidBefore = namelessPayment(company, member);
  const open = counted.flatMap((sale) => {
    const { id, criado_em, total_centavos } = sale.venda;
    // Lines that were paid before the terms were corrected settle their sale.
    const isSettled = criado_em < paidBefore || paid.isPaidByLine(id);
    // An exchange may have raised a sale since it was paid for.
    const valor_centavos = isSettled ? 0 : total_centavos - (paid.revenue.get(id) ?? 0);
    const { comissao_faturamento_total_percentual: fixed } = sale.terms;
    const percentual = rangePercent(sale.terms, towardsRange(sale)) ?? fixed ?? 0;
    return valor_centavos > 0 && percentual > 0 ? [{ ...sale, valor_centavos, percentual }] : [];
  });

  const byPercent = new Map<number, number>();
  for (const { percentual, valor_centavos } of open) {
    byPercent.set(percentual, (byPercent.get(percentual) ?? 0) + valor_centavos);
  }
  const shares = Array.from(byPercent, ([percentual, centavos]) => roundCentavos((centavos * percentual) / 100));
  const valor_comissao_centavos = shares.reduce((sum, share) => sum + share, 0);
  const faturamento_total_centavos = open.reduce((sum, { valor_centavos }) => sum + valor_centavos, 0);
  const [only = 0, ...others] = byPercent.keys();
  const isSinceEver = open.length === counted.length && open.every(({ terms }) => terms.desde === '');
  return {
    valor_comissao_centavos,
    faturamento_total_centavos,
    percentual:
      others.length === 0 ? only : Math.round((valor_comissao_centavos / faturamento_total_centavos) * 10_000) / 100,
    data_inicio: isSinceEver ? null : (open.at(-1)?.venda.criado_em ?? null),
    sales: open,
  };
}

/** Until when older payments, which name no sales, have shared all revenue. */
function namelessPayment(company: Records, { id: colaborador_id }: Colaborador): string {
  const latest = company
    .list(comissoesPagas, { where: { tipo_item: 'faturamento_total', colaborador_id } })
    .filter(({ comissao_centavos }) => comissao_centavos === undefined)
    .at(-1);
  return latest?.faturamento_ate ?? latest?.criado_em ?? '';
}
