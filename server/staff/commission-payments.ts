import { toCentavos } from '../../src/renderer/data/money.ts';
import type { PagamentoComissaoItem } from '../../src/renderer/staff/comissao-record.ts';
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
import type { RevenueCommission } from './revenue-commission.ts';

/** Adds a line to a payment, or begins one with it. Answers the payment's id. */
export function registerPayment(
  company: Records,
  member: Colaborador,
  { line, now }: { line: PagamentoComissaoItem; now: string },
): string {
  const payment = line.pagamento_id
    ? underWay.get(member.id)
    : beginPayment(company, member, commissionAccount(company, member, now));
  // Another payment that has begun since may have paid the same.
  if (!payment || (line.pagamento_id && line.pagamento_id !== payment.id)) throw notOwed();
  payLines(company, payment, [line]);
  underWay.set(member.id, payment);
  return payment.id;
}

/** Each member's latest payment. What is owed is worked out once for it: for each of its lines it would take minutes. */
const underWay = new Map<string, PaymentUnderWay>();

interface PaymentUnderWay {
  id: string;
  colaborador_id: string;
  /** What is still owed, by the line that pays it. */
  debts: Map<string, Debt>;
  /** The sales of which a share is still owed, oldest first. */
  revenue: RevenueCommission['sales'];
  /** When the oldest sale was made for which something was owed. */
  oldest: string | undefined;
}

/** All open fees count as taken off it, whichever lines it pays. */
export function beginPayment(
  company: Records,
  { id: colaborador_id }: Colaborador,
  account: CommissionAccount,
): PaymentUnderWay {
  const { id } = company.insert(pagamentosComissao, { colaborador_id, pago_centavos: 0, quantidade_itens: 0 });
  for (const { id: venda_id } of account.salesWithFees) {
    company.insert(taxasRepassadas, { colaborador_id, venda_id, pagamento_id: id });
  }
  const { sales, valor_comissao_centavos } = account.revenue;
  const revenue = valor_comissao_centavos > 0 ? sales.toReversed() : [];
  return { id, colaborador_id, debts: debtsOf(account), revenue, oldest: account.oldest };
}

type LineToPay = Omit<PagamentoComissaoItem, 'colaborador_id' | 'empresa_id' | 'usuario_id' | 'status'>;

export function payLines(company: Records, payment: PaymentUnderWay, lines: readonly LineToPay[]): void {
  const { id: pagamento_id, colaborador_id, debts, revenue, oldest } = payment;
  const { pago_centavos, quantidade_itens, quitado_ate } = company.get(pagamentosComissao, pagamento_id);
  const sold = lines.map((line) => {
    const isOnRevenue = line.tipo_item === 'faturamento_total';
    const { vendido_em, ...paid } = isOnRevenue ? payRevenue(company, payment, line) : takeDebt(debts, line);
    company.insert(comissoesPagas, { ...line, colaborador_id, pagamento_id, ...paid });
    return vendido_em;
  });
  const newest = [quitado_ate ?? '', ...sold].sort().at(-1) ?? '';
  company.update(pagamentosComissao, pagamento_id, {
    pago_centavos: pago_centavos + lines.reduce((sum, { valor_pago }) => sum + toCentavos(valor_pago), 0),
    quantidade_itens: quantidade_itens + lines.length,
    quitado_ate: newest,
  });
  const isSettled = debts.size + revenue.length === 0;
  settleUntil(company, colaborador_id, isSettled ? newest : String(oldest));
}

function takeDebt(debts: PaymentUnderWay['debts'], line: LineToPay): Omit<Debt, 'valor_centavos'> {
  const key = debtKey(line);
  const debt = debts.get(key);
  if (!debt || debt.valor_centavos !== toCentavos(line.valor_comissao)) throw notOwed();
  debts.delete(key);
  const { valor_centavos, ...paid } = debt;
  return paid;
}

/** Pays the oldest sales that come to what the line was worked out on: the shop sells on meanwhile. */
function payRevenue(company: Records, payment: PaymentUnderWay, line: LineToPay): Omit<Debt, 'valor_centavos'> {
  const { id: pagamento_id, colaborador_id, revenue } = payment;
  let left = toCentavos(line.valor_original_venda);
  const end = revenue.findIndex(({ valor_centavos }) => {
    left -= valor_centavos;
    return left <= 0;
  });
  const newest = revenue[end];
  if (!newest || left < 0) throw notOwed();
  for (const { venda, valor_centavos } of revenue.splice(0, end + 1)) {
    company.insert(faturamentosPagos, { colaborador_id, pagamento_id, venda_id: venda.id, valor_centavos });
  }
  return { comissao_centavos: toCentavos(line.valor_comissao), vendido_em: newest.venda.criado_em };
}

function notOwed(): Refusal {
  return new Refusal(409, 'COMISSAO_ALTERADA', 'Os valores mudaram. Confira e confirme de novo.');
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
  /** When its sale was made. */
  vendido_em: string;
}

/** All that is owed line by line. */
function debtsOf({ lines, extras }: CommissionAccount): Map<string, Debt> {
  return new Map<string, Debt>([
    ...extras.map(({ venda, valor_centavos, vendido_centavos }) => {
      const debt = { valor_centavos, comissao_centavos: valor_centavos, vendido_centavos, vendido_em: venda.criado_em };
      return [`comissao_extra ${venda.id}`, debt] as const;
    }),
    ...lines.map(({ venda, item, valor_centavos, comissao_centavos }) => {
      return [item.id, { valor_centavos, comissao_centavos, vendido_em: venda.criado_em }] as const;
    }),
  ]);
}

function debtKey({ tipo_item, venda_id, itens_venda_id }: LineToPay): string {
  return tipo_item === 'comissao_extra' ? `${tipo_item} ${venda_id}` : String(itens_venda_id);
}
