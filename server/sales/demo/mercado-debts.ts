/*
 * Records two sales on credit, pays one of them in full and hands the articles of both to
 * `restock`. Each step has a call of its own, dated 18, 9, 3 and 1 days ago, so the code follows
 * the order of the story.
 */
import { todaySaoPaulo } from '../../../src/renderer/data/days.ts';
import type { DemoCompany } from '../../demo/business.ts';
import { demoCall } from '../../demo/demo-call.ts';
import { demoOwner } from '../../shell/demo/usuarios.ts';
import { restock } from '../../stock/demo/restock.ts';
import { quantityByProduct } from '../../stock/stock-check.ts';
import { payDebt } from '../debt-settling.ts';
import { sellByName, timeOf } from './demo-sale.ts';

/** A sale in three installments, the first one overdue, and a debt that has been paid. Neither touches the drawer. */
export function fillDividas({ store, companyId }: DemoCompany): void {
  const at = (daysAgo: number, hour: number) => demoCall(store, companyId, demoOwner, timeOf(daysAgo, hour));

  // The due days lie 10 days back and 20 and 50 days ahead, because `timeOf` takes negative days
  // as the future. There is one for each method, matched by position.
  const inInstallments = sellByName(at(18, 16.5), {
    customer: 'Eduardo Pires',
    basket: { 'Arroz Branco 5 kg': 6, 'Feijão Carioca 1 kg': 6 },
    methods: ['prazo', 'prazo', 'prazo'],
    dueDays: [10, -20, -50].map((daysAgo) => todaySaoPaulo(timeOf(daysAgo, 12))),
  });
  const paid = sellByName(at(9, 11.3), {
    customer: 'Íris Camargo',
    basket: { 'Arroz Branco 5 kg': 2 },
    methods: ['prazo'],
  });
  // Takes the total from the recorded sale, so the payment covers the debt whatever the rice
  // costs.
  payDebt(at(3, 14.2), paid, { valor_centavos: paid.total_centavos, metodo: 'pix' });

  restock(at(1, 21), quantityByProduct([...inInstallments.itens, ...paid.itens]));
}
