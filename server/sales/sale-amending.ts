import { randomUUID } from 'node:crypto';
import { receivedCentavos } from '../../src/renderer/data/debt-receipt.ts';
import { roundCentavos } from '../../src/renderer/data/money.ts';
import { moveCredit } from '../customers/customer-credit.ts';
import { Refusal } from '../frame/refusal.ts';
import type { LoggedInCall } from '../frame/resource.ts';
import { produtos } from '../products/records/produtos.ts';
import { reopenSince } from '../staff/commission-payments.ts';
import { returnGoods, takeSoldGoods } from '../stock/sold-goods.ts';
import { demandStock } from '../stock/stock-check.ts';
import { withCosts } from './line-costs.ts';
import { newItemVenda, openCentavos, type PagamentoVenda, statusOf, type Venda, vendas } from './records/vendas.ts';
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

  const less = Math.min(
    venda.total_centavos,
    sumOf(cancelled, ({ total_centavos }) => total_centavos),
  );
  returnGoods(call, `Cancelamento de item da venda #${venda.numero_venda}`, cancelled);
  keepAmended(call, venda, { itens, difference: -less, pagamentos: spreadOverDebts(call, venda.pagamentos, -less) });
}

/** The difference goes to the open instalments first. What they can't take is charged, or given back. */
export function exchangeItem(call: LoggedInCall, venda: Venda, itemId: string, troca: TrocaBody) {
  const { company } = call;
  const { quantidade, valor_unitario_centavos } = troca;
  if (!(quantidade > 0 && valor_unitario_centavos >= 0)) throw invalid('Informe a quantidade e o valor do produto.');
  const returned = getLine(venda, itemId);
  const { id: produto_id, nome: descricao } = company.get(produtos, troca.produto_id_novo);
  const total_centavos = roundCentavos(valor_unitario_centavos * quantidade);
  const line = { id: randomUUID(), produto_id, descricao, quantidade, valor_unitario_centavos, total_centavos };
  const [taken = newItemVenda(line)] = withCosts(company, [newItemVenda(line)]);
  const itens = venda.itens.map((item) => (item === returned ? taken : item));

  returnGoods(call, `Troca de item da venda #${venda.numero_venda}`, [returned]);
  demandStock(call, [line]);
  takeSoldGoods(call, venda.numero_venda, [taken]);

  // After a discount a sale may hold less than its line.
  const difference = Math.max(-venda.total_centavos, total_centavos - returned.total_centavos);
  const open = sumOf(venda.pagamentos, openCentavos);
  const spread = open > 0 ? Math.max(-open, difference) : 0;
  const owing = { ...venda, pagamentos: spreadOverDebts(call, venda.pagamentos, spread) };
  const { pagamentos, ...outcome } = settle(call, owing, difference - spread, troca);
  keepAmended(call, venda, { itens, difference, pagamentos });
  return { ...outcome, rateado_nas_parcelas_centavos: spread };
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
  if (troca.forma_devolucao_diferenca === 'credito') return giveCredit(call, venda, -centavos);
  if (troca.forma_devolucao_diferenca === 'troco') return giveChange(call, venda, -centavos);
  throw invalid('Informe se a diferença vira crédito ou troco.');
}

function charge(call: LoggedInCall, venda: Venda, valor_centavos: number, troca: TrocaBody) {
  const { metodo_diferenca: metodo, prazo_pagamento_diferenca: prazo_pagamento = null } = troca;
  if (!metodo) throw invalid('Informe como cobrar a diferença.');
  if (metodo === 'prazo') customerOf(venda);
  if (metodo === 'pre_pago') moveStoreCredit(call, venda, 'gastou', valor_centavos);
  const payment = paymentMaker(call)({ metodo, valor_centavos, prazo_pagamento });
  return { pagamentos: [...venda.pagamentos, payment], pagamento_gerado_id: payment.id };
}

/** The payments go on adding up to the sale's total: the latest ones give way. */
function giveCredit(call: LoggedInCall, venda: Venda, centavos: number) {
  moveStoreCredit(call, venda, 'recarga', centavos);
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
function giveChange(call: LoggedInCall, { pagamentos }: Venda, centavos: number) {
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

function moveStoreCredit(call: LoggedInCall, venda: Venda, tipo: 'recarga' | 'gastou', valor_centavos: number): void {
  const move = { tipo, valor_centavos, cliente_id: customerOf(venda), venda_id: venda.id };
  const descricao = `Troca de item da venda #${venda.numero_venda}`;
  moveCredit(call.company, call.caller, { ...move, descricao, forma_pagamento: tipo === 'gastou' ? 'pre_pago' : null });
}

function customerOf({ cliente_id }: Venda): string {
  if (!cliente_id) throw invalid('Esta venda não tem cliente vinculado.');
  return cliente_id;
}

function keepAmended(
  { company }: LoggedInCall,
  venda: Venda,
  { itens, pagamentos, difference }: Pick<Venda, 'itens' | 'pagamentos'> & { difference: number },
): void {
  const total_centavos = venda.total_centavos + difference;
  company.update(vendas, venda.id, { itens, pagamentos, total_centavos, recebimento: receivableState(pagamentos) });
  reopenSince(company, venda.criado_em);
}

function invalid(mensagem: string): Refusal {
  return new Refusal(400, 'DADOS_INVALIDOS', mensagem);
}

function sumOf<Item>(items: readonly Item[], centavosOf: (item: Item) => number): number {
  return items.reduce((sum, item) => sum + centavosOf(item), 0);
}
