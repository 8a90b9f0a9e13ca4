import { roundCentavos, toCentavos } from '../../src/renderer/data/money.ts';
import type { Records } from '../frame/records.ts';
import { type Orcamento, orcamentos } from '../quotes/records/orcamentos.ts';
import { type ItemVenda, isService, type Venda, vendas } from '../sales/records/vendas.ts';
import type { Colaborador } from './records/colaboradores.ts';
import { comissoesPagas, contasComissao, taxasRepassadas } from './records/comissoes-pagas.ts';
import { faixasComissao } from './records/faixas-comissao.ts';
import { vales } from './records/vales.ts';

/** A sold line whose commission is unpaid. */
export interface CommissionLine {
  venda: Venda;
  item: ItemVenda;
  /** Percent. */
  percentual: number;
  valor_centavos: number;
}

/** The sale of a quote on which a member worked beside its seller. */
export interface ExtraCommission {
  venda: Venda;
  orcamento: Orcamento;
  /** Percent. */
  percentual: number;
  valor_centavos: number;
}

export interface RevenueCommission {
  valor_comissao_centavos: number;
  faturamento_total_centavos: number;
  percentual: number;
  data_inicio: string | null;
}

export interface CommissionBalance {
  bruta_centavos: number;
  /** Payment fees that the member bears. */
  taxa_centavos: number;
  vales_centavos: number;
  liquida_centavos: number;
}

/** What a member sold, newest first. In the mode "faixa" all of it counts towards the range. */
export function unpaidLines(company: Records, member: Colaborador): CommissionLine[] {
  if (member.modo_comissao === 'faturamento_total') return [];
  const sales = openSales(company, member);
  const paid = new Set(
    company
      .list(comissoesPagas, { where: { colaborador_id: member.id }, anyOf: { venda_id: sales.map(({ id }) => id) } })
      .map(({ itens_venda_id }) => itens_venda_id),
  );
  const sold = sales
    .flatMap((venda) => linesOf(venda, member).map((item) => ({ venda, item })))
    .filter(({ item }) => earnsCommission(member, item) && !paid.has(item.id));

  const soldCentavos = sold.reduce((sum, { item }) => sum + item.total_centavos, 0);
  const percentual =
    member.modo_comissao === 'faixa' ? rangePercent(company, member, soldCentavos) : (member.comissao ?? 0);
  if (!percentual) return [];
  return sold.map((line) => ({
    ...line,
    percentual,
    valor_centavos: roundCentavos((line.item.total_centavos * percentual) / 100),
  }));
}

export function extraCommissions(company: Records, member: Colaborador): ExtraCommission[] {
  const percentual = member.comissao ?? 0;
  if (!percentual) return [];
  const extras = company.list(comissoesPagas, { where: { tipo_item: 'comissao_extra', colaborador_id: member.id } });
  const paid = new Set(extras.map(({ venda_id }) => venda_id));
  return company
    .list(orcamentos, { where: { venda_id: { from: '' } } })
    .filter(({ colaborador_ids, venda_id }) => venda_id && colaborador_ids.includes(member.id) && !paid.has(venda_id))
    .flatMap((orcamento) => {
      const venda = company.find(vendas, String(orcamento.venda_id));
      if (venda?.status !== 'concluida' || venda.responsavel_venda_id === member.id) return [];
      const valor_centavos = roundCentavos((venda.total_centavos * percentual) / 100);
      return [{ venda, orcamento, percentual, valor_centavos }];
    });
}

/** A share of all that the company sold since the member was last paid for it. */
export function revenueCommission(company: Records, member: Colaborador): RevenueCommission {
  const { data_inicio, sales } = openRevenue(company, member);
  const faturamento_total_centavos = sales.reduce((sum, venda) => sum + venda.total_centavos, 0);
  const percentual =
    rangePercent(company, member, faturamento_total_centavos) ?? member.comissao_faturamento_total_percentual ?? 0;
  const valor_comissao_centavos = roundCentavos((faturamento_total_centavos * percentual) / 100);
  return { valor_comissao_centavos, faturamento_total_centavos, percentual, data_inicio };
}

/** The shop sells on between the reading of its revenue and the payment for it. Answers the first sale left out. */
export function firstSaleBeyond(company: Records, member: Colaborador, paidCentavos: number): Venda | undefined {
  let counted = 0;
  return openRevenue(company, member).sales.find(({ total_centavos }) => {
    counted += total_centavos;
    return counted > paidCentavos;
  });
}

