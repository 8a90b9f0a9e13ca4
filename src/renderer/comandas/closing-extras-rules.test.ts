import { expect, test } from 'vitest';
import { computeClosingExtras } from './closing-extras-rules.ts';

const settings = {
  habilitar_couvert: 1,
  couvert_valor_centavos: '800',
  habilitar_taxa_servico: true,
  taxa_servico_percentual: 10,
};
const all = { aplicar_couvert: true, quantidade_pessoas: 3, aplicar_taxa_servico: true, desconto_centavos: 500 };
const none = { couvert_quantidade_pessoas: 0, couvert_total_centavos: 0, taxa_servico_total_centavos: 0 };

test.each([
  [12345, all, settings, { couvert_total_centavos: 2400, taxa_servico_total_centavos: 1235, total_centavos: 15480 }],
  [12345, { ...all, quantidade_pessoas: 0 }, settings, { couvert_total_centavos: 800 }],
  [
    12345,
    all,
    { ...settings, habilitar_couvert: 0, habilitar_taxa_servico: '0' },
    { ...none, couvert_unitario_centavos: 800, total_centavos: 11845 },
  ],
  [300, { desconto_centavos: 500 }, settings, { ...none, desconto_centavos: 300, total_centavos: 0 }],
  [300, all, undefined, { ...none, total_centavos: 0 }],
])('%i centavos with %o', (subtotal, adicionais, company, expected) => {
  expect(computeClosingExtras(subtotal, adicionais, company)).toMatchObject(expected);
});
