import { type Cliente, clientes } from '../../customers/records/clientes.ts';
import type { Records } from '../../frame/records.ts';
import { type Produto, produtos } from '../../products/records/produtos.ts';
import { Dice } from '../dice.ts';
import { bestCustomerName } from './clientes.ts';

/** What one customer took to the counter. */
export interface Compra {
  criado_em: string;
  /** Most don't give their name. */
  cliente: Cliente | undefined;
  itens: { produto: Produto; quantidade: number }[];
  metodo: 'pix' | 'dinheiro' | 'cartao_debito' | 'cartao_credito' | 'prazo';
}

/** A year of trade, day by day until yesterday: busy on Saturdays and in the late afternoon, a few articles in most baskets. */
export function* comprasDoAno(company: Records, today = new Date()): Generator<Compra> {
  const dice = new Dice(3);
  const shelves = company.list(produtos);
  const regulars = company.list(clientes);
  const bestCustomer = regulars.find(({ nome }) => nome === bestCustomerName);
  let strangers = 0;
  const some = <T>(all: readonly T[], popularity: number) => all[Math.floor(dice.roll() ** popularity * all.length)];

  for (let daysAgo = 365; daysAgo > 0; daysAgo--) {
    const day = new Date(today.getTime() - daysAgo * DAY);
    const customers = dice.between(70, 110) + (day.getUTCDay() === 6 ? 50 : 0) - (day.getUTCDay() === 0 ? 40 : 0);
    const minutes = Array.from({ length: customers }, () => (dice.roll() + dice.roll()) * 400);
    for (const minute of minutes.sort((a, b) => a - b)) {
      const articles = 1 + Math.floor(dice.roll() ** 2 * 9);
      const itens = Array.from({ length: articles }, () => some(shelves, 2)).flatMap((produto) =>
        produto ? [{ produto, quantidade: dice.happens(0.8) ? 1 : dice.between(2, 6) }] : [],
      );
      const cliente = dice.happens(0.2) ? some(regulars, 1.5) : undefined;
      const metodo = cliente?.limite_devedor && dice.happens(0.4) ? 'prazo' : dice.pick(methods);
      const criado_em = new Date(openingOf(day) + minute * 60_000).toISOString();
      // One in 53 of the nameless purchases makes some 500 a year.
      if (!cliente && ++strangers % 53 === 0) yield { criado_em, cliente: bestCustomer, itens, metodo: 'prazo' };
      else yield { criado_em, cliente, itens, metodo };
    }
  }
}

const DAY = 24 * 60 * 60 * 1000;

/** Seven o'clock in Brazil. */
function openingOf(day: Date): number {
  return Date.parse(`${day.toISOString().slice(0, 10)}T07:00:00-03:00`);
}

const methods = ['pix', 'pix', 'pix', 'cartao_debito', 'cartao_debito', 'cartao_credito', 'dinheiro'] as const;
