/*
 * Simulates the market's till day by day, with an opening, five sales, some cash movements and a
 * closing. Baskets and most payment methods are drawn with `Dice`, while `debts` and
 * `cashMovements` put fixed events on certain days. Two sums run along: `cash`, in centavos and
 * new each day, decides the amount of the closing, and `sold` gathers quantities by product over
 * the whole time for a single restocking at the end.
 */
import { todaySaoPaulo } from '../../../src/renderer/data/days.ts';
import { roundCentavos, toCentavos } from '../../../src/renderer/data/money.ts';
import type { VendaPayloadItem } from '../../../src/renderer/sale/venda-payload-record.ts';
import type { DemoCompany } from '../../demo/business.ts';
import { demoCall } from '../../demo/demo-call.ts';
import { demoId } from '../../demo/demo-id.ts';
import { Dice } from '../../demo/dice.ts';
import { mercado } from '../../demo/empresas.ts';
import type { LoggedInCall } from '../../frame/resource.ts';
import { type Produto, produtos } from '../../products/records/produtos.ts';
import { caixa } from '../../staff/demo/colaboradores.ts';
import { restock } from '../../stock/demo/restock.ts';
import { payDebt } from '../debt-settling.ts';
import { sellAtCounter } from '../sale-recording.ts';
import { moveCash, timeOf } from './demo-sale.ts';

/** Three weeks at the market's till, and what some customers had written down. */
export function fillVendas({ store }: DemoCompany): void {
  const dice = new Dice(5);
  const shelves = store.company(mercado).list(produtos);
  const sold = new Map<string, number>();

  // Stops at yesterday, so today's till stays untouched.
  for (let daysAgo = 21; daysAgo > 0; daysAgo--) {
    const at = (hour: number) => demoCall(store, mercado, caixa, timeOf(daysAgo, hour));
    moveCash(at(7), 'abertura', 200);
    let cash = 0;
    for (const hour of [8.3, 10.6, 12.2, 15.4, 17.8]) {
      const basket = Array.from({ length: dice.between(1, 4) }, () => shelves[dice.between(0, shelves.length - 1)]);
      // The same product can be drawn twice and then fills two lines. An index without a product
      // is dropped.
      const itens = basket.flatMap((produto) => (produto ? [wanted(produto, dice)] : []));
      // A debt replaces the 15:24 sale of its day. The 15.4 here has to stay one of the hours in
      // the loop, or no debt would be recorded.
      const debt = debts.find((one) => one.daysAgo === daysAgo && hour === 15.4);
      const metodo = debt ? 'prazo' : dice.pick(['pix', 'dinheiro', 'cartao_debito', 'cartao_credito']);
      const total = sell(at(hour), itens, metodo, debt?.cliente);
      // Other methods never reach the drawer, so only 'dinheiro' counts for the closing.
      if (metodo === 'dinheiro') cash += total;
      for (const { produto_id, quantidade } of itens) {
        // Adds to what is there, since a product comes back in other lines, sales and days.
        sold.set(String(produto_id), (sold.get(String(produto_id)) ?? 0) + quantidade);
      }
    }
    // Recorded after the day's sales although their hours lie between them; the sum in `cash` is
    // the same in either order.
    for (const { hour, tipo, valor, note } of cashMovements.filter(({ days }) => days.includes(daysAgo))) {
      moveCash(at(hour), tipo, valor, note);
      // The movements are in reais and `cash` is in centavos: an 'entrada' of 50 adds 5000, a
      // 'saida' of 18.5 takes off 1850.
      cash += toCentavos(tipo === 'entrada' ? valor : -valor);
    }
    // The 200 is the opening amount and has to change with it. With 4550 centavos of cash sales
    // and an 'entrada' of 50 reais, `cash` is 9550 and the till closes with 295.5.
    moveCash(at(20), 'fechamento', 200 + cash / 100);
  }
  // The shelves are full again.
  restock(demoCall(store, mercado, caixa, timeOf(1, 21)), sold);
}

const cashMovements = [
  { days: [1, 5, 8, 15], hour: 9.2, tipo: 'entrada' as const, valor: 50, note: 'Moedas para troco' },
  { days: [1, 3, 10], hour: 11.5, tipo: 'saida' as const, valor: 18.5, note: 'Material de limpeza' },
  { days: [1, 7, 14], hour: 16.5, tipo: 'saida' as const, valor: 100, note: 'Sangria para o cofre' },
];

/** One is overdue, one was paid in part, one has time. */
const debts = [
  { daysAgo: 20, cliente: 'Flávia Ramos' },
  { daysAgo: 12, cliente: 'Escola Pequeno Jardim Ltda' },
  { daysAgo: 4, cliente: 'Amanda Torres' },
];

/**
 * Answers with the total in centavos, which the caller adds to the drawer if it was paid in cash.
 */
function sell(call: LoggedInCall, items: VendaPayloadItem[], metodo: string, customer?: string): number {
  const valor_centavos = items.reduce((sum, { total_centavos }) => sum + total_centavos, 0);
  const cliente_id = customer ? demoId('cliente', `${mercado} ${customer}`) : null;
  const venda = sellAtCounter(call, {
    total: valor_centavos / 100,
    usuario_id: call.caller.ownerId,
    empresa_id: mercado,
    cliente_id,
    items,
    pagamentos: [{ metodo, valor_centavos, troco_centavos: 0 }],
    criado_em_offline: call.now,
  });
  // The name picks out the debt that is paid in part: a third, so 3333 of 10000 centavos, goes to
  // `payDebt` with a due day 20 days from today.
  if (customer?.startsWith('Escola')) {
    const prazo_pagamento = todaySaoPaulo(timeOf(-20, 12));
    payDebt(call, venda, { valor_centavos: Math.round(valor_centavos / 3), metodo: 'pix', prazo_pagamento });
  }
  return valor_centavos;
}

function wanted(produto: Produto, dice: Dice): VendaPayloadItem {
  // By weight, the quantity lies between 0.25 and 1.8; anything else is sold in one to three whole
  // pieces.
  const quantidade = produto.tipo_venda === 'peso' ? dice.between(250, 1800) / 1000 : dice.between(1, 3);
  const valor_unitario_centavos = toCentavos(produto.preco);
  // Rounded once for the line: 1990 centavos times 0.335 is 666.65, which becomes 667.
  const total_centavos = roundCentavos(valor_unitario_centavos * quantidade);
  return {
    produto_id: produto.id,
    tipo: 'produto',
    descricao: produto.nome,
    quantidade,
    valor_unitario: produto.preco,
    total: total_centavos / 100,
    valor_unitario_centavos,
    total_centavos,
    observacao: null,
    componentes: null,
  };
}
