/*
 * Checks the sums and the ordering behind the earnings page: amounts given in reais come out in
 * centavos, and both kinds of payment share one order by day.
 */
import { expect, test } from 'vitest';
import { pendingFigures, receivedEntries } from './earnings-figures.ts';
import type { MeusRecebimentos } from './recebimento-record.ts';

/**
 * The sums read nothing but `valor`, so rows need no other field; the cast to `never[]` lets them
 * fit every list's row type.
 */
const of = (...amounts: number[]) => amounts.map((valor) => ({ valor })) as never[];

test('what is to be received is the pay without the advances', () => {
  const pendentes = {
    salarios: of(1500),
    comissoes_servicos: of(150.1, 49.9),
    comissoes_produtos: of(50),
    vales: of(100),
  };
  expect(pendingFigures({ pendentes } as unknown as MeusRecebimentos)).toEqual({
    salarios: 150_000,
    servicos: 20_000,
    produtos: 5000,
    vales: 10_000,
    aReceber: 165_000,
  });
});

test('received pay comes newest first, and a salary without a payment day counts on its due day', () => {
  // Both lists hold an id '1', so the expected keys also show that the kind keeps them apart.
  const recebidos = {
    salarios: [{ id: '1', valor: 900, data_pagamento: null, vencimento: '2026-03-05' }],
    comissoes: [
      { id: '1', total_pago: 20, data_pagamento: '2026-03-04' },
      { id: '2', total_pago: 30, data_pagamento: '2026-03-06T10:00:00Z' },
    ],
  };
  const entries = receivedEntries({ recebidos } as MeusRecebimentos);
  expect(entries.map(({ key }) => key)).toEqual(['comissao 2', 'salario 1', 'comissao 1']);
});
