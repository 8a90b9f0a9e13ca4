import { expect, test } from 'vitest';
import type { Produto } from '../../products/produto-record.ts';
import type { ItemVendaDetalhe, PagamentoVendaDetalhe, VendaDetalhe } from '../venda-record.ts';
import {
  differenceMessage,
  type ExchangeValues,
  exchangeFault,
  exchangeFigures,
  exchangePayload,
  newExchange,
  outcomeText,
  withProduct,
} from './item-exchange.ts';

const item = { id: 'old', quantidade: 1, valorUnitario: 20, valorTotal: 20, trocado: false } as ItemVendaDetalhe;
const sale = { clienteId: null, pagamentos: [], itens: [item], valorTotal: 20, comandaTaxaServicoPercentual: null };
const product = (fields: Partial<Produto>) => ({ id: 'new', ...fields }) as Produto;
const plain = (text: string) => text.replaceAll('\u00a0', ' ');

function exchange(preco: number, { owed = 0, clienteId = null as string | null, ...typed }) {
  const pagamentos = [{ statusPagamento: 'pendente', valor: owed, valorRecebido: 0 }] as PagamentoVendaDetalhe[];
  const consent = { motivo: ' Tamanho errado. ', senha: ' segredo ' };
  const values: ExchangeValues = { ...newExchange(item), product: product({ preco }), ...consent, ...typed };
  return [values, exchangeFigures({ ...sale, clienteId, pagamentos }, item, values)] as const;
}

test.each([
  [25, { owed: 8 }, 'Soma R$ 5,00 rateado nas parcelas em aberto da venda.'],
  [25, {}, 'Cobra R$ 5,00 a mais.'],
  [12, { owed: 8 }, 'Reduz o valor pendente da venda em R$ 8,00.'],
  [10.1, { owed: 8 }, 'Abate R$ 8,00 do valor pendente. Escolha abaixo o que fazer com os R$ 1,90 que sobram.'],
  [15, { clienteId: 'ana' }, 'Devolve R$ 5,00 pro cliente — escolha crédito ou troco abaixo.'],
  [15, {}, 'Devolve R$ 5,00 em dinheiro (troco) — essa venda não tem cliente vinculado.'],
  [8, { quantidade: '2,5' }, 'Mesmo valor, sem diferença.'],
])('R$ 20,00 for a product of %d, %o', (preco, situation, message) => {
  expect(plain(differenceMessage(exchange(preco, situation)[1]))).toBe(message);
});

test.each([
  [20, { quantidade: '1x' }, 'Quantidade inválida'],
  [20, { motivo: ' Tamanho errado ' }, 'Motivo obrigatório'],
  [20, { senha: '  ' }, 'Senha obrigatória'],
  [0, { product: product({ preco: 0, tem_componentes: true }) }, 'Produto sem preço'],
  [25, {}, 'Forma de pagamento obrigatória'],
  [25, { metodo: 'prazo' }, 'Data obrigatória'],
  [25, { metodo: 'prazo', prazo: '2026-01-10' }, 'Data inválida'],
  [15, { clienteId: 'ana' }, 'Escolha crédito ou troco'],
  [15, {}, undefined],
])('what is missing at %d, %o', (preco, situation, title) => {
  expect(exchangeFault(...exchange(preco, situation))?.[0]).toBe(title);
});

test('a gift makes way for a dish that its options give a price', () => {
  const gift = { ...item, valorUnitario: 0, valorTotal: 0 };
  const dish = product({ preco: 0, tem_componentes: true });
  const [typed] = exchange(0, { product: dish, extraCentavos: 900 });
  const figures = exchangeFigures({ ...sale, itens: [gift], valorTotal: 0 }, gift, typed, product({ preco: 12 }));
  expect([figures.difference, exchangeFault(typed, figures)]).toEqual([0, null]);
});

const chosen = { metodo: 'prazo', prazo: '2027-01-10', devolucao: 'credito' };

