import { ABATIMENTO_TOLERANCE_CENTAVOS, debtPayment } from '../../src/renderer/data/debt-payment.ts';
import { receivedCentavos } from '../../src/renderer/data/debt-receipt.ts';
import { lateCharges } from '../../src/renderer/data/late-charges.ts';
import { parseMoney, roundCentavos, toCentavos } from '../../src/renderer/data/money.ts';
import { isCash } from '../../src/renderer/data/payment-codes.ts';
import type { AbatimentoResultado } from '../../src/renderer/sales/conta-receber-record.ts';
import { moveCredit } from '../customers/customer-credit.ts';
import { movimentosCliente } from '../customers/records/movimentos-cliente.ts';
import { Refusal } from '../frame/refusal.ts';
import type { LoggedInCall, OfflineMarks } from '../frame/resource.ts';
import { demandOpenRegister } from './cash-register.ts';
import { openCentavos, type PagamentoVenda, type Venda, vendas } from './records/vendas.ts';
import { paymentMaker, receivableState, withStatus } from './sale-payments.ts';
import type { AbatimentoBody } from './venda-bodies.ts';

/**
 * Takes money for a sale's debt. What was taken without a connection is in the drawer, though the debt may have been paid to
 * somebody else meanwhile: what is too much becomes the customer's credit.
 */
export function payDebt(call: LoggedInCall, venda: Venda, form: AbatimentoBody & OfflineMarks): AbatimentoResultado {
  const taken = roundCentavos(Number(form.valor_centavos));
  if (!(taken > 0)) throw new Refusal(400, 'VALOR_INVALIDO', 'O valor do abatimento deve ser maior que zero.');
  const pending = venda.pagamentos.find(
    (pagamento) => openCentavos(pagamento) > 0 && (!form.pagamento_id || pagamento.id === form.pagamento_id),
  );
  const owed = pending ? lateCharges(pending, openCentavos(pending), new Date(call.now)).totalAtualizadoCentavos : 0;
  if (pending && taken <= owed + ABATIMENTO_TOLERANCE_CENTAVOS) return settle(call, venda, pending, form, taken);

  if (!form.criado_em_offline || !venda.cliente_id) {
    if (!pending) throw new Refusal(409, 'SEM_PENDENCIA', 'Nenhum pagamento pendente encontrado para esta venda.');
    throw new Refusal(409, 'VALOR_ACIMA_DA_DIVIDA', 'O valor é maior do que o que está em aberto nesta venda.');
  }
  keepAsCredit(call, venda, amountsByMethod(form, taken - owed));
  if (pending) return settle(call, venda, pending, form, owed);
  return { ...standing(venda, venda.pagamentos), ...nothingPaid, metodo: form.metodo || 'dinheiro' };
}

/** What stays open becomes a debt of its own, due on another day. */
function settle(
  call: LoggedInCall,
  venda: Venda,
  pending: PagamentoVenda,
  form: AbatimentoBody & OfflineMarks,
  valor: number,
): AbatimentoResultado {
  const { caller, company, now } = call;
  const paid = debtPayment(pending, openCentavos(pending), valor, new Date(now));
  if (paid.valor_restante > 0 && !form.prazo_pagamento) {
    const mensagem = 'Nova data de vencimento é obrigatória para abatimento parcial.';
    throw new Refusal(400, 'PRAZO_OBRIGATORIO', mensagem);
  }

  if (takesCash(form)) demandOpenRegister(call, 'receber o pagamento');
  const make = paymentMaker(call);
  let { juros_centavos: juros, multa_centavos: multa } = paid;
  const received = amountsByMethod(form, valor).map(([metodo, valor_centavos]) => {
    const juros_centavos = Math.min(juros, valor_centavos);
    const multa_centavos = Math.min(multa, valor_centavos - juros_centavos);
    juros -= juros_centavos;
    multa -= multa_centavos;
    return make({ metodo, valor_centavos, juros_centavos, multa_centavos, metadados: { abatimento: true } });
  });
  const outcome = paid.valor_restante > 0 ? 'renegociada após abatimento parcial' : 'quitada por abatimento';
  const settled = withStatus(pending, 'aprovado', now, `Pendência ${outcome}.`);
  const pagamentos = venda.pagamentos.map((pagamento) => (pagamento === pending ? settled : pagamento));
  pagamentos.push(...received);
  if (paid.valor_restante > 0) pagamentos.push(make(leftOpen(pending, paid.valor_restante, form.prazo_pagamento)));
  company.update(vendas, venda.id, { pagamentos, recebimento: receivableState(pagamentos) });

  const { cliente_id, numero_venda } = venda;
  const colaborador_id = caller.author.colaborador_id ?? null;
  const metodo = received.length > 1 ? 'pagamento_misto' : String(received[0]?.metodo);
  const receipt = { tipo: 'abatimento', valor, metodo, registrado_em: now, venda_id: venda.id, numero_venda } as const;
  const paidBy = (isMethod: (metodo: string) => boolean) =>
    received.reduce((sum, line) => sum + (isMethod(line.metodo) ? line.valor_centavos : 0), 0);
  company.insert(movimentosCliente, {
    ...receipt,
    pre_pago_centavos: paidBy((code) => code === 'pre_pago'),
    dinheiro_centavos: paidBy(isCash),
    cliente_id,
    usuario_id: caller.ownerId,
    colaborador_id,
  });
  spendCredit(call, venda, received, { madeOffline: form.criado_em_offline !== undefined });

  return {
    ...standing(venda, pagamentos),
    pagamento_id: String(received[0]?.id),
    valor_abatido_centavos: valor,
    valor_juros_centavos: paid.valor_juros_centavos,
    valor_multa_centavos: paid.valor_multa_centavos,
    total_atualizado_centavos: paid.total_atualizado_centavos,
    metodo,
  };
}

