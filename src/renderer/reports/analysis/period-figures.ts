import { toCentavos } from '../../data/money.ts';
import type { DayRange } from '../../shell/ui/fields/period-fields.tsx';
import type { AnaliseOperacional } from '../dashboard-record.ts';

/** What the tab works out from the server's answer, in reais. */
export interface IndicadoresPeriodo {
  totalVendas: number;
  receitaTotal: number;
  custoProdutosVendidos: number;
  receitaLiquida: number;
  despesasTotal: number;
  lucroLiquido: number;
  /** Percent, as the next two. */
  margemLucro: number;
  margemVendas: number;
  parteDespesas: number;
  diasPeriodo: number;
  lucroLiquidoPorDia: number;
  receitaLiquidaPorDia: number;
  lucroLiquidoPorVenda: number;
  ticketMedio: number;
  totalVales: number;
}

/** A missing part counts as nothing, and a total that is 0 gives way to the next place that may hold it. */
export function periodFigures(analise: AnaliseOperacional | null | undefined, period: DayRange): IndicadoresPeriodo {
  const { contasPagas, salarios, taxasCartao, comissoes, vales, vendas, resumo } = analise ?? {};
  // Sums in centavos: a result of exactly nothing must not come out a hair below it.
  const receita = toCentavos(resumo?.receitaTotal || vendas?.total);
  const custo = toCentavos(vendas?.custoProdutos);
  const liquida = toCentavos(resumo?.receitaLiquida || vendas?.receitaLiquida) || receita - custo;
  const despesas =
    custo +
    [contasPagas?.totalDespesas, salarios?.total, taxasCartao?.totalTaxas, comissoes?.total, vales?.total].reduce(
      (sum: number, reais) => sum + toCentavos(reais),
      0,
    );
  const lucro = receita - despesas;
  const totalVendas = vendas?.count || 0;
  const diasPeriodo = daysOf(period);
  const ofRevenue = (centavos: number) => (receita > 0 ? (centavos / receita) * 100 : 0);
  const reaisPer = (centavos: number, count: number) => (count > 0 ? centavos / 100 / count : 0);
  return {
    totalVendas,
    receitaTotal: receita / 100,
    custoProdutosVendidos: custo / 100,
    receitaLiquida: liquida / 100,
    despesasTotal: despesas / 100,
    lucroLiquido: lucro / 100,
    margemLucro: ofRevenue(lucro),
    margemVendas: ofRevenue(liquida),
    parteDespesas: ofRevenue(despesas),
    diasPeriodo,
    lucroLiquidoPorDia: reaisPer(lucro, diasPeriodo),
    receitaLiquidaPorDia: reaisPer(liquida, diasPeriodo),
    lucroLiquidoPorVenda: reaisPer(lucro, totalVendas),
    ticketMedio: reaisPer(receita, totalVendas),
    totalVales: toCentavos(vales?.total) / 100,
  };
}

/** Both days count. */
function daysOf({ startDate, endDate }: DayRange): number {
  return Math.round((Date.parse(endDate) - Date.parse(startDate)) / DAY) + 1;
}

const DAY = 24 * 60 * 60 * 1000;
