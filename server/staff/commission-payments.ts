import { toCentavos } from '../../src/renderer/data/money.ts';
import type { PagamentoComissao, PagamentoComissaoItem } from '../../src/renderer/staff/comissao-record.ts';
import type { Records } from '../frame/records.ts';
import { Refusal } from '../frame/refusal.ts';
import { vendas } from '../sales/records/vendas.ts';
import { type CommissionAccount, commissionAccount } from './commissions.ts';
import { reopenSince, settleUntil } from './open-accounts.ts';
import type { Colaborador } from './records/colaboradores.ts';
import {
  comissoesPagas,
  contasComissao,
  faturamentosPagos,
  pagamentosComissao,
  taxasRepassadas,
} from './records/comissoes-pagas.ts';
import { vales } from './records/vales.ts';

type GivenPayment = Pick<PagamentoComissao, 'calculado_em' | 'itens' | 'vale_ids' | 'observacao'>;

/** Pays what was worked out at a moment, or refuses it when any of that has changed since. Answers the payment's id. */
export function registerPayment(company: Records, member: Colaborador, payment: GivenPayment): string {
  const { calculado_em, itens, vale_ids, observacao } = payment;
  const colaborador_id = member.id;
  const account = commissionAccount(company, member, calculado_em);
  const paid = paidDebts(account, payment);
  const isSettled = sumOf(paid, ({ valor_centavos }) => valor_centavos) === account.bruta_centavos;

  const { id: pagamento_id } = company.insert(pagamentosComissao, {
    colaborador_id,
    pago_centavos: sumOf(itens, ({ valor_pago }) => toCentavos(valor_pago)),
    quantidade_itens: itens.length,
    quitado_ate: isSettled ? calculado_em : null,
  });
  for (const { item, valor_centavos, ...whole } of paid) {
    company.insert(comissoesPagas, { ...item, colaborador_id, pagamento_id, observacao, ...whole });
  }
  if (itens.some(({ tipo_item }) => tipo_item === 'faturamento_total')) {
    for (const { venda, valor_centavos } of account.revenue.sales) {
      company.insert(faturamentosPagos, { colaborador_id, pagamento_id, venda_id: venda.id, valor_centavos });
    }
  }
  for (const { id: venda_id } of account.salesWithFees) {
    company.insert(taxasRepassadas, { colaborador_id, venda_id, pagamento_id });
  }
  for (const id of vale_ids) company.update(vales, id, { status: 'descontado', pagamento_id });
  settleUntil(company, colaborador_id, isSettled ? calculado_em : String(account.oldest));
  return pagamento_id;
}

/** Each line with what is owed for it. Every line and advance must be open and worth what was shown, and so must the rest. */
function paidDebts(account: CommissionAccount, { itens, vale_ids }: GivenPayment) {
  const debts = debtsOf(account);
  const paid = itens.flatMap((item) => {
    const debt = debts.get(debtKey(item));
    // Found once, it is paid: the same line doesn't count twice.
    debts.delete(debtKey(item));
    return debt && debt.valor_centavos === toCentavos(item.valor_comissao) ? [{ item, ...debt }] : [];
  });
  const advances = account.vales.filter(({ id }) => vale_ids.includes(id));
  const net =
    sumOf(paid, ({ valor_centavos }) => valor_centavos) -
    sumOf(advances, ({ valor_centavos }) => valor_centavos) -
    account.taxa_centavos;
  const isAsShown =
    paid.length === itens.length &&
    advances.length === vale_ids.length &&
    net > 0 &&
    net === sumOf(itens, ({ valor_pago }) => toCentavos(valor_pago));
  if (!isAsShown) throw new Refusal(409, 'COMISSAO_ALTERADA', 'Os valores mudaram. Confira e confirme de novo.');
  return paid;
}

/** What was paid, and what was taken off it, is open again. */
export function cancelPayment(company: Records, colaborador_id: string, pagamento_id: string): void {
  const where = { colaborador_id, pagamento_id };
  const lines = company.list(comissoesPagas, { where });
  const revenue = company.list(faturamentosPagos, { where });
  const saleIds = [...new Set([...lines, ...revenue].flatMap(({ venda_id }) => venda_id ?? []))];
  const [oldest] = company.list(vendas, { where: { id: saleIds }, sort: 'criado_em' });
  if (oldest) reopenSince(company, oldest.criado_em, colaborador_id);
  // Older payments for the revenue name no sales.
  if (revenue.length === 0 && lines.some(({ tipo_item }) => tipo_item === 'faturamento_total')) {
    for (const { id } of company.list(contasComissao, { where: { colaborador_id } }))
      company.remove(contasComissao, id);
  }

  for (const { id } of lines) company.remove(comissoesPagas, id);
  for (const { id } of revenue) company.remove(faturamentosPagos, id);
  for (const { id } of company.list(taxasRepassadas, { where })) company.remove(taxasRepassadas, id);
  for (const { id } of company.list(pagamentosComissao, { where: { colaborador_id, id: pagamento_id } })) {
    company.remove(pagamentosComissao, id);
  }
  for (const { id } of company.list(vales, { where })) {
    company.update(vales, id, { status: 'ativo', pagamento_id: null });
  }
}

interface Debt {
  valor_centavos: number;
  /** With what was paid of it before. */
  comissao_centavos: number;
  /** What an extra commission was worked out on. */
  vendido_centavos?: number;
}

/** All that is owed, by the line of a payment that pays it. */
function debtsOf({ lines, extras, revenue }: CommissionAccount): Map<string, Debt> {
  const debt = (valor_centavos: number, comissao_centavos = valor_centavos) => ({ valor_centavos, comissao_centavos });
  return new Map<string, Debt>([
    ['faturamento_total', debt(revenue.valor_comissao_centavos)],
    ...extras.map(({ venda, valor_centavos, vendido_centavos }) => {
      return [`comissao_extra ${venda.id}`, { ...debt(valor_centavos), vendido_centavos }] as const;
    }),
    ...lines.map((line) => [line.item.id, debt(line.valor_centavos, line.comissao_centavos)] as const),
  ]);
}

function debtKey({ tipo_item, venda_id, itens_venda_id }: PagamentoComissaoItem): string {
  if (tipo_item === 'comissao_extra') return `${tipo_item} ${venda_id}`;
  return tipo_item === 'faturamento_total' ? tipo_item : String(itens_venda_id);
}

function sumOf<Row>(rows: readonly Row[], centavosOf: (row: Row) => number): number {
  return rows.reduce((sum, row) => sum + centavosOf(row), 0);
}
