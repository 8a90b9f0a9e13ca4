import { expect, test } from 'vitest';
import type { Orcamento } from '../../quotes/orcamento-record.ts';
import type { OrdemServico } from '../../quotes/ordem-servico-record.ts';
import { calcPdvTotals, emptySale, isBilledForNothing, withLoaded } from '../sale-in-progress.ts';
import { saleOfOrcamento, saleOfOrdemServico } from './billed-sale.ts';

const amounts = { quantidade: '2', preco_unitario_centavos: 100_000, desconto_centavos: 50, total_centavos: 199_950 };
const itens = [
  { id: 'a', produto_id: 'pneu', ...amounts },
  { id: 'b', servico_id: 'troca', codigo_tributacao_nacional: '140101', ...amounts },
  { id: 'c', produto_id: 'pneu', ...amounts },
  { id: 'd', descricao: 'Frete', ...amounts },
];

test('a quote costs at the counter what was quoted, and each of its lines has a key of its own', () => {
  const customer = { cliente_id: 'ana', cliente_cpf: '52998224725', cliente_prazo_vencimento: 30 };
  const sale = saleOfOrcamento({
    id: 'o1',
    itens,
    desconto_geral_centavos: 125_050,
    ...customer,
  } as unknown as Orcamento);

  expect(
    sale.items.map((line) => [line.productId, line.tipo, line.produtoId, line.codigo_tributacao_nacional]),
  ).toEqual([
    ['pneu', 'produto', 'pneu', null],
    ['troca', 'servico', null, '140101'],
    ['pneu_3', 'produto', 'pneu', null],
    ['orc-item-d', 'adicional', null, null],
  ]);
  expect(sale.items[0]).toMatchObject({ quantity: 2, unitPrice: 1000, discount: 0.5, total: 1999.5 });
  expect(calcPdvTotals(sale.items, sale.desconto ?? '').total).toBe(6747.5);
  expect(sale).toMatchObject({ orcamentoId: 'o1', cliente: { id: 'ana', cpf: '52998224725', prazo_vencimento: 30 } });
});

test('a service order comes with its number, and without a customer or a discount that it lacks', () => {
  const sale = saleOfOrdemServico({ id: 's1', numero: '12', itens, cliente_id: null } as unknown as OrdemServico);
  expect(sale).toMatchObject({ os: { id: 's1', numero: '12' }, cliente: null, desconto: '' });
  expect(sale.items.at(-1)?.productId).toBe('os-item-d');
  expect(sale.items[1]).not.toHaveProperty('codigo_tributacao_nacional');
});

test.each([
  ['a repair under warranty', 0, {}, true],
  ['one with an article added to it', 0, { items: 1 }, false],
  ['the same with a discount that takes the whole total', 0, { items: 1, desconto: '10,00' }, false],
  ['a repair that costs R$ 50,00, given away at the counter', 5000, { desconto: '50,00' }, false],
])('whether the counter closes %s without a charge', (_, total_centavos, atCounter, isFree) => {
  const repair = { id: 'a', produto_id: 'placa', quantidade: 1, preco_unitario_centavos: 5000, total_centavos };
  const order = { id: 's1', numero: '12', itens: [repair] } as unknown as OrdemServico;
  const sale = withLoaded(emptySale, saleOfOrdemServico(order));
  const added = sale.items.map((line) => ({ ...line, productId: 'cabo', total: 10 }));
  const items = 'items' in atCounter ? [...sale.items, ...added] : sale.items;
  expect(isBilledForNothing({ ...sale, ...atCounter, items })).toBe(isFree);
});

test('what was billed, converted or cancelled is not billed again', () => {
  const quote = { id: 'o1', itens } as unknown as Orcamento;
  const quoteError = 'Este orçamento já foi faturado ou encerrado.';
  expect(() => saleOfOrcamento({ ...quote, status: 'emitido', venda_id: 'v1' })).toThrow(quoteError);
  for (const status of ['finalizado', 'vendido', 'convertido', 'convertido_os', 'cancelado'] as const) {
    expect(() => saleOfOrcamento({ ...quote, status })).toThrow(quoteError);
  }

  const order = { id: 's1', itens } as unknown as OrdemServico;
  const orderError = 'Esta OS já foi faturada ou cancelada.';
  expect(() => saleOfOrdemServico({ ...order, status: 'concluida', venda_id: 'v1' })).toThrow(orderError);
  expect(() => saleOfOrdemServico({ ...order, status: 'cancelada' })).toThrow(orderError);
});
