import { groupById } from '../../src/renderer/data/group-by-id.ts';
import { roundCentavos, toCentavos } from '../../src/renderer/data/money.ts';
import type { Records } from '../frame/records.ts';
import { orcamentos } from '../quotes/records/orcamentos.ts';
import { type ItemVenda, isService, sellerOf, type Venda, vendas } from '../sales/records/vendas.ts';
import { shareOfSale } from '../sales/share-of-sale.ts';
import { soldLines } from '../sales/sold-lines.ts';
import { type PeriodOf, rangePercent, type SaleWithTerms, sumByPeriod } from './commission-ranges.ts';
import { canEarn, type Terms, termsAt, termsOf } from './commission-terms.ts';
import { type PaidSales, paidForUndoneLines, paidSales } from './paid-sales.ts';
import type { Colaborador } from './records/colaboradores.ts';
import {
  comissoesPagas,
  contasComissao,
  pagamentosComissao,
  paidSaleId,
  taxasRepassadas,
} from './records/comissoes-pagas.ts';
import { type Vale, vales } from './records/vales.ts';
import { type RevenueCommission, revenueCommission } from './revenue-commission.ts';

/** All that a member has to receive for what was sold up to a moment. Each sale goes by the terms of its time. */
export interface CommissionAccount {
  /** Newest first. */
  lines: CommissionLine[];
  extras: ExtraCommission[];
  revenue: RevenueCommission;
  /** The sales whose payment fee the member has yet to bear. */
  salesWithFees: Venda[];
  vales: Vale[];
  bruta_centavos: number;
  /** Payment fees that the member bears. */
  taxa_centavos: number;
  vales_centavos: number;
  liquida_centavos: number;
  /** When the oldest sale was made for which something is owed. */
  oldest: string | undefined;
}

/** A sold line whose commission is unpaid. */
export interface CommissionLine extends SaleWithTerms {
  item: ItemVenda;
  /** What the line came to after its share of the discount. */
  vendido_centavos: number;
  /** Percent. */
  percentual: number;
  /** The line's whole commission, and what of it is still owed. */
  comissao_centavos: number;
  valor_centavos: number;
}

/** The sale of a quote on which a member worked beside its seller. */
export interface ExtraCommission {
  venda: Venda;
  orcamento: { id: string; numero: number };
  /** What the sale came to, without what the member was paid on before. */
  vendido_centavos: number;
  /** Percent. */
  percentual: number;
  valor_centavos: number;
}

export function commissionAccount(company: Records, member: Colaborador, until: string): CommissionAccount {
  const terms = termsOf(company, member);
  const settled = settledTimes(company, member);
  const periodOf = (time: string) => settled.findLast((end) => end < time) ?? '';
  const sales = salesSince(company, member, { terms, periodOf, until });

  const paid = paidSales(company, member, sales);
  const lines = openLines(member, sales, periodOf, paid);
  const extras = extraCommissions(company, member, terms, until);
  const revenue = revenueCommission(company, member, { sales, periodOf, paid });
  const bearing = withOpenFees(company, member, lines);
  const open = company.list(vales, { where: { colaborador_id: member.id, status: 'ativo' } });

  const bruta_centavos = sumCentavos([...lines, ...extras]) + revenue.valor_comissao_centavos;
  const taxa_centavos = passedOnFees(member, bearing);
  const vales_centavos = sumCentavos(open);
  const times = [...lines, ...extras, ...(revenue.valor_comissao_centavos > 0 ? revenue.sales : [])].map(
    ({ venda }) => venda.criado_em,
  );
  return {
    lines,
    extras,
    revenue,
    salesWithFees: bearing.map(({ venda }) => venda),
    vales: open,
    bruta_centavos,
    taxa_centavos,
    vales_centavos,
    liquida_centavos: bruta_centavos - taxa_centavos - vales_centavos,
    oldest: times.reduce<string | undefined>((oldest, time) => (oldest && oldest < time ? oldest : time), undefined),
  };
}

