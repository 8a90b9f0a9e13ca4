import { randomUUID } from 'node:crypto';
import { toCentavos } from '../../src/renderer/data/money.ts';
import type { Records } from '../frame/records.ts';
import { Refusal } from '../frame/refusal.ts';
import { vendas } from '../sales/records/vendas.ts';
import { firstSaleBeyond, revenueCommission, salesWithOpenFees, unpaidLines } from './commissions.ts';
import type { Colaborador } from './records/colaboradores.ts';
import {
  type ComissaoPaga,
  comissoesPagas,
  contasComissao,
  pagamentosComissao,
  taxasRepassadas,
} from './records/comissoes-pagas.ts';
import { vales } from './records/vales.ts';

export type LineToPay = Pick<
  ComissaoPaga,
  | 'venda_id'
  | 'itens_venda_id'
  | 'tipo_item'
  | 'valor_original_venda'
  | 'valor_comissao'
  | 'valor_pago'
  | 'status'
  | 'observacao'
> & { pagamento_id?: string; empresa_id: string; usuario_id: string };

/** Adds a line to a payment, or begins one with it. Answers the payment's id. */
export function payLine(company: Records, member: Colaborador, line: LineToPay): string {
  refusePaidLine(company, member, line);
  const colaborador_id = member.id;
  const payment = line.pagamento_id ? company.get(pagamentosComissao, line.pagamento_id) : null;
  const pagamento_id = payment?.id ?? randomUUID();
  if (!payment) {
    const open = unpaidLines(company, member);
    for (const { id: venda_id } of salesWithOpenFees(company, member, open)) {
      company.insert(taxasRepassadas, { colaborador_id, venda_id, pagamento_id });
    }
    const oldest = open.at(-1)?.venda.criado_em;
    if (oldest) settleUntil(company, colaborador_id, oldest);
  }
  const faturamento_ate =
    line.tipo_item === 'faturamento_total'
      ? firstSaleBeyond(company, member, toCentavos(line.valor_original_venda))?.criado_em
      : undefined;
  const paid = { ...line, colaborador_id, pagamento_id, faturamento_ate };
  const { criado_em: ultimo_em } = company.insert(comissoesPagas, paid);
  const pago_centavos = (payment?.pago_centavos ?? 0) + toCentavos(line.valor_pago);
  const total = { pago_centavos, quantidade_itens: (payment?.quantidade_itens ?? 0) + 1, ultimo_em };
  if (payment) company.update(pagamentosComissao, pagamento_id, total);
  else company.insert(pagamentosComissao, { id: pagamento_id, colaborador_id, ...total });
  return pagamento_id;
}

/** What was paid, and what was taken off it, is open again. */
export function cancelPayment(company: Records, colaborador_id: string, pagamento_id: string): void {
  const where = { colaborador_id, pagamento_id };
  const lines = company.list(comissoesPagas, { where });
  const saleIds = [...new Set(lines.flatMap(({ venda_id }) => venda_id ?? []))];
  for (const { criado_em } of company.list(vendas, { where: { id: saleIds } })) reopenSince(company, criado_em);
  for (const { id } of lines) company.remove(comissoesPagas, id);
  for (const { id } of company.list(taxasRepassadas, { where })) company.remove(taxasRepassadas, id);
  for (const { id } of company.list(pagamentosComissao, { where: { colaborador_id, id: pagamento_id } })) {
    company.remove(pagamentosComissao, id);
  }
  for (const { id } of company.list(vales, { where })) {
    company.update(vales, id, { status: 'ativo', pagamento_id: null });
  }
}

export function settleUntil(company: Records, colaborador_id: string, aberta_desde: string): void {
  const account = company.first(contasComissao, { where: { colaborador_id } });
  if (account) company.update(contasComissao, account.id, { aberta_desde });
  else company.insert(contasComissao, { colaborador_id, aberta_desde });
}

/** A sale of that time has come late, was changed, or is no longer paid. */
export function reopenSince(company: Records, time: string): void {
  for (const { id, aberta_desde } of company.list(contasComissao)) {
    if (aberta_desde > time) company.update(contasComissao, id, { aberta_desde: time });
  }
}

function refusePaidLine(company: Records, member: Colaborador, line: LineToPay): void {
  const { tipo_item, venda_id, itens_venda_id } = line;
  const where = { colaborador_id: member.id, venda_id };
  const isPaid =
    tipo_item === 'faturamento_total'
      ? revenueCommission(company, member).valor_comissao_centavos <= 0
      : company
          .list(comissoesPagas, { where })
          .some((paid) => paid.tipo_item === tipo_item && paid.itens_venda_id === itens_venda_id);
  if (isPaid) throw new Refusal(409, 'COMISSAO_JA_PAGA', 'Esta comissão já foi paga.');
}
