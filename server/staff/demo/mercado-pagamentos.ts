/*
 * Gives the demo market a commission history in two stages: sales and an advance that are settled
 * as of 50 days ago, then newer sales, a shared quote and advances that no payment here settles.
 * The order of the calls matters, because payEverything works on what is recorded when it runs.
 * Each sale also goes into one list, from which the goods are restocked at the end. The manager
 * and the saleswoman must already be stored, since they are read by id.
 */
import { todaySaoPaulo } from '../../../src/renderer/data/days.ts';
import { toCentavos } from '../../../src/renderer/data/money.ts';
import type { DemoCompany } from '../../demo/business.ts';
import { demoCall } from '../../demo/demo-call.ts';
import type { Records } from '../../frame/records.ts';
import { createQuote } from '../../quotes/quote-form.ts';
import { orcamentos } from '../../quotes/records/orcamentos.ts';
import { demoCustomer, sellByName, timeOf } from '../../sales/demo/demo-sale.ts';
import type { Venda } from '../../sales/records/vendas.ts';
import { restock } from '../../stock/demo/restock.ts';
import { colaboradores } from '../records/colaboradores.ts';
import { salariosPagos } from '../records/salarios-pagos.ts';
import { vales } from '../records/vales.ts';
import { gerente } from './colaboradores.ts';
import { atendente, vendedora } from './mercado.ts';
import { payEverything } from './pay-everything.ts';

const bigOrder = { 'Leite Integral 1 L': 90, 'Café Torrado e Moído 500 g': 25, 'Entrega no bairro': 10 };
const smallOrder = { 'Café Torrado e Moído 500 g': 6, 'Biscoito de Polvilho 200 g': 8, 'Embrulho para presente': 4 };

/** What the market's staff sold before the last three weeks, the part of it that they were paid for, and their advances. */
export function fillPagamentos({ store, companyId, company }: DemoCompany): void {
  const sold: Venda[] = [];
  const sell = (seller: string, daysAgo: number, sale: Parameters<typeof sellByName>[1]) =>
    sold.push(sellByName(demoCall(store, companyId, seller, timeOf(daysAgo, 10)), sale));
  const member = (id: string) => store.everything.get(colaboradores, id);
  const customer = 'Escola Pequeno Jardim Ltda';

  sell(gerente, 58, { basket: bigOrder, methods: ['pix'], customer });
  sell(vendedora, 57, { basket: smallOrder, methods: ['cartao_credito'] });
  advance(company, gerente, 500, 'Vale-transporte', 55);
  // Both payments stand after the sales of days 58 and 57 and before the newer ones are made. The
  // advance of day 55 is dated before day 50, so it is among those that come off the manager's
  // lines.
  payEverything(company, member(gerente), timeOf(50, 18));
  payEverything(company, member(vendedora), timeOf(50, 18));

  sell(gerente, 30, { basket: bigOrder, methods: ['pix'], customer });
  sell(gerente, 28, { basket: smallOrder, methods: ['cartao_debito'] });
  sell(vendedora, 29, { basket: bigOrder, methods: ['cartao_credito'] });
  sell(vendedora, 26, { basket: smallOrder, methods: ['pix'], customer });
  sell(atendente, 27, { basket: bigOrder, methods: ['cartao_debito'] });
  shareQuote();
  // Amounts are in centavos, so these are R$ 10.00 and R$ 20.00. They carry today's date and stay
  // active, as no payment follows.
  advance(company, gerente, 1000, 'Adiantamento', 0);
  advance(company, vendedora, 2000, null, 0);
  paySalary();

  // Lines that name no product have no stock to fill up again.
  const goods = sold.flatMap(({ itens }) => itens).filter(({ produto_id }) => produto_id);
  for (const { produto_id, quantidade } of goods) {
    // A product on several lines is restocked once for each, so the quantities add up to what was
    // sold. Day 25 comes after the newest sale, that of day 26.
    restock(demoCall(store, companyId, gerente, timeOf(25, 21)), [[String(produto_id), quantidade]]);
  }

  /** The manager worked on a quote that the saleswoman billed. */
  function shareQuote(): void {
    const call = demoCall(store, companyId, vendedora, timeOf(27, 15));
    const sale = sellByName(call, { basket: smallOrder, methods: ['pix'], customer });
    sold.push(sale);
    // Built from the lines of the sale just made, so that both hold the same items at the same
    // prices.
    const quote = createQuote(call, {
      cliente_id: demoCustomer(call, customer),
      colaborador_ids: [vendedora, gerente],
      validade: todaySaoPaulo(timeOf(12, 12)),
      itens: sale.itens.map(({ produto_id, servico_id, descricao, quantidade, valor_unitario_centavos }) => ({
        tipo: servico_id ? 'servico' : 'produto',
        produto_id,
        servico_id,
        descricao,
        quantidade,
        preco_unitario_centavos: valor_unitario_centavos,
      })),
    });
    company.update(orcamentos, quote.id, { status: 'finalizado', venda_id: sale.id });
  }

  function paySalary(): void {
    // Going back 31 days lands in an earlier month whatever today is: on 20 May it gives 19 April,
    // so the salary was due on 5 April.
    const [year, month] = todaySaoPaulo(timeOf(31, 12)).split('-');
    const vencimento = `${year}-${month}-05`;
    // The member's salary is held in reais, the payment in centavos: 3800 becomes 380,000.
    const amount = { valor_centavos: toCentavos(member(gerente).salario), observacoes: 'Pago por transferência' };
    company.insert(salariosPagos, { colaborador_id: gerente, vencimento, data_pagamento: vencimento, ...amount });
  }
}

function advance(
  company: Records,
  colaborador_id: string,
  valor_centavos: number,
  observacoes: string | null,
  daysAgo: number,
): void {
  const data_vale = todaySaoPaulo(timeOf(daysAgo, 12));
  // `as const` keeps 'ativo' a literal, which the status of an advance demands, instead of
  // widening it to string.
  const state = { status: 'ativo', pagamento_id: null, usou_dinheiro_caixa: false } as const;
  company.insert(vales, { colaborador_id, valor_centavos, data_vale, observacoes, ...state });
}