function settledTimes(company: Records, { id }: Colaborador): string[] {
  return company
    .list(pagamentosComissao, { where: { colaborador_id: id } })
    .flatMap(({ criado_em, quitado_ate = criado_em }) => quitado_ate ?? [])
    .sort();
}

/** All that may still earn the member something, newest first, and what counts towards a range with it. */
function salesSince(
  company: Records,
  { id }: Colaborador,
  { terms, periodOf, until }: { terms: readonly Terms[]; periodOf: PeriodOf; until: string },
): SaleWithTerms[] {
  const earning = terms.find(canEarn);
  if (!earning) return [];
  const { aberta_desde = '' } = company.first(contasComissao, { where: { colaborador_id: id } }) ?? {};
  const [, openSince = ''] = [aberta_desde, earning.desde].sort();
  const hasRanges = terms.some(({ modo_comissao, faixas }) => modo_comissao !== 'fixo' && faixas.length > 0);
  const from = hasRanges ? periodOf(openSince) : openSince;
  const leaving = terms.find(({ saiu }) => saiu)?.desde;
  const to = leaving && leaving < until ? leaving : until;
  const where = { status: 'concluida', criado_em: { from, to } } as const;

  const countsRevenue = terms.some(({ modo_comissao }) => modo_comissao === 'faturamento_total');
  const sales = countsRevenue
    ? company.list(vendas, { where, sort: '-criado_em' })
    : [
        ...company
          .list(vendas, { where: { ...where, responsavel_venda_id: id } })
          .filter(({ agendamento_id }) => !agendamento_id),
        // Any line of an appointment's comanda may be the member's: see `sellerOf`.
        ...company.list(vendas, { where: { ...where, agendamento_id: { from: '' } } }),
      ].sort((one, other) => other.criado_em.localeCompare(one.criado_em));
  return sales.flatMap((venda) => {
    const ofItsTime = termsAt(terms, venda.criado_em);
    return ofItsTime ? [{ venda, terms: ofItsTime }] : [];
  });
}

/** A sale whose revenue was shared before its terms were corrected has no open lines. */
function openLines(
  member: Colaborador,
  sales: readonly SaleWithTerms[],
  periodOf: PeriodOf,
  paid: PaidSales,
): CommissionLine[] {
  const sold = sales.flatMap(({ venda, terms }) =>
    terms.modo_comissao === 'faturamento_total' || paid.revenue.has(venda.id)
      ? []
      : soldLines(venda)
          .filter(({ item }) => earnsCommission(terms, item) && sellerOf(venda, item) === member.id)
          .map(({ item, receita_centavos }) => ({ venda, terms, item, vendido_centavos: receita_centavos })),
  );
  const towardsRange = sumByPeriod(
    sold.filter(({ terms }) => terms.modo_comissao === 'faixa'),
    periodOf,
    ({ vendido_centavos }) => vendido_centavos,
  );
  const undone = new Map(paid.undone);
  return sold.flatMap((line) => {
    const { venda, terms, item, vendido_centavos } = line;
    const percentual =
      (terms.modo_comissao === 'faixa' ? rangePercent(terms, towardsRange(line)) : terms.comissao) ?? 0;
    const own = paid.ofLine(item.id);
    const latest = own.at(-1);
    // Once a line was paid, its commission stays what it was then.
    const comissao_centavos = latest
      ? (latest.comissao_centavos ?? toCentavos(latest.valor_comissao))
      : roundCentavos((vendido_centavos * percentual) / 100);
    const payments = [...own, ...(item.trocado_de ?? []).flatMap(paid.ofLine)];
    const unpaid =
      comissao_centavos - payments.reduce((sum, { valor_comissao }) => sum + toCentavos(valor_comissao), 0);
    // What was paid for an undone sale covers the lines that bill it again, the first ones first.
    const left = undone.get(venda.id) ?? 0;
    const covered = Math.min(left, Math.max(0, unpaid));
    undone.set(venda.id, left - covered);
    const valor_centavos = unpaid - covered;
    return valor_centavos > 0 ? [{ ...line, percentual, comissao_centavos, valor_centavos }] : [];
  });
}

