import { randomUUID } from 'node:crypto';
import { receivedCentavos } from '../../src/renderer/data/debt-receipt.ts';
import { roundCentavos } from '../../src/renderer/data/money.ts';
import { needsCustomer } from '../../src/renderer/data/payment-codes.ts';
import { amendedSale } from '../../src/renderer/sales/amended-sale-rules.ts';
import { serviceFeePercent } from '../comandas/comanda-bill.ts';
import { comandas } from '../comandas/records/comandas.ts';
import { moveCredit } from '../customers/customer-credit.ts';
import { Refusal } from '../frame/refusal.ts';
import type { LoggedInCall } from '../frame/resource.ts';
import { produtos } from '../products/records/produtos.ts';
import { agendamentos } from '../scheduling/records/agendamentos.ts';
import { reopenSince } from '../staff/open-accounts.ts';
import { returnGoods, takeSoldGoods } from '../stock/sold-goods.ts';
import { demandStock } from '../stock/stock-check.ts';
import { demandOpenRegister } from './cash-register.ts';
import { withCosts } from './line-costs.ts';
import { bookPayments } from './money-changes.ts';
import {
  type ItemVenda,
  isChargedInFull,
  newItemVenda,
  openCentavos,
  type PagamentoVenda,
  statusOf,
  type Venda,
  vendas,
} from './records/vendas.ts';
import { paymentMaker, receivableState, withStatus } from './sale-payments.ts';
import type { TrocaBody } from './venda-bodies.ts';

/** Only while nothing was paid: what is left is owed. */
export function cancelItems(call: LoggedInCall, venda: Venda, ids: readonly string[]): void {
  const cancelled = ids.map((id) => getLine(venda, id));
  const itens = venda.itens.filter((item) => !cancelled.includes(item));
  if (venda.pagamentos.some((pagamento) => statusOf(pagamento) === 'aprovado')) {
    throw new Refusal(409, 'VENDA_PAGA', 'Os itens de uma venda paga não podem ser cancelados.');
  }
  if (itens.length === 0) throw invalid('Para tirar todos os itens, cancele a venda.');

  const amended = amendedSale(amendable(call, venda), new Set(ids));
  const reason = `Cancelamento de item da venda #${venda.numero_venda}`;
  returnGoods(call, reason, cancelled);
  const lowered = spreadOverDebts(call, venda.pagamentos, amended.difference);
  keepAmended(call, venda, amended, { itens, pagamentos: bookPayments(call, venda, lowered, { reason }).pagamentos });
}

/** The difference goes to the open instalments first. What they can't take is charged, or given back. */
export function exchangeItem(call: LoggedInCall, venda: Venda, itemId: string, troca: TrocaBody) {
  const { company } = call;
  const { quantidade, valor_unitario_centavos } = troca;
  const { total_centavos = roundCentavos(valor_unitario_centavos * quantidade) } = troca;
  if (!(quantidade > 0 && valor_unitario_centavos >= 0 && total_centavos >= 0)) {
    throw invalid('Informe a quantidade e o valor do produto.');
  }
  const returned = getLine(venda, itemId);
  const { id: produto_id, nome: descricao } = company.get(produtos, troca.produto_id_novo);
  const line = { id: randomUUID(), produto_id, descricao, quantidade, valor_unitario_centavos, total_centavos };
  const { colaborador_id, trocado_de = [] } = returned;
  // Whoever sold the first one sold this one.
  const exchanged = newItemVenda({ ...line, colaborador_id, trocado_de: [...trocado_de, returned.id] });
  const [priced = exchanged] = withCosts(company, [exchanged]);
  const taken = { ...priced, custo_centavos: keptCost(returned, priced) ?? priced.custo_centavos };
  const itens = venda.itens.map((item) => (item === returned ? taken : item));

  returnGoods(call, `Troca de item da venda #${venda.numero_venda}`, [returned]);
  demandStock(call, [line]);
  takeSoldGoods(call, venda.numero_venda, [taken]);

  const amended = amendedSale(amendable(call, venda), new Set([itemId]), total_centavos);
  const { difference } = amended;
  const open = sumOf(venda.pagamentos, openCentavos);
  const spread = open > 0 ? Math.max(-open, difference) : 0;
  const owing = { ...venda, pagamentos: spreadOverDebts(call, venda.pagamentos, spread) };
  const { pagamentos: settled, ...outcome } = settle(call, owing, difference - spread, troca);
  const toCredit = 'credito_gerado_centavos' in outcome;
  const reason = `Troca da venda #${venda.numero_venda}`;
  const { pagamentos, creditCentavos } = bookPayments(call, venda, settled, { reason, toCredit });
  if (toCredit) moveStoreCredit(call, venda, 'recarga', outcome.credito_gerado_centavos, creditCentavos);
  keepAmended(call, venda, amended, { itens, pagamentos });
  return { ...outcome, rateado_nas_parcelas_centavos: spread };
}

