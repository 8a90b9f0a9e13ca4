/*
 * Plays through what can happen to a sale after it was recorded. Each later step needs the `Venda`
 * that `sellByName` returned, so a sale has to come before its undoing, both in the code and on
 * the clock.
 */
import type { DemoCompany } from '../../demo/business.ts';
import { demoCall } from '../../demo/demo-call.ts';
import { demoOwner } from '../../shell/demo/usuarios.ts';
import { restock } from '../../stock/demo/restock.ts';
import { quantityByProduct } from '../../stock/stock-check.ts';
import { cancelSale, refundSale } from '../sale-undoing.ts';
import { demoCustomer, sellByName, timeOf } from './demo-sale.ts';

/** The end of yesterday's shift at the market: a sale cancelled, one refunded and one paid in two ways. None touches the drawer. */
export function fillVendasDesfeitas({ store, companyId }: DemoCompany): void {
  const at = (hour: number) => demoCall(store, companyId, demoOwner, timeOf(1, hour));

  // The hours are decimal: 18.2 is 18:12 and 18.25 is 18:15, so the cancellation follows three
  // minutes later.
  const mistaken = sellByName(at(18.2), { basket: { 'Arroz Branco 5 kg': 10 }, methods: ['cartao_debito'] });
  cancelSale(at(18.25), mistaken, 'Quantidade lançada por engano');

  const customer = 'João Batista Vidal';
  const returned = sellByName(at(18.7), { basket: { 'Suco de Uva Integral 1 L': 2 }, methods: ['pix'], customer });
  // `demoCustomer` derives the same id that `sellByName` used, as long as both get the same name.
  refundSale(at(19.1), returned, demoCustomer(at(19.1), customer));

  const basket = { 'Arroz Branco 5 kg': 1, 'Chá Mate 1,5 L': 2 };
  const { itens } = sellByName(at(19.4), { basket, methods: ['pix', 'cartao_credito'] });
  // Only the sale that stands is restocked; the two undone ones are left out.
  restock(at(21), quantityByProduct(itens));
}
