import { expect, test } from 'vitest';
import { moneyBackLines } from './money-back-lines.ts';

const formas = [{ codigo: 'pix', nome: 'PIX da loja' }];
const payment = (metodo: string, valor: number, statusPagamento = 'aprovado' as const) => ({
  metodo,
  valor,
  statusPagamento,
});

test.each([
  // The first of three instalments was paid.
  [
    [
      payment('prazo', 120),
      { ...payment('prazo', 240), statusPagamento: 'pendente' as const },
      payment('dinheiro', 120),
    ],
    ['Devolva ao cliente R$ 120,00 (Dinheiro)'],
  ],
  [
    [payment('pix', 0.1), payment('pix', 0.2), payment('dinheiro', 50)],
    ['Devolva ao cliente R$ 0,30 (PIX da loja) e R$ 50,00 (Dinheiro)'],
  ],
  // An exchange has given change for what a card had paid.
  [
    [payment('cartao_credito', 100), payment('dinheiro', -14)],
    ['Devolva ao cliente R$ 100,00 (Cartão de crédito)', 'Receba de volta R$ 14,00 (Dinheiro)'],
  ],
  [[payment('pre_pago', 80), { ...payment('dinheiro', 20), statusPagamento: 'estornado' as const }], []],
  [[payment('dinheiro', 0)], []],
])('what changes hands when %o is undone', (payments, lines) => {
  expect(moneyBackLines(payments, formas).map((line) => line.replaceAll('\u00a0', ' '))).toEqual(lines);
});
