import { expect, test } from 'vitest';
import { formatCustomerAddress } from './customer-address.ts';
import { documentTypeLabel } from './document-type-label.ts';
import {
  normalizeItemComponents,
  renderComponentsHtml,
  stripComponentsFromObservation,
  stripComponentsSuffix,
} from './item-components.ts';
import { formatQuantity, itemQuantity, saleItemsOf } from './item-quantity.ts';
import { parseLooseNumber, parseLooseNumberOrNull } from './loose-number.ts';
import { formatComandaDate, formatReceiptDateTime, parseServerDate } from './receipt-dates.ts';
import { formatServiceFeePercent } from './receipt-money.ts';

const addOns = [{ nome: ' Bacon ', preco_centavos: 300 }, { componente_nome: 'Cebola' }];

test('add-ons are read from sales, comandas and orders', () => {
  const raw = [
    ...addOns,
    null,
    { nome: ' ', componente_nome: 'perdido' },
    { componente_nome_snapshot: 'Queijo <coalho>', preco_centavos: 0, preco_adicional_centavos: 500 },
    { nome: 'Ovo', preco_unitario_centavos: -50 },
  ];
  expect(normalizeItemComponents(raw).map(({ nome, precoCentavos }) => `${nome} ${precoCentavos}`)).toEqual([
    'Bacon 300',
    'Cebola 0',
    'Queijo <coalho> 0',
    'Ovo 0',
  ]);
  expect(renderComponentsHtml(raw.slice(0, 2), 'extra').toString()).toBe(
    '<div class="extra">Bacon +R$\u00a03,00</div><div class="extra">Cebola</div>',
  );
});

test('add-ons are not printed twice', () => {
  expect(
    ['X-Burger - Bacon, Cebola', 'X-Burger - Cebola, Bacon'].map((text) => stripComponentsSuffix(text, addOns)),
  ).toEqual(['X-Burger', 'X-Burger - Cebola, Bacon']);
  expect(
    ['+Bacon, +Cebola', '+Bacon, +Cebola | sem sal|bem passado', null].map((text) =>
      stripComponentsFromObservation(text, addOns),
    ),
  ).toEqual(['', 'sem sal | bem passado', '']);
  expect(stripComponentsFromObservation(' a | b', [])).toBe(' a | b');
});

test('an item has a quantity whatever its record says', () => {
  const price = { valorUnitario: 'R$ 3,00', valorTotal: 7 };
  expect([{ quantidade: '2' }, { quantidade: '', ...price }, { qtd: 0, ...price }, {}].map(itemQuantity)).toEqual([
    '2',
    2.333,
    0,
    1,
  ]);
  expect([1234, '1.5', 0.125, 2.0004, 'meia', null].map(formatQuantity)).toEqual([
    '1.234',
    '1,5',
    '0,125',
    '2',
    'meia',
    '0',
  ]);
  expect(saleItemsOf<string>({ itens: [], items: ['Café'] })).toEqual(['Café']);
  expect(saleItemsOf({ itens: [] })).toEqual([]);
});

test('numbers are read as they were written', () => {
  expect(['R$ 1.234,56', '12,5', '1.5', '-5,5', 'grátis', true, Number.NaN, 7].map(parseLooseNumber)).toEqual([
    1234.56, 12.5, 1.5, -5.5, 0, 0, 0, 7,
  ]);
  expect(['', '0', null].map(parseLooseNumberOrNull)).toEqual([null, 0, null]);
  expect([null, 10, 12.5].map(formatServiceFeePercent)).toEqual(['0,00%', '10,00%', '12,50%']);
});

test('times of the server are in Brasília unless they say otherwise', () => {
  const times = ['2026-03-01 14:30:00', '2026-03-01T17:30:00.123Z', '2026-03-01T14:30:00.123-03:00'];
  for (const time of times) expect(parseServerDate(time)?.toISOString()).toContain('2026-03-01T17:30:00');
  expect(formatReceiptDateTime(new Date(2026, 2, 1, 14, 5))).toBe('01/03/2026, 14:05');
  expect([null, 'ontem'].map(formatReceiptDateTime)).toEqual(['--', '--']);
  expect(formatComandaDate('2026-03-01')).toBe('01/03/2026');
});

test('an address has no gaps', () => {
  const address = {
    endereco: 'Rua das Flores',
    numero: '100',
    complemento: 'Sala 2',
    bairro: 'Centro',
    cidade: 'Campinas',
    estado: 'SP',
    cep: '13.010-0001',
  };
  expect(formatCustomerAddress(address)).toBe('Rua das Flores, 100, Centro, Campinas - SP • Sala 2 • 13010-000');
  expect(
    [{ cidade: 'Campinas', estado: 'SP', cep: '13010' }, { complemento: 'Sala 2' }, {}, null].map(
      formatCustomerAddress,
    ),
  ).toEqual(['Campinas - SP', 'Sala 2', '', '']);
  expect(['123.456.789-01', '12.345.678/0001-95'].map(documentTypeLabel)).toEqual(['CPF', 'CNPJ']);
});
