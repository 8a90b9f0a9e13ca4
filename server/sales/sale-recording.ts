import { randomUUID } from 'node:crypto';
import { toCentavos } from '../../src/renderer/data/money.ts';
import { isPixOnline } from '../../src/renderer/data/payment-codes.ts';
import type { PagamentoVenda as GivenPayment, VendaPayloadItem } from '../../src/renderer/sale/venda-payload-record.ts';
import { moveCredit } from '../customers/customer-credit.ts';
import { clientes } from '../customers/records/clientes.ts';
import type { Records } from '../frame/records.ts';
import { Refusal } from '../frame/refusal.ts';
import type { LoggedInCall } from '../frame/resource.ts';
import { combos } from '../products/records/combos.ts';
import { demandOpenQuote, findQuote, getQuote } from '../quotes/quote-status.ts';
import { orcamentos } from '../quotes/records/orcamentos.ts';
import { ordensServico } from '../quotes/records/ordens-servico.ts';
import {
  changeServiceOrder,
  demandUnbilledOrder,
  findServiceOrder,
  getServiceOrder,
} from '../quotes/service-order-form.ts';
import { carryCommissions } from '../staff/billed-again.ts';
import { reopenSince } from '../staff/open-accounts.ts';
import { takeSoldGoods } from '../stock/sold-goods.ts';
import { demandStock } from '../stock/stock-check.ts';
import { withCosts } from './line-costs.ts';
import { type ItemVenda, newItemVenda, newVenda, type PagamentoVenda, type Venda, vendas } from './records/vendas.ts';
import { paymentMaker, receivableState } from './sale-payments.ts';
import type { VendaBody } from './venda-bodies.ts';

/** What was sold where and to whom, and how it is paid. */
type SaleToRecord = Pick<Venda, 'total_centavos' | 'itens'> &
  Partial<Omit<Venda, 'pagamentos'>> & {
    /** A comanda's guests can each pay with their own credit. */
    pagamentos: readonly (GivenPayment & { cliente_id?: string })[];
    /** What was paid before there was a sale. */
    paidBefore?: readonly PagamentoVenda[];
    /** A delivery order paid with store credit spent it when it was placed. */
    creditIsSpent?: boolean;
    /** The goods have left the shop already, and the credit is spent. */
    madeOffline: boolean;
  };

export function sellAtCounter(call: LoggedInCall, form: VendaBody): Venda {
  if (!form.items?.length) throw new Refusal(400, 'DADOS_INVALIDOS', 'Informe ao menos um item.');
  if (!form.pagamentos?.length) throw new Refusal(400, 'DADOS_INVALIDOS', 'Informe ao menos um pagamento.');
  const itens = form.items.map(soldItem).flatMap((item) => [item, ...comboContents(call.company, item)]);
  const madeOffline = Boolean(form.criado_em_offline);
  // A PIX Online is in before the sale: its money is recorded whatever has changed while the customer paid.
  const exists = madeOffline || form.pagamentos.some(({ metodo }) => isPixOnline(metodo));
  if (!exists) demandStock(call, itens);
  const { quote, order } = billedRecords(call.company, form, exists);

  const venda = recordSale(call, {
    offline_id: form.offline_id ?? null,
    responsavel_venda_id: form.responsavel_venda_id || call.caller.author.id,
    cliente_id: form.cliente_id || null,
    cpf_consumidor: form.cpf_consumidor ?? null,
    nome_consumidor: form.nome_consumidor ?? null,
    endereco_consumidor: form.endereco_consumidor ?? null,
    modalidade_venda: form.modalidade_venda ?? 'varejo',
    venda_ficha: form.venda_ficha ?? false,
    total_centavos: toCentavos(form.total),
    desconto_geral_centavos: form.desconto_geral_centavos ?? 0,
    orcamento_id: quote?.id ?? order?.orcamento_id ?? null,
    ordem_servico_id: order?.id ?? null,
    itens,
    pagamentos: form.pagamentos,
    madeOffline,
  });
  if (quote) {
    call.company.update(orcamentos, quote.id, { status: 'finalizado', venda_id: venda.id });
  }
  if (order) changeServiceOrder(call.company, order.id, { venda_id: venda.id });
  return venda;
}

