import { expect, test } from 'vitest';
import { lineMargin, quoteMargin } from './quote-margins.ts';

const brakePads = {
  tipo: 'produto',
  quantidade: 2,
  total_centavos: 10_000,
  custo_unitario_centavos: 3500,
} as const;
const labour = { tipo: 'servico', quantidade: 1, total_centavos: 4000, custo_unitario_centavos: 900 } as const;

test('only products have a cost, and a sale below it has a negative margin', () => {
  expect(lineMargin(brakePads)).toEqual({ custo: 7000, margem: 3000, percentual: 30 });
  expect(lineMargin({ ...brakePads, total_centavos: 5000 })).toMatchObject({ margem: -2000, percentual: -40 });
  expect(lineMargin({ ...brakePads, custo_unitario_centavos: null })).toBeNull();
  expect(lineMargin(labour)).toBeNull();
});

test('a quote’s margin is what its total leaves of the known costs', () => {
  expect(quoteMargin({ valor_total_centavos: 12_500, itens: [brakePads, labour] })).toEqual({
    custo: 7000,
    margem: 5500,
    percentual: 44,
  });
  expect(quoteMargin({ valor_total_centavos: 4000, itens: [labour] })).toBeNull();
});