/** Fewer pieces of the same product go on costing what they did when they were sold. */
function keptCost({ produto_id, quantidade, custo_centavos }: ItemVenda, taken: ItemVenda): number | undefined {
  if (custo_centavos === undefined || taken.produto_id !== produto_id || taken.quantidade >= quantidade)
    return undefined;
  return roundCentavos((custo_centavos * taken.quantidade) / quantidade);
}

function amendable({ company }: LoggedInCall, venda: Venda) {
  const billed = venda.comanda_id ? company.list(comandas, { where: { venda_id: venda.id } }) : [];
  return {
    ...venda,
    lines: venda.itens.flatMap((item) =>
      item.combo_item ? [] : { id: item.id, centavos: item.total_centavos, trocado: isChargedInFull(item) },
    ),
    taxa_servico_percentual: serviceFeePercent(company, billed),
  };
}

function getLine({ itens }: Venda, itemId: string) {
  const item = itens.find(({ id }) => id === itemId);
  if (!item) throw new Refusal(404, 'NAO_ENCONTRADO', 'Este item não está mais na venda.');
  if (item.produto_combo_id || item.combo_item) throw invalid('Um combo só sai com a venda inteira.');
  return item;
}

/** Each open instalment takes its share of the change; one that comes to nothing is settled. */
function spreadOverDebts({ now }: LoggedInCall, pagamentos: readonly PagamentoVenda[], change: number) {
  let openLeft = sumOf(pagamentos, openCentavos);
  let changeLeft = change;
  return pagamentos.map((pagamento) => {
    const open = openCentavos(pagamento);
    if (open === 0) return pagamento;
    const share = Math.round((changeLeft * open) / openLeft);
    changeLeft -= share;
    openLeft -= open;
    const changed = { ...pagamento, valor_centavos: pagamento.valor_centavos + share };
    return open + share > 0 ? changed : withStatus(changed, 'aprovado', now, 'Pendência zerada com os itens.');
  });
}

function settle(call: LoggedInCall, venda: Venda, centavos: number, troca: TrocaBody) {
  if (centavos === 0) return { pagamentos: venda.pagamentos };
  if (centavos > 0) return charge(call, venda, centavos, troca);
  if (troca.forma_devolucao_diferenca === 'credito') return giveCredit(venda, -centavos);
  if (troca.forma_devolucao_diferenca === 'troco') return giveChange(call, venda, -centavos);
  throw invalid('Informe se a diferença vira crédito ou troco.');
}

function charge(call: LoggedInCall, venda: Venda, valor_centavos: number, troca: TrocaBody) {
  const { metodo_diferenca: metodo, prazo_pagamento_diferenca: prazo_pagamento = null } = troca;
  if (!metodo) throw invalid('Informe como cobrar a diferença.');
  if (metodo === 'prazo') customerOf(venda);
  if (!needsCustomer(metodo)) demandOpenRegister(call, 'cobrar a diferença');
  if (metodo === 'pre_pago') moveStoreCredit(call, venda, 'gastou', valor_centavos);
  const payment = paymentMaker(call)({ metodo, valor_centavos, prazo_pagamento });
  return { pagamentos: [...venda.pagamentos, payment], pagamento_gerado_id: payment.id };
}