function openRevenue(company: Records, { id: colaborador_id }: Colaborador) {
  const payments = company.list(comissoesPagas, { where: { tipo_item: 'faturamento_total', colaborador_id } });
  const last = payments.at(-1);
  const data_inicio = last?.faturamento_ate ?? last?.criado_em ?? null;
  const where = { status: 'concluida', ...(data_inicio && { criado_em: { from: data_inicio } }) } as const;
  return { data_inicio, sales: company.list(vendas, { where, sort: 'criado_em' }) };
}

export function commissionBalance(company: Records, member: Colaborador): CommissionBalance {
  const lines = unpaidLines(company, member);
  const onRevenue =
    member.modo_comissao === 'faturamento_total' ? revenueCommission(company, member).valor_comissao_centavos : 0;
  const bruta_centavos = onRevenue + sumCentavos([...lines, ...extraCommissions(company, member)]);
  const taxa_centavos = openFees(company, member, lines);
  const vales_centavos = sumCentavos(company.list(vales, { where: { colaborador_id: member.id, status: 'ativo' } }));
  return {
    bruta_centavos,
    taxa_centavos,
    vales_centavos,
    liquida_centavos: bruta_centavos - taxa_centavos - vales_centavos,
  };
}

function sumCentavos(rows: readonly { valor_centavos: number }[]): number {
  return rows.reduce((sum, { valor_centavos }) => sum + valor_centavos, 0);
}

/** Newest first. The lines of an appointment's comanda each name their own member of staff. */
function openSales(company: Records, { id }: Colaborador): Venda[] {
  const from = company.first(contasComissao, { where: { colaborador_id: id } })?.aberta_desde;
  const where = { status: 'concluida', criado_em: { from } } as const;
  const own = company.list(vendas, { where: { ...where, responsavel_venda_id: id } });
  const ofAppointments = company.list(vendas, { where: { ...where, agendamento_id: { from: '' } } });
  return [...own.filter(({ agendamento_id }) => !agendamento_id), ...ofAppointments].sort((one, other) =>
    other.criado_em.localeCompare(one.criado_em),
  );
}

/** What a member sold in a sale, whether it earns them anything or not. */
export function linesOf({ responsavel_venda_id, itens }: Venda, { id }: Colaborador): ItemVenda[] {
  return itens.filter(
    ({ brinde, combo_item, colaborador_id = responsavel_venda_id }) => !brinde && !combo_item && colaborador_id === id,
  );
}

/** The first payment after a sale takes its fee off, also when it leaves lines of the sale open. */
export function salesWithOpenFees(company: Records, member: Colaborador, lines: readonly CommissionLine[]): Venda[] {
  if (!member.repasse_taxa_pagamento) return [];
  const sales = [...new Set(lines.map(({ venda }) => venda))];
  const ofSales = { where: { colaborador_id: member.id }, anyOf: { venda_id: sales.map(({ id }) => id) } };
  const borne = new Set(company.list(taxasRepassadas, ofSales).map(({ venda_id }) => venda_id));
  return sales.filter(({ id }) => !borne.has(id));
}

function earnsCommission(member: Colaborador, item: ItemVenda): boolean {
  return isService(item) ? member.comissiona_servicos : member.comissiona_produtos;
}

/** Of the first range that reaches the amount; undefined without any range. */
function rangePercent(company: Records, { id }: Colaborador, centavos: number): number | undefined {
  const limit = (range: { valor_limite_centavos: number | null }) => range.valor_limite_centavos ?? Infinity;
  const ranges = company
    .list(faixasComissao, { where: { colaborador_id: id, ativo: true } })
    .sort((a, b) => limit(a) - limit(b));
  return (ranges.find((range) => centavos <= limit(range)) ?? ranges.at(-1))?.percentual;
}

/** What the member bears of the fees of what they sold. */
export function openFees(company: Records, member: Colaborador, lines: readonly CommissionLine[]): number {
  return passedOnFees(member, salesWithOpenFees(company, member, lines));
}

function passedOnFees(member: Colaborador, sales: Venda[]): number {
  const { repasse_taxa_pagamento, repasse_taxa_tipo, repasse_taxa_valor } = member;
  if (!repasse_taxa_pagamento) return 0;
  if (repasse_taxa_tipo === 'fixo') return toCentavos(repasse_taxa_valor) * sales.length;
  const fees = sales.flatMap(({ pagamentos }) => pagamentos).reduce((sum, { taxa_centavos }) => sum + taxa_centavos, 0);
  return roundCentavos((fees * repasse_taxa_valor) / 100);
}
