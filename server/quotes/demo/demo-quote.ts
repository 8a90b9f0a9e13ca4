/*
 * Lets demonstrations write quotes by the names of customers and goods, and sell what a quote or
 * service order lists. quoteByName turns the names into ids and prices and saves the quote;
 * billLines takes the result, or an order made from it, and records a paid counter sale.
 */
import { addDays, todaySaoPaulo } from '../../../src/renderer/data/days.ts';
import { toCentavos } from '../../../src/renderer/data/money.ts';
import type { OrcamentoStatus } from '../../../src/renderer/quotes/orcamento-record.ts';
import { lineTotalCentavos } from '../../../src/renderer/quotes/pricing/saved-totals-rules.ts';
import type { LoggedInCall } from '../../frame/resource.ts';
import { produtos } from '../../products/records/produtos.ts';
import { servicos } from '../../products/records/servicos.ts';
import { demoCustomer } from '../../sales/demo/demo-sale.ts';
import { sellAtCounter } from '../../sales/sale-recording.ts';
import { createQuote, type QuoteForm } from '../quote-form.ts';
import { type Orcamento, orcamentos } from '../records/orcamentos.ts';

export interface DemoQuote extends Omit<QuoteForm, 'itens' | 'status'> {
  customer: string;
  /** Quantities by the names of products and services. */
  basket: Record<string, number>;
  /**
   * Written onto the quote after it is created; if left out, the quote keeps the status
   * createQuote gave it.
   */
  status?: OrcamentoStatus;
}

/** Valid for fifteen days, like most quotes. */
export function quoteByName(call: LoggedInCall, { customer, basket, status, ...form }: DemoQuote): Orcamento {
  const { company, now } = call;
  // Each name is looked up among products and services alike. One that is found in neither stops
  // the filling with an error, so a misspelt basket can't pass unnoticed.
  const itens = Object.entries(basket).map(([nome, quantidade]) => {
    const produto = company.first(produtos, { where: { nome } });
    const servico = company.first(servicos, { where: { nome } });
    const offered = produto ?? servico;
    if (!offered) throw new Error(`The demonstration doesn't sell ${nome}`);
    return {
      produto_id: produto?.id ?? null,
      servico_id: servico?.id ?? null,
      codigo_tributacao_nacional: servico?.codigo_tributacao_nacional ?? null,
      descricao: nome,
      quantidade,
      preco_unitario_centavos: toCentavos(offered.preco),
    };
  });
  // Counted from the call's time, not from today: a quote written 40 days ago ran out 25 days ago.
  const validade = addDays(todaySaoPaulo(new Date(now)), 15);
  // form comes after the customer and the validity, so an entry may bring its own; the lines come
  // last and can't be replaced.
  const quote = createQuote(call, { cliente_id: demoCustomer(call, customer), validade, ...form, itens });
  return status ? company.update(orcamentos, quote.id, { status }) : quote;
}

/** Sells at the counter what a quote or a service order names, and answers the sale's id. */
export function billLines(
  call: LoggedInCall,
  { cliente_id, itens, valor_total_centavos, desconto_geral_centavos }: Billed,
  metodo: string,
  orcamento_id: string | null = null,
): string {
  // The sale takes its amounts twice, in reais and in centavos: 1250 centavos also go in as 12.5.
  const items = itens.map((item) => ({
    tipo: item.tipo,
    produto_id: item.produto_id ?? null,
    servico_id: item.servico_id ?? null,
    descricao: item.descricao,
    quantidade: item.quantidade,
    valor_unitario: item.preco_unitario_centavos / 100,
    total: lineTotalCentavos(item) / 100,
    valor_unitario_centavos: item.preco_unitario_centavos,
    total_centavos: lineTotalCentavos(item),
    observacao: null,
    componentes: null,
  }));
  // One payment covers the whole total, so there is no change to give.
  return sellAtCounter(call, {
    total: valor_total_centavos / 100,
    usuario_id: call.caller.ownerId,
    empresa_id: call.company.companyId,
    cliente_id,
    orcamento_id,
    desconto_geral_centavos,
    items,
    pagamentos: [{ metodo, valor_centavos: valor_total_centavos, troco_centavos: 0 }],
  }).id;
}

/**
 * The part that quotes and service orders have in common. The ids may be missing on a line;
 * billLines then writes null.
 */
type Billed = Pick<Orcamento, 'cliente_id' | 'valor_total_centavos' | 'desconto_geral_centavos'> & {
  itens: readonly (Pick<
    Orcamento['itens'][number],
    'tipo' | 'descricao' | 'quantidade' | 'preco_unitario_centavos' | 'desconto_centavos'
  > & { produto_id?: string | null; servico_id?: string | null })[];
};