/** What the sale bills. One that exists already is recorded whatever has become of that, and stands on its own if need be. */
function billedRecords(company: Records, form: VendaBody, exists: boolean) {
  const [readQuote, readOrder] = exists ? [findQuote, findServiceOrder] : [getQuote, getServiceOrder];
  const quote = form.orcamento_id ? readQuote(company, form.orcamento_id) : undefined;
  // A quote may have become a service order meanwhile, which is billed with it.
  const [made] = quote ? company.list(ordensServico, { where: { orcamento_id: quote.id } }) : [];
  const order = form.ordem_servico_id ? readOrder(company, form.ordem_servico_id) : made;
  if (!exists) {
    if (quote) demandOpenQuote(quote, 'faturar');
    if (order) demandUnbilledOrder(order);
  }
  return { quote: quote?.venda_id ? undefined : quote, order: order?.venda_id ? undefined : order };
}

/** Every sale comes here: it is numbered and kept, takes its goods from the stock and spends the customer's credit. */
export function recordSale(
  call: LoggedInCall,
  { pagamentos: given, paidBefore = [], madeOffline, creditIsSpent, ...sale }: SaleToRecord,
): Venda {
  const { caller, company } = call;
  const cliente = sale.cliente_id ? company.find(clientes, sale.cliente_id) : undefined;
  if (sale.cliente_id && !cliente && !madeOffline) throw new Refusal(404, 'NAO_ENCONTRADO', 'Cliente não encontrado.');
  const newPayment = paymentMaker(call, cliente);
  const pagamentos = [...paidBefore, ...given.map(newPayment)];
  // Its payments tell whether a sale was cancelled: one of R$ 0,00 has one, too.
  if (pagamentos.length === 0) pagamentos.push(newPayment({ metodo: 'dinheiro', valor_centavos: 0 }));
  const venda = company.insert(
    vendas,
    newVenda({
      numero_venda: company.nextNumber(vendas, 'numero_venda'),
      usuario_id: caller.ownerId,
      responsavel_venda_id: caller.author.id,
      ...sale,
      itens: withCosts(company, sale.itens),
      pagamentos,
      recebimento: receivableState(pagamentos),
    }),
  );
  if (madeOffline) reopenSince(company, venda.criado_em);
  // Somebody deleted the customer without knowing of this debt: whoever owes is in the list.
  if (cliente?.excluido && venda.recebimento === 'pendente') {
    company.update(clientes, cliente.id, { excluido: false });
  }
  carryCommissions(company, venda);

  takeSoldGoods(call, venda.numero_venda, venda.itens);
  const spending: { metodo: string; valor_centavos: number; cliente_id?: string }[] = [...paidBefore, ...given];
  for (const { metodo, valor_centavos, cliente_id } of spending) {
    if (metodo !== 'pre_pago' || creditIsSpent) continue;
    const payer = cliente_id ? company.find(clientes, cliente_id) : cliente;
    if (!payer) throw new Refusal(400, 'DADOS_INVALIDOS', 'Selecione o cliente que paga com crédito.');
    const spent = { cliente_id: payer.id, tipo: 'gastou', valor_centavos, venda_id: venda.id } as const;
    const descricao = `Venda #${venda.numero_venda}`;
    moveCredit(company, caller, { ...spent, forma_pagamento: metodo, descricao }, { madeOffline });
  }
  return venda;
}

function soldItem(item: VendaPayloadItem): ItemVenda {
  return newItemVenda({
    id: randomUUID(),
    tipo: item.tipo,
    produto_id: item.produto_id,
    servico_id: item.servico_id ?? null,
    produto_combo_id: item.produto_combo_id ?? null,
    descricao: item.descricao,
    quantidade: item.quantidade,
    valor_unitario_centavos: item.valor_unitario_centavos,
    total_centavos: item.total_centavos,
    observacao: item.observacao ?? null,
    codigo_tributacao_nacional: item.codigo_tributacao_nacional ?? null,
    componentes: item.componentes ?? null,
  });
}

function comboContents(company: Records, { produto_combo_id, quantidade }: ItemVenda): ItemVenda[] {
  const combo = produto_combo_id && company.find(combos, produto_combo_id);
  if (!combo) return [];
  return combo.itens.map((part) =>
    newItemVenda({
      id: randomUUID(),
      produto_id: part.produto_id,
      combo_item: true,
      descricao: combo.nome,
      quantidade: part.quantidade * quantidade,
      valor_unitario_centavos: 0,
      total_centavos: 0,
    }),
  );
}
