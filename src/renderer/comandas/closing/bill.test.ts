import { expect, test } from 'vitest';
import type { ComandaPagamentosParciaisResumo } from '../comanda-fechamento-record.ts';
import { billOf, namesOfExtras, openingExtras } from './bill.ts';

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

test('what several comandas leave out is named as far as the company charges it', () => {
  const names = (changes: object) => namesOfExtras(18_900, { ...settings, ...changes }).join(' e ');
  expect(names({})).toMatch(/^couvert e taxa de serviço \(R\$\s18,90\)$/);
  expect(names({ habilitar_taxa_servico: false })).toBe('couvert');
  expect(names({ habilitar_taxa_servico: false, couvert_valor_centavos: 0 })).toBe('');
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