function earnsCommission(terms: Terms, item: ItemVenda): boolean {
  if (item.brinde || item.colaborador_id === null) return false;
  return isService(item) ? terms.comissiona_servicos : terms.comissiona_produtos;
}

function extraCommissions(
  company: Records,
  { id }: Colaborador,
  terms: readonly Terms[],
  until: string,
): ExtraCommission[] {
  if (!terms.some(canEarn)) return [];
  const extras = company.list(comissoesPagas, { where: { tipo_item: 'comissao_extra', colaborador_id: id } });
  const paid = groupById(extras, paidSaleId);
  const paidOn = (saleId: string) =>
    (paid.get(saleId) ?? []).reduce((sum, { vendido_centavos = Infinity }) => sum + vendido_centavos, 0);
  const paidByLine = paidForUndoneLines(company, { id });
  return company
    .list(orcamentos, { where: { venda_id: { from: '' } } })
    .filter(({ colaborador_ids, venda_id }) => venda_id && colaborador_ids.includes(id))
    .flatMap((orcamento) => {
      const venda = company.find(vendas, String(orcamento.venda_id));
      if (venda?.status !== 'concluida' || venda.responsavel_venda_id === id || venda.criado_em > until) return [];
      const percentual = extraPercent(termsAt(terms, venda.criado_em), venda);
      if (percentual <= 0) return [];
      // An exchange may have raised the sale since it was paid for. Whoever billed it before it was undone was paid by line.
      const settled = paidOn(venda.id) + ((paidByLine.get(venda.id) ?? 0) * 100) / percentual;
      const vendido_centavos = Math.max(0, roundCentavos(venda.total_centavos - settled));
      const valor_centavos = roundCentavos((vendido_centavos * percentual) / 100);
      return valor_centavos > 0 ? [{ venda, orcamento, vendido_centavos, percentual, valor_centavos }] : [];
    });
}

/** That of the member's mode; with ranges, the one that the sale alone reaches. */
function extraPercent(terms: Terms | undefined, { total_centavos }: Venda): number {
  if (!terms) return 0;
  const { modo_comissao, comissao, comissao_faturamento_total_percentual } = terms;
  if (modo_comissao === 'fixo') return comissao ?? 0;
  return rangePercent(terms, total_centavos) ?? comissao_faturamento_total_percentual ?? 0;
}

/** The first payment after a sale takes its fee off, also when it leaves lines of the sale open. */
function withOpenFees(company: Records, { id }: Colaborador, lines: readonly CommissionLine[]): SaleWithTerms[] {
  const sales = new Map(
    lines.filter(({ terms }) => terms.repasse_taxa_pagamento).map((line) => [line.venda.id, line] as const),
  );
  if (sales.size === 0) return [];
  const ofSales = { where: { colaborador_id: id }, anyOf: { venda_id: [...sales.keys()] } };
  for (const { venda_id } of company.list(taxasRepassadas, ofSales)) sales.delete(venda_id);
  return [...sales.values()];
}

/** Of a comanda on which several worked, each bears the fee for their own part. */
function passedOnFees({ id }: Colaborador, sales: readonly SaleWithTerms[]): number {
  const fees = sales.map(({ venda, terms: { repasse_taxa_tipo, repasse_taxa_valor } }) => {
    if (repasse_taxa_tipo === 'fixo') return toCentavos(repasse_taxa_valor);
    const fee = venda.pagamentos.reduce((sum, { taxa_centavos }) => sum + taxa_centavos, 0);
    const part = (shareOfSale(venda, id)?.total_centavos ?? 0) / venda.total_centavos;
    return (fee * part * repasse_taxa_valor) / 100;
  });
  return roundCentavos(fees.reduce((sum, fee) => sum + fee, 0));
}

function sumCentavos(rows: readonly { valor_centavos: number }[]): number {
  return rows.reduce((sum, { valor_centavos }) => sum + valor_centavos, 0);
}
