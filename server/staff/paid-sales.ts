import { groupById } from '../../src/renderer/data/group-by-id.ts';
import { toCentavos } from '../../src/renderer/data/money.ts';
import type { Records } from '../frame/records.ts';
import type { SaleWithTerms } from './commission-ranges.ts';
import type { Colaborador } from './records/colaboradores.ts';
import {
  type ComissaoPaga,
  comissoesPagas,
  faturamentosPagos,
  type PagoPorVenda,
  paidSaleId,
} from './records/comissoes-pagas.ts';

/** What a member was paid for sales, and for undone ones that these bill again. */
export interface PaidSales {
  /** Oldest first. */
  ofLine: (itemId: string) => readonly ComissaoPaga[];
  isPaidByLine: (saleId: string) => boolean;
  /** For undone sales, in centavos, by the sale that bills them again. */
  undone: ReadonlyMap<string, number>;
  /** The revenue that was shared, in centavos, by sale. */
  revenue: ReadonlyMap<string, number>;
}

export function paidSales(company: Records, member: Colaborador, sales: readonly SaleWithTerms[]): PaidSales {
  const ids = sales.map(({ venda }) => venda.id);
  const ofSales = { where: { colaborador_id: member.id }, anyOf: { venda_id: ids, refeita_em: ids } };
  const payments = company.list(comissoesPagas, ofSales);
  const lines = payments.filter(({ itens_venda_id }) => itens_venda_id);
  const undone = payments.filter(({ refeita_em }) => refeita_em);
  const byLine = groupById(lines, ({ itens_venda_id }) => itens_venda_id);
  const bySale = groupById(lines, paidSaleId);
  return {
    ofLine: (itemId) => byLine.get(itemId) ?? [],
    isPaidByLine: (saleId) => bySale.has(saleId),
    undone: sumBySale(undone, commissionCentavos),
    revenue: sumBySale(company.list(faturamentosPagos, ofSales), ({ valor_centavos }) => valor_centavos),
  };
}

/** What a member was paid for the lines of undone sales, in centavos, by the sale that bills them again. */
export function paidForUndoneLines(company: Records, { id }: Pick<Colaborador, 'id'>): ReadonlyMap<string, number> {
  const undone = company.list(comissoesPagas, { where: { colaborador_id: id, refeita_em: { from: '' } } });
  const lines = undone.filter(({ itens_venda_id }) => itens_venda_id);
  return sumBySale(lines, commissionCentavos);
}

const commissionCentavos = ({ valor_comissao }: ComissaoPaga) => toCentavos(valor_comissao);

function sumBySale<Row extends PagoPorVenda>(rows: readonly Row[], centavosOf: (row: Row) => number) {
  const sums = Array.from(groupById(rows, paidSaleId), ([saleId, own]) => {
    return [saleId, own.reduce((sum, row) => sum + centavosOf(row), 0)] as const;
  });
  return new Map(sums);
}