test.each([
  [25, chosen, { metodo_diferenca: 'prazo', prazo_pagamento_diferenca: '2027-01-10' }],
  [25, { ...chosen, owed: 8 }, {}],
  [15, chosen, { forma_devolucao_diferenca: 'troco' }],
  [15, { ...chosen, clienteId: 'ana' }, { forma_devolucao_diferenca: 'credito' }],
])('only the choice that applies is sent at %d, %o', (preco, situation, sent) => {
  expect(exchangePayload(...exchange(preco, situation))).toEqual({
    produto_id_novo: 'new',
    quantidade: 1,
    valor_unitario_centavos: preco * 100,
    total_centavos: preco * 100,
    motivo: 'Tamanho errado.',
    senha_proprietario: ' segredo ',
    ...sent,
  });
});

test('a weighed product brings its weight and its price per kilogram, another one what its options add', () => {
  const figuresOf = (values: ExchangeValues) => exchangeFigures(sale, item, values);
  const portion = product({ preco_kg: 46.9, peso_kg_final: 0.5, preco_final: 23.45 });
  const cheese = withProduct(newExchange(item), portion, item);
  expect(figuresOf(cheese)).toMatchObject({ quantity: 0.5, unitPrice: 4690, newTotal: 2345 });
  expect(figuresOf(withProduct(newExchange(item), portion, item, 200))).toMatchObject({ newTotal: 2545 });
  const rice = withProduct(cheese, product({ preco: 27.9, preco_final: 0 }), item);
  expect(figuresOf(rice)).toMatchObject({ quantity: 1, newTotal: 2790 });

  const pizza = product({ preco: 48, tem_componentes: true });
  expect(figuresOf(withProduct(newExchange(item), pizza, item, 750))).toMatchObject({ newTotal: 5550 });

  const weighedLine = { ...item, quantidade: 0.5, produto: { nome: 'Queijo', tipoVenda: 'peso' } };
  const ricotta = withProduct(newExchange(weighedLine), product({ preco: 9.49 }), weighedLine);
  expect(ricotta.quantidade, 'half a kilogram is no half piece').toBe('1');
});

test('two shirts sold with 10 % off go on costing what was paid, but for what another one costs more', () => {
  const shirts: ItemVendaDetalhe = { ...item, quantidade: 2, valorUnitario: 39.9, valorTotal: 79.8 };
  const discounted = { ...sale, itens: [shirts], valorTotal: 71.82, descontoGeralCentavos: 798 };
  const shirt = product({ preco: 45 });
  const priceOf = (preco: number, quantidade = '2', returned: Produto | undefined = shirt) => {
    const typed = { ...newExchange(shirts), product: product({ preco }), quantidade };
    const figures = exchangeFigures(discounted, shirts, typed, returned);
    expect(figures.difference).toBe(exchangePayload(typed, figures).valor_unitario_centavos * figures.quantity - 7182);
    return figures.unitPrice;
  };
  expect([priceOf(45), priceOf(45, '1'), priceOf(50)], 'another size, or a dearer shirt').toEqual([3591, 3591, 4601]);
  expect([priceOf(39), priceOf(30)], 'a cheaper one').toEqual([3591, 3000]);
  expect(priceOf(45, '3'), 'a third one').toBe((7182 + 4500) / 3);
  expect(priceOf(30, '3', product({ preco: 30 })), 'a third one, at a price that has fallen').toBe(3000);
  expect([priceOf(79.8, '1'), priceOf(85, '1')], 'trousers at the price of both, or dearer').toEqual([7182, 7702]);
  const optional = product({ preco: 10, tem_componentes: true });
  expect([priceOf(39.9, '2', undefined), priceOf(39.9, '2', optional)], 'by its line').toEqual([3591, 3591]);
});

