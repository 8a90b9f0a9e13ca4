import { expect, test } from 'vitest';
import type { ComandaPagamentosParciaisResumo } from '../comanda-fechamento-record.ts';
import { billOf, openingExtras } from './bill.ts';

const comanda = { id: 'c1', numero: '7', mesa_numero: '3', total_centavos: 1235 };
const settings = {
  habilitar_couvert: true,
  couvert_valor_centavos: 1500,
  habilitar_taxa_servico: true,
  taxa_servico_percentual: 10,
};

test.each([
  ['cover for one and the fee, its half rounded up', {}, 1235 + 1500 + 124],
  ['nobody counts as one person', { persons: '0', wantsFee: false }, 1235 + 1500],
  ['only whole persons count', { persons: '2.7', wantsFee: false }, 1235 + 3000],
  ['a discount above the bill leaves nothing to pay', { discountCentavos: 9000 }, 0],
])('%s', (_, entered, due) => {
  expect(billOf({ comanda, settings }, { ...openingExtras, ...entered }).saldo_restante_centavos).toBe(due);
});

test('a cover of nothing is not asked for', () => {
  const bill = billOf({ comanda, settings: { ...settings, couvert_valor_centavos: 0 } }, openingExtras);
  expect(bill.adicionais).toMatchObject({ aplicar_couvert: false, aplicar_taxa_servico: true });
});

test.each([
  ['the extras of those that have paid no part', [2005, 10_005], 2005 + 201 + 4500 + 10_005 + 1001 - 7000],
  ['nothing more where all have', [], 0],
])('comandas that are billed together owe what is left on the others, and %s', (_, unpaid, owed) => {
  const batch = {
    ...comanda,
    total_centavos: unpaid.reduce((sum, centavos) => sum + centavos, 10_000),
    unpaid: unpaid.map((total_centavos, place) => ({ id: `${place}`, total_centavos, couvert_quantidade_pessoas: 0 })),
  };
  const bill = billOf({ comanda: batch, settings }, { ...openingExtras, persons: '3', discountCentavos: 7000 });
  expect(bill.saldo_restante_centavos).toBe(10_000 + owed);
  expect(bill.isFixed).toBe(unpaid.length === 0);
});

test.each([500, 0])('fixed extras outweigh settings and entries, with %i paid', (paid) => {
  const summary: ComandaPagamentosParciaisResumo = {
    pagamentos: [],
    adicionais_definidos: true,
    subtotal_centavos: 1000,
    couvert_unitario_centavos: 0,
    couvert_quantidade_pessoas: 0,
    couvert_total_centavos: 0,
    taxa_servico_percentual: 12,
    taxa_servico_total_centavos: 120,
    desconto_centavos: 20,
    total_centavos: 1100,
    soma_paga_centavos: paid,
    saldo_restante_centavos: 1100 - paid,
  };
  expect(billOf({ comanda, settings, summary }, { ...openingExtras, discountCentavos: 300 })).toMatchObject({
    subtotal_centavos: 1000,
    saldo_restante_centavos: 1100 - paid,
    adicionais: { aplicar_couvert: false, quantidade_pessoas: 1, desconto_centavos: 20 },
  });
});
