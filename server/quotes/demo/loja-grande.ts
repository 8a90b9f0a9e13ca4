/*
 * Fills a large demonstration shop with 5000 quotes and 200 jobs, to show lists and the board with
 * plenty in them. Both functions draw from the customers already in the records, and the quotes
 * also from the products, so those must be filled in first.
 */
import { addDays, todaySaoPaulo } from '../../../src/renderer/data/days.ts';
import { toCentavos } from '../../../src/renderer/data/money.ts';
import { clientes } from '../../customers/records/clientes.ts';
import type { DemoCompany } from '../../demo/business.ts';
import { demoCall } from '../../demo/demo-call.ts';
import { Dice } from '../../demo/dice.ts';
import { produtos } from '../../products/records/produtos.ts';
import { demoOwner } from '../../shell/demo/usuarios.ts';
import { createPedido } from '../pedido-form.ts';
import { pedidoStatuses } from '../pedido-status.ts';
import { createQuote } from '../quote-form.ts';
import { orcamentos } from '../records/orcamentos.ts';

/** Two years of quotes, a third of which still wait for an answer. */
export function fillOrcamentos({ store, companyId, company }: DemoCompany): void {
  const dice = new Dice(13);
  // The cast only tells the compiler that the list isn't empty; nothing checks it here.
  const customers = company.list(clientes).map(({ id }) => id) as [string, ...string[]];
  const goods = company.list(produtos);
  for (let left = QUOTES; left > 0; left--) {
    // left counts down, so quotes are written oldest first, from two years ago to about three and
    // a half hours ago, with the same gap between neighbours.
    const time = new Date(Date.now() - (left / QUOTES) * 2 * YEAR);
    // Stops five short of the end, so a slice of up to five goods is never cut off. Neighbouring
    // goods are taken, which keeps a product from appearing twice in one quote.
    const first = dice.between(0, goods.length - 5);
    const { id } = createQuote(demoCall(store, companyId, demoOwner, time), {
      cliente_id: dice.pick(customers),
      validade: addDays(todaySaoPaulo(time), 15),
      itens: goods.slice(first, first + dice.between(1, 5)).map((produto) => ({
        produto_id: produto.id,
        descricao: produto.nome,
        quantidade: dice.between(1, 40),
        preco_unitario_centavos: toCentavos(produto.preco),
      })),
    });
    company.update(orcamentos, id, {
      status: dice.pick(['emitido', 'entregue', 'finalizado', 'rejeitado', 'expirado']),
    });
  }
}

/** As many jobs as the board shows at once, in all of its columns. */
export function fillPedidos({ company }: DemoCompany): void {
  const dice = new Dice(14);
  const columns = pedidoStatuses(company).filter(({ codigo }) => codigo !== 'cancelado');
  const customers = company.list(clientes).map(({ id }) => id) as [string, ...string[]];
  for (let place = 0; place < JOBS; place++) {
    const descricao = `Encomenda ${place + 1}: cestas para a festa da firma`;
    // Deals the jobs out in turn: with six columns, places 0 and 6 both land in the first.
    const status_id = columns[place % columns.length]?.id;
    createPedido(company, { cliente_id: dice.pick(customers), descricao, status_id, origem: 'Whatsapp' });
  }
}

const QUOTES = 5000;
const JOBS = 200;
const YEAR = 365 * 24 * 60 * 60 * 1000;
