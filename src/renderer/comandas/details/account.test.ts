/*
 * Checks what an open account prints under its lines when nothing is paid, when payments are known
 * from a summary, and when only their sum is known. The last two must arrive at the same extras,
 * total and balance.
 */
import { expect, it } from 'vitest';
import type { ComandaPagamentosParciaisResumo } from '../comanda-fechamento-record.ts';
import type { Comanda } from '../comanda-record.ts';
import { accountAmounts } from './account.ts';

const comanda = {
  itens: [
    { total_centavos: 3000, status: 'entregue' },
    { total_centavos: 1000, status: 'cancelado' },
  ],
} as Comanda;

const settings = {
  habilitar_couvert: true,
  couvert_valor_centavos: 500,
  habilitar_taxa_servico: true,
  taxa_servico_percentual: 10,
};

it('prints an open account with the cover of all guests and the fee on what was not cancelled', () => {
  // The cancelled 1000 counts for nothing: 3000 of lines, 4 × 500 of cover and 10 percent of 3000
  // make 5300.
  expect(accountAmounts(comanda, { settings, summary: null, formas: [], persons: 4 })).toMatchObject({
    couvert_quantidade_pessoas: 4,
    couvert_total_centavos: 2000,
    taxa_servico_total_centavos: 300,
    total_centavos: 5300,
  });
  // Without guests the cover falls away but the fee stays: 3000 + 300.
  expect(accountAmounts(comanda, { settings, summary: null, formas: [], persons: 0 })).toMatchObject({
    couvert_total_centavos: 0,
    total_centavos: 3300,
  });
});

it('prints a partly paid account with the extras that its first payment fixed, so that it adds up', () => {
  // 3000 + 1500 − 200 = 4300. The settings and one person would give a cover of 500 and a fee of
  // 300 instead.
  const fixed = {
    couvert_quantidade_pessoas: 3,
    couvert_total_centavos: 1500,
    taxa_servico_total_centavos: 0,
    desconto_centavos: 200,
    total_centavos: 4300,
  };
  const summary = {
    ...fixed,
    adicionais_definidos: true,
    saldo_restante_centavos: 1300,
    pagamentos: [
      { metodo: 'dinheiro', valor_centavos: 2000, participante: 'Lia' },
      { metodo: 'vale', valor_centavos: 1000 },
    ],
  } as ComandaPagamentosParciaisResumo;

  // `vale` is left out here, so its label falls back to the code in capitals.
  const formas = [{ codigo: 'dinheiro', nome: 'Dinheiro' }];
  expect(accountAmounts(comanda, { settings, summary, formas, persons: 1 })).toMatchObject({
    ...fixed,
    pagamentosParciais: [{ metodo_label: 'Dinheiro', participante: 'Lia' }, { metodo_label: 'VALE' }],
    saldoRestanteCentavos: 1300,
  });

  // Without the summary the comanda tells them; its running total is still before the discount.
  const partlyPaid = { ...comanda, ...fixed, total_centavos: 4500, soma_paga_parcial_centavos: 3000 };
  // 4300 less the 3000 paid leaves 1300; starting from 4500 would leave 1500.
  expect(accountAmounts(partlyPaid, { settings, summary: null, formas, persons: 1 })).toMatchObject({
    ...fixed,
    pagamentosParciais: [{ metodo_label: 'Pagamentos parciais', valor_centavos: 3000 }],
    saldoRestanteCentavos: 1300,
  });
});
