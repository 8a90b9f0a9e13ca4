/*
 * Gives a demo shop 65 days of past sales, one a day, then restocks what they took, and adds a
 * later clearance sale with its own restocking. The loop picks basket, payment method and seller
 * by the day's number modulo the length of each list, so nothing is random. With 7, 5 and 4
 * entries, the same three positions meet again only after 140 days, longer than the loop runs.
 */
import type { DemoCompany } from '../../demo/business.ts';
import { demoCall } from '../../demo/demo-call.ts';
import { sellByName, timeOf } from '../../sales/demo/demo-sale.ts';
import type { ItemVenda } from '../../sales/records/vendas.ts';
import { demoOwner } from '../../shell/demo/usuarios.ts';
import { caixa, gerente } from '../../staff/demo/colaboradores.ts';
import { vendedora } from '../../staff/demo/mercado.ts';
import { payEverything } from '../../staff/demo/pay-everything.ts';
import { colaboradores } from '../../staff/records/colaboradores.ts';
import { restock } from '../../stock/demo/restock.ts';
import { quantityByProduct } from '../../stock/stock-check.ts';

/** Two months of sales before those of the staff's commissions, and yoghurt that had to go below its cost. */
export function fillHistorico({ store, companyId, company }: DemoCompany): void {
  const at = (seller: string, daysAgo: number, hour: number) =>
    demoCall(store, companyId, seller, timeOf(daysAgo, hour));

  const sold: ItemVenda[] = [];
  // Runs from 125 down to 61, oldest first. Day 125 takes basket 6 (125 % 7), method 0 (125 % 5)
  // and seller 1 (125 % 4), at 9 + 125 % 9 = 17 o'clock.
  for (let daysAgo = 125; daysAgo > 60; daysAgo--) {
    const basket = baskets[daysAgo % baskets.length] ?? {};
    const method = methods[daysAgo % methods.length] ?? 'pix';
    const seller = sellers[daysAgo % sellers.length] ?? demoOwner;
    sold.push(...sellByName(at(seller, daysAgo, 9 + (daysAgo % 9)), { basket, methods: [method] }).itens);
  }
  // One restocking for the whole loop, dated the day after its last sale.
  restock(at(demoOwner, 60, 21), quantityByProduct(sold));

  // Only the yoghurt gets a price of its own here: 72 pots at 1.29 come to 92.88.
  const clearance = sellByName(at(demoOwner, 8, 19.5), {
    basket: { 'Iogurte de Morango 170 g': 72, 'Entrega no bairro': 1 },
    prices: { 'Iogurte de Morango 170 g': 1.29 },
    methods: ['pix'],
  });
  restock(at(demoOwner, 7, 21), quantityByProduct(clearance.itens));
  for (const id of [gerente, vendedora])
    payEverything(company, store.everything.get(colaboradores, id), timeOf(60, 18));
}

const baskets: Record<string, number>[] = [
  { 'Arroz Branco 5 kg': 8, 'Feijão Carioca 1 kg': 10, 'Entrega no bairro': 1 },
  { 'Queijo Muçarela': 2.35, 'Presunto Cozido': 1.8, 'Pão Francês': 3.2 },
  { 'Cerveja Pilsen Lata 350 ml': 48, 'Refrigerante de Guaraná 2 L': 6 },
  { 'Café Torrado e Moído 500 g': 4, 'Chocolate ao Leite 90 g': 6, 'Embrulho para presente': 2 },
  { 'Sabão em Pó 1 kg': 3, 'Detergente Neutro 500 ml': 6, 'Papel Higiênico, 12 rolos': 4 },
  { 'Banana Prata': 2.4, 'Maçã Gala': 1.65, 'Leite Integral 1 L': 12 },
  { 'Suco de Uva Integral 1 L': 5, 'Bolo de Fubá': 2, 'Entrega no bairro': 1 },
];

const methods = ['cartao_credito', 'pix', 'cartao_debito', 'dinheiro', 'pix'];
const sellers = [caixa, gerente, demoOwner, vendedora];
