/*
 * Fills a demonstration market with a few past quotes, written by the manager through quoteByName.
 */
import type { DemoCompany } from '../../demo/business.ts';
import { demoCall } from '../../demo/demo-call.ts';
import { timeOf } from '../../sales/demo/demo-sale.ts';
import { gerente } from '../../staff/demo/colaboradores.ts';
import { type DemoQuote, quoteByName } from './demo-quote.ts';

/**
 * The names must match the demonstration's products exactly. The discount is in centavos, so 5000
 * takes 50 reais off the quote.
 */
const quotes: [daysAgo: number, DemoQuote][] = [
  [25, { customer: 'Escola Pequeno Jardim Ltda', status: 'rejeitado', basket: { 'Papel Higiênico, 12 rolos': 20 } }],
  [
    6,
    {
      customer: 'Escola Pequeno Jardim Ltda',
      status: 'entregue',
      desconto_geral_centavos: 5000,
      basket: { 'Leite Integral 1 L': 60, 'Biscoito de Polvilho 200 g': 25, 'Suco de Uva Integral 1 L': 12 },
    },
  ],
  [
    1,
    {
      customer: 'João Batista Vidal',
      basket: { 'Cerveja Pilsen Lata 350 ml': 96, 'Refrigerante de Guaraná 2 L': 10 },
    },
  ],
];

export function fillOrcamentos({ store, companyId }: DemoCompany): void {
  for (const [daysAgo, quote] of quotes) {
    // The manager stands before the spread, so an entry that names its own colaborador_ids
    // replaces him.
    quoteByName(demoCall(store, companyId, gerente, timeOf(daysAgo, 10)), { colaborador_ids: [gerente], ...quote });
  }
}