const nothingPaid = {
  valor_abatido_centavos: 0,
  valor_juros_centavos: 0,
  valor_multa_centavos: 0,
  total_atualizado_centavos: 0,
};

function standing({ id, numero_venda, total_centavos }: Venda, pagamentos: readonly PagamentoVenda[]) {
  const valor_restante = pagamentos.reduce((sum, pagamento) => sum + openCentavos(pagamento), 0);
  return {
    venda_id: id,
    numero_venda,
    total_venda: total_centavos,
    recebido_total: pagamentos.reduce((sum, pagamento) => sum + receivedCentavos(pagamento), 0),
    valor_restante,
    quitado: valor_restante === 0,
  };
}

/** A debt that is paid in another way needs no shift. */
export function takesCash(form: AbatimentoBody): boolean {
  return amountsByMethod(form, form.valor_centavos).some(([metodo]) => isCash(metodo));
}

/** The typed amounts of a mixed payment may cover several debts: this one takes its share of each. */
function amountsByMethod({ metodo, payment_amounts }: AbatimentoBody, valor: number): [string, number][] {
  const typed = Object.entries(payment_amounts ?? {})
    .map(([code, reais]): [string, number] => [code, toCentavos(parseMoney(reais))])
    .filter(([, centavos]) => centavos > 0);
  const total = typed.reduce((sum, [, centavos]) => sum + centavos, 0);
  if (metodo !== 'pagamento_misto' || total === 0) return [[metodo || 'dinheiro', valor]];

  let rest = valor;
  return typed.map(([code, centavos], index) => {
    const share = index === typed.length - 1 ? rest : roundCentavos((valor * centavos) / total);
    rest -= share;
    return [code, share];
  });
}

function leftOpen(pending: PagamentoVenda, valor_centavos: number, prazo_pagamento?: string) {
  const { id: origem_pagamento_id, juros_dia_percentual, multa_percentual, dias_carencia } = pending;
  return {
    metodo: 'prazo',
    valor_centavos,
    prazo_pagamento: prazo_pagamento ?? null,
    juros_dia_percentual,
    multa_percentual,
    dias_carencia,
    metadados: { abatimento_parcial: true, origem_pagamento_id },
  };
}

function spendCredit(
  { caller, company }: LoggedInCall,
  venda: Venda,
  received: readonly PagamentoVenda[],
  how: { madeOffline: boolean },
): void {
  for (const { metodo, valor_centavos } of received) {
    if (metodo !== 'pre_pago' || !venda.cliente_id) continue;
    const spent = { cliente_id: venda.cliente_id, tipo: 'gastou', valor_centavos, venda_id: venda.id } as const;
    const descricao = `Pagamento da venda #${venda.numero_venda}`;
    moveCredit(company, caller, { ...spent, forma_pagamento: metodo, descricao }, how);
  }
}

/** Credit that would have paid too much is simply not spent. */
function keepAsCredit({ caller, company }: LoggedInCall, venda: Venda, tooMuch: readonly [string, number][]): void {
  for (const [forma_pagamento, valor_centavos] of tooMuch) {
    if (forma_pagamento === 'pre_pago' || !venda.cliente_id) continue;
    const kept = { cliente_id: venda.cliente_id, tipo: 'recarga', valor_centavos, venda_id: null } as const;
    moveCredit(company, caller, { ...kept, forma_pagamento, descricao: `Pago a mais na venda #${venda.numero_venda}` });
  }
}
