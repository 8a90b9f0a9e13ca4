/*
 * Turns given payments into kept ones and follows their status afterwards. paymentMaker reads the
 * company's terms once and returns a function that makes one payment at a time, all stamped with
 * the call's time. Statuses are a history that is added to, never overwritten, and receivableState
 * sums up a sale's payments in one word.
 */
import { randomUUID } from 'node:crypto';
import { todaySaoPaulo } from '../../src/renderer/data/days.ts';
import { dueDayFault, usualDueDay } from '../../src/renderer/data/due-day.ts';
import { roundCentavos, toCentavos } from '../../src/renderer/data/money.ts';
import type { PagamentoVenda as GivenPayment } from '../../src/renderer/sale/venda-payload-record.ts';
import type { StatusPagamento } from '../../src/renderer/sales/venda-record.ts';
import type { Cliente } from '../customers/records/clientes.ts';
import { Refusal } from '../frame/refusal.ts';
import type { LoggedInCall } from '../frame/resource.ts';
import { ownCompany } from '../settings/own-company.ts';
import { paymentFormsOf } from '../settings/resources/pagamentos.ts';
import { openCentavos, type PagamentoVenda, type Venda } from './records/vendas.ts';

/** Makes payments as they are kept, on the company's terms. */
export function paymentMaker(call: LoggedInCall, cliente?: Pick<Cliente, 'prazo_vencimento'>) {
  const { company, now } = call;
  const { juros_dia_percentual, multa_percentual, dias_carencia_atraso } = ownCompany(call);
  const forms = paymentFormsOf(company);
  const usualDay = usualDueDay(cliente?.prazo_vencimento ?? 0, todaySaoPaulo(new Date(now)));

  return (given: Partial<PagamentoVenda> & Pick<GivenPayment, 'metodo' | 'valor_centavos'>): PagamentoVenda => {
    const { metodo, valor_centavos } = given;
    const onCredit = metodo === 'prazo';
    // Cutting to ten characters keeps the day of an ISO timestamp. Payments not on credit pass the
    // check below with the usual day, but are kept without a due day.
    const dueDay = onCredit && given.prazo_pagamento ? given.prazo_pagamento.slice(0, 10) : usualDay;
    const fault = dueDayFault(dueDay, new Date(now));
    // recordSale makes its payments before it inserts the sale, so a refusal here comes before a
    // sale number is taken.
    if (fault) throw new Refusal(400, 'VENCIMENTO_PASSADO', fault);
    // Change that was told wins; otherwise it is what was received beyond the amount: 5000 for
    // 4550 gives 450, and no received amount gives 0.
    const troco_centavos = given.troco_centavos ?? Math.max(0, (given.recebido_centavos ?? 0) - valor_centavos);
    const fee = forms.find(({ codigo }) => codigo === metodo);
    const taxa = fee?.taxa_mensal ?? 0;
    // Credit starts with nothing received, no pago_em and the status 'pendente', and falls back on
    // the company's interest, fine and grace days. A given 0 is kept, since ?? replaces just null
    // and undefined. A fee that isn't 'fixo' is a percentage: 2.5 on 10000 gives 250.
    return {
      id: randomUUID(),
      metodo,
      valor_centavos,
      recebido_centavos: onCredit ? 0 : (given.recebido_centavos ?? valor_centavos + troco_centavos),
      troco_centavos,
      parcelas: given.parcelas ?? 1,
      taxa_centavos: fee?.taxa_mensal_tipo === 'fixo' ? toCentavos(taxa) : roundCentavos((valor_centavos * taxa) / 100),
      provedor: given.provedor ?? null,
      externo_id: given.externo_id ?? null,
      pago_em: onCredit ? null : now,
      prazo_pagamento: onCredit ? dueDay : null,
      juros_dia_percentual: given.juros_dia_percentual ?? (onCredit ? (juros_dia_percentual ?? 0) : 0),
      multa_percentual: given.multa_percentual ?? (onCredit ? (multa_percentual ?? 0) : 0),
      dias_carencia: given.dias_carencia ?? (onCredit ? (dias_carencia_atraso ?? 0) : 0),
      juros_centavos: given.juros_centavos ?? 0,
      multa_centavos: given.multa_centavos ?? 0,
      metadados: given.metadados ?? {},
      criado_em: now,
      statuses: [newStatus(onCredit ? 'pendente' : 'aprovado', now)],
    };
  };
}

/** A payment that has come to another status. That one is its latest, also when a station tells of it later than of the next. */
export function withStatus(
  pagamento: PagamentoVenda,
  status: StatusPagamento,
  now: string,
  observacoes: string | null = null,
): PagamentoVenda {
  const before = Math.max(...pagamento.statuses.map(({ criado_em }) => Date.parse(criado_em)));
  // The new status comes at least one millisecond after the latest: with that at 10:00:00.500 and
  // now at 10:00:00.200, it gets 10:00:00.501.
  const time = new Date(Math.max(Date.parse(now), before + 1)).toISOString();
  return { ...pagamento, statuses: [...pagamento.statuses, newStatus(status, time, observacoes)] };
}

/** How far a credit sale is paid; null for sales that owed nothing. */
export function receivableState(pagamentos: readonly PagamentoVenda[]): Venda['recebimento'] {
  // One open payment is enough for 'pendente', so this check must come before the one for
  // 'quitado'.
  if (pagamentos.some((pagamento) => openCentavos(pagamento) > 0)) return 'pendente';
  return pagamentos.some(({ metodo }) => metodo === 'prazo') ? 'quitado' : null;
}

function newStatus(status: StatusPagamento, criado_em: string, observacoes: string | null = null) {
  return { id: randomUUID(), status, observacoes, criado_em };
}
