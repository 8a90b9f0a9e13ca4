import { expect, test } from 'vitest';
import type { Produto } from '../../products/produto-record.ts';
import type { ItemVendaDetalhe, PagamentoVendaDetalhe } from '../venda-record.ts';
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

const item = { id: 'old', quantidade: 1, valorTotal: 20 } as ItemVendaDetalhe;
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

test('who brings back some of the goods gets what was paid for them, whatever they cost today', () => {
  const cement = { id: 'old', produtoId: 'cimento', quantidade: 50, valorTotal: 2000 } as ItemVendaDetalhe;
  const discounted = { ...sale, itens: [cement], valorTotal: 1800, descontoGeralCentavos: 20_000 };
  const differenceAt = (quantidade: string, id = 'cimento') => {
    const typed = { ...newExchange(cement), product: product({ id, preco: 45 }), quantidade };
    return exchangeFigures(discounted, cement, typed).difference;
  };
  expect(['42', '50', '60'].map((quantity) => differenceAt(quantity))).toEqual([-8 * 3600, 0, 60 * 4500 - 180_000]);
  expect(differenceAt('42', 'cal')).toBe(42 * 4500 - 180_000);

  const shirts = { id: 'old', produtoId: 'camisa', quantidade: 2, valorTotal: 103.29 } as ItemVendaDetalhe;
  const same = { ...newExchange(shirts), product: product({ id: 'camisa', preco: 60 }) };
  const figures = exchangeFigures({ ...sale, itens: [shirts], valorTotal: 103.29 }, shirts, same);
  expect([figures.difference, exchangePayload(same, figures).total_centavos]).toEqual([0, 10_329]);
});

test('the outcome names what the server generated', () => {
  expect(outcomeText({ rateado_nas_parcelas_centavos: 0 })).toBe('A venda foi recalculada.');
  expect(plain(outcomeText({ credito_gerado_centavos: 190, rateado_nas_parcelas_centavos: -800 }))).toBe(
    'Gerado crédito de R$ 1,90 pro cliente. O valor foi ajustado direto nas parcelas em aberto da venda.',
  );
});
