/*
 * Gives the demo market its regular customers and a few weeks of credit history. It adds the
 * people first, then sells to some of them on account and to one from store credit, and finally
 * restocks what those sales took. The steps go through the ordinary sale, payment and credit
 * functions, with calls dated in the past, so their order in time has to make sense.
 */
import { todaySaoPaulo } from '../../../src/renderer/data/days.ts';
import type { DemoCompany } from '../../demo/business.ts';
import { demoCall } from '../../demo/demo-call.ts';
import type { LoggedInCall } from '../../frame/resource.ts';
import { payDebt } from '../../sales/debt-settling.ts';
import { demoCustomer, sellByName, timeOf } from '../../sales/demo/demo-sale.ts';
import { type Venda, vendas } from '../../sales/records/vendas.ts';
import { demoOwner } from '../../shell/demo/usuarios.ts';
import { restock } from '../../stock/demo/restock.ts';
import { quantityByProduct } from '../../stock/stock-check.ts';
import { moveCredit } from '../customer-credit.ts';
import { clientes } from '../records/clientes.ts';
import { addCustomers } from './clientes.ts';

/**
 * Makes a call by the demo owner as of some days ago, at an hour that may be a fraction.
 */
type At = (daysAgo: number, hour: number) => LoggedInCall;

/** The market's book: more than a page of customers, some with an account. None of it touches the drawer or the stock. */
export function fillFreguesia({ store, company, companyId }: DemoCompany): void {
  const at: At = (daysAgo, hour) => demoCall(store, companyId, demoOwner, timeOf(daysAgo, hour));
  addCustomers(company, names.map(regular), 'Rua dos Jequitibás');
  const sales = [...accounts.map((account) => buyOnCredit(at, account)), useStoreCredit(at, 'Olga Brandão')];

  // Dated after all the sales above, and for exactly the quantities they sold, so the stock ends
  // where it began.
  restock(at(1, 21), quantityByProduct(sales.flatMap(({ itens }) => itens)));
}

/**
 * Each piece but the last ends in a comma and a space; without them two names would join into one
 * at the seam.
 */
const names = (
  'Kátia Nogueira, Lauro Mendonça, Lúcia Prado, Marcos Vilela, Neide Assunção, Olga Brandão, Orlando Tavares, ' +
  'Patrícia Lemos, Pedro Quintana, Raquel Bueno, Renan Furtado, Roberta Galvão, Samuel Peçanha, Sílvia Monteiro, ' +
  'Sônia Valente, Tadeu Barreto, Teresa Couto, Ulisses Pacheco, Valéria Simões, Vera Albuquerque, Vítor Rezende, ' +
  'Wagner Dutra, Wilma Azevedo, Yara Bittencourt, Zeca Moura, Zilda Freire'
).split(', ');

/** Born in one month after the other, so that every month has its birthdays. */
function regular(nome: string, place: number) {
  // Place 0 is born on 1 January 1958 and place 25 on 26 February 1983. The day is the place plus
  // one, so the scheme has room for 31 names.
  const twoDigits = (number: number) => String(number).padStart(2, '0');
  return {
    nome,
    telefone: `+55199900102${twoDigits(place)}`,
    data_nascimento: `${1958 + place}-${twoDigits((place % 12) + 1)}-${twoDigits(place + 1)}`,
  };
}

/** Far from the limit, past half of it, close to it, and beyond. Payments are in centavos. */
const accounts = [
  { customer: 'Kátia Nogueira', rice: 5, limit: 400, payments: [3000, 2500, 4000] },
  { customer: 'Lauro Mendonça', rice: 4, limit: 200, payments: [] },
  { customer: 'Lúcia Prado', rice: 4, limit: 150, payments: [] },
  { customer: 'Marcos Vilela', rice: 4, limit: 100, payments: [] },
];

/**
 * Sells on account and then pays in part. The sale is returned as it was made, which is enough for
 * the caller, who needs only its items.
 */
function buyOnCredit(at: At, { customer, rice, limit, payments }: (typeof accounts)[number]): Venda {
  // The limit also spreads the sales over the day: 400 gives hour 15, 150 gives 12.5.
  const call = at(16, 11 + limit / 100);
  const prazo_pagamento = todaySaoPaulo(timeOf(-14, 12));
  const basket = { 'Arroz Branco 5 kg': rice, 'Feijão Carioca 1 kg': 2 };
  const sale = sellByName(call, { customer, basket, methods: ['prazo'], dueDays: [prazo_pagamento] });
  // Set after the sale, which a limit below it would have refused.
  call.company.update(clientes, demoCustomer(call, customer), { limite_devedor: limit });
  // Payments fall 13, 9 and 5 days ago, all after the sale of 16 days ago. The sale is read again
  // each time, so that a payment builds on what the one before it left.
  payments.forEach((valor_centavos, place) => {
    const payday = at(13 - place * 4, 9.5);
    payDebt(payday, payday.company.get(vendas, sale.id), { valor_centavos, metodo: 'pix', prazo_pagamento });
  });
  return sale;
}

/**
 * The order matters: credit is loaded 15 days ago, spent 11 days ago and paid out 6 days ago.
 * `moveCredit` refuses a payout beyond the balance, so the basket has to leave at least 3000 of
 * the 15000 centavos.
 */
function useStoreCredit(at: At, customer: string): Venda {
  // Goes straight to `moveCredit`, without the checks of the open register that the credit route
  // makes.
  function move(call: LoggedInCall, tipo: 'recarga' | 'retirada', valor_centavos: number, descricao: string) {
    const movement = { tipo, valor_centavos, descricao, forma_pagamento: 'pix', venda_id: null };
    moveCredit(call.company, call.caller, { ...movement, cliente_id: demoCustomer(call, customer) });
  }
  move(at(15, 10), 'recarga', 15_000, 'Compras do mês');
  const sale = sellByName(at(11, 16), { customer, basket: { 'Arroz Branco 5 kg': 2 }, methods: ['pre_pago'] });
  move(at(6, 14), 'retirada', 3000, 'A pedido da cliente');
  return sale;
}