test.each<[string, Partial<Produto>, number, number]>([
  ['2', { id: 'old drink' }, 0, 3390],
  ['2', { id: 'old drink' }, 300, 2890],
  ['3', { id: 'old drink' }, 0, 2590],
  ['2', { id: 'another drink' }, 0, 2590],
])(
  'of three drinks with paid options, %s of %o with options for %d cost %d each',
  (quantidade, fields, extra, price) => {
    const drinks: ItemVendaDetalhe = {
      ...item,
      produtoId: 'old drink',
      quantidade: 3,
      valorUnitario: 33.9,
      valorTotal: 101.7,
    };
    const drink = { preco: 25.9, tem_componentes: true };
    const typed = {
      ...newExchange(drinks),
      product: product({ ...drink, ...fields }),
      quantidade,
      extraCentavos: extra,
    };
    const figures = exchangeFigures({ ...sale, itens: [drinks], valorTotal: 101.7 }, drinks, typed, product(drink));
    expect(figures.unitPrice).toBe(price);
  },
);

const promotion = { preco: 79.9, preco_final: 59.9 };
const tenPercentOff = { valorTotal: 125.91, descontoGeralCentavos: 1399 };
const wholesale = { modalidadeVenda: 'atacado' } as const;

test.each<[number, Partial<Produto>, string, Partial<Produto>, number, Partial<VendaDetalhe>?]>([
  [79.9, promotion, 'another size, on the same promotion', promotion, 0],
  [139.9, { preco: 139.9, preco_final: 99.9 }, 'another size, at its usual price', { preco: 139.9 }, 0],
  [79.9, promotion, 'a belt that always costs 59,90', { preco: 59.9 }, -2000],
  [79.9, { preco: 59.9 }, 'shoes', { preco: 139.9 }, 6000],
  [59.9, { preco: 79.9 }, 'another size', { preco: 79.9 }, 0],
  [59.9, { preco: 79.9 }, 'a belt', { preco: 64.9 }, 500],
  [139.9, { preco: 139.9 }, 'boots', { preco: 149.9 }, 1000, tenPercentOff],
  [139.9, { preco: 139.9 }, 'shoes', { preco: 129.9 }, 0, tenPercentOff],
  [5.8, { preco: 8.49, preco_atacado: 5.8 }, 'a drink', { preco: 9.79, preco_atacado: 6.9 }, 110, wholesale],
  [0, { preco: 12 }, 'a cheaper drink than the one given away', { preco: 9 }, 0],
])('sold for %d, costs %o today, exchanged for %s %o', (price, returned, _, taken, difference, ofSale = {}) => {
  const sold = { ...item, valorUnitario: price, valorTotal: price };
  const typed = { ...newExchange(sold), product: product(taken) };
  const itsSale = { ...sale, itens: [sold], valorTotal: price, ...ofSale };
  expect(exchangeFigures(itsSale, sold, typed, product(returned)).difference).toBe(difference);
});

test.each([
  [false, 0, 10_329],
  [undefined, 1, 10_330],
])(
  'what has no price in whole centavos keeps its total on a server that takes one (trocado: %s)',
  (trocado, ...sums) => {
    const shirts = { ...item, trocado, quantidade: 2, valorUnitario: 60, valorTotal: 103.29 } as ItemVendaDetalhe;
    const same = { ...newExchange(shirts), product: product({ preco: 60 }) };
    const figures = exchangeFigures({ ...sale, itens: [shirts], valorTotal: 103.29 }, shirts, same);
    expect([figures.difference, exchangePayload(same, figures).total_centavos]).toEqual(sums);
  },
);

test('the outcome names what the server generated', () => {
  expect(outcomeText({ rateado_nas_parcelas_centavos: 0 })).toBe('A venda foi recalculada.');
  expect(plain(outcomeText({ credito_gerado_centavos: 190, rateado_nas_parcelas_centavos: -800 }))).toBe(
    'Gerado crédito de R$ 1,90 pro cliente. O valor foi ajustado direto nas parcelas em aberto da venda.',
  );
});