/** The payments go on adding up to the sale's total: the latest ones give way. */
function giveCredit(venda: Venda, centavos: number) {
  customerOf(venda);
  let left = centavos;
  const lowered = venda.pagamentos.toReversed().map((pagamento) => {
    const less = Math.max(0, Math.min(left, receivedCentavos(pagamento)));
    left -= less;
    const { valor_centavos, recebido_centavos } = pagamento;
    return { ...pagamento, valor_centavos: valor_centavos - less, recebido_centavos: recebido_centavos - less };
  });
  return { pagamentos: lowered.toReversed(), credito_gerado_centavos: centavos };
}

/** More change on a payment in cash. Without one that covers it, the cash that leaves the drawer is a line of its own. */
export function giveChange(call: LoggedInCall, { pagamentos }: Pick<Venda, 'pagamentos'>, centavos: number) {
  const cash = pagamentos.find(({ metodo, valor_centavos }) => metodo === 'dinheiro' && valor_centavos >= centavos);
  const withMoreChange = (pagamento: PagamentoVenda) => ({
    ...pagamento,
    valor_centavos: pagamento.valor_centavos - centavos,
    troco_centavos: pagamento.troco_centavos + centavos,
  });
  return {
    pagamentos: cash
      ? pagamentos.with(pagamentos.indexOf(cash), withMoreChange(cash))
      : [...pagamentos, withMoreChange(paymentMaker(call)({ metodo: 'dinheiro', valor_centavos: 0 }))],
    troco_gerado_centavos: centavos,
  };
}

function moveStoreCredit(
  call: LoggedInCall,
  venda: Venda,
  tipo: 'recarga' | 'gastou',
  valor_centavos: number,
  do_caixa_centavos?: number,
): void {
  const move = { tipo, valor_centavos, do_caixa_centavos, cliente_id: customerOf(venda), venda_id: venda.id };
  const descricao = `Troca de item da venda #${venda.numero_venda}`;
  moveCredit(call.company, call.caller, { ...move, descricao, forma_pagamento: tipo === 'gastou' ? 'pre_pago' : null });
}

function customerOf({ cliente_id }: Venda): string {
  if (!cliente_id) throw invalid('Esta venda não tem cliente vinculado.');
  return cliente_id;
}

function keepAmended(
  { company, now }: LoggedInCall,
  venda: Venda,
  { difference, feeChange, desconto_geral_centavos }: ReturnType<typeof amendedSale>,
  { itens, pagamentos }: Pick<Venda, 'itens' | 'pagamentos'>,
): void {
  const total_centavos = venda.total_centavos + difference;
  const sold = { itens: venda.itens, total_centavos: venda.total_centavos };
  company.update(vendas, venda.id, {
    itens,
    vendido_antes: [
      ...(venda.vendido_antes ?? []),
      { ...sold, desconto_geral_centavos: venda.desconto_geral_centavos, ate: now },
    ],
    pagamentos,
    total_centavos,
    desconto_geral_centavos,
    ajuste_taxa_servico_centavos: (venda.ajuste_taxa_servico_centavos ?? 0) + feeChange,
    recebimento: receivableState(pagamentos),
  });
  const appointment = venda.agendamento_id ? company.find(agendamentos, venda.agendamento_id) : undefined;
  if (appointment?.venda_id === venda.id) {
    company.update(agendamentos, appointment.id, { valor: total_centavos / 100 });
  }
  reopenSince(company, venda.criado_em);
}

function invalid(mensagem: string): Refusal {
  return new Refusal(400, 'DADOS_INVALIDOS', mensagem);
}

function sumOf<Item>(items: readonly Item[], centavosOf: (item: Item) => number): number {
  return items.reduce((sum, item) => sum + centavosOf(item), 0);
}
