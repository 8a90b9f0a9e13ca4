import { expect, test } from 'vitest';
import type { CartItem } from '../cart/cart-item-record.ts';
import type { PagamentoVenda } from '../venda-payload-record.ts';
import { type ConfirmVendaInput, vendaPayload } from './venda-payload.ts';

test.each<[string, Partial<CartItem>, Partial<CartItem['product']>, (string | null)[]]>([
  ['a product by unit', {}, {}, ['produto', 'chave', null, null]],
  ['a weighed product', { produtoId: 'p' }, { produto_id: 'outro' }, ['produto', 'p', null, null]],
  ['a product that only its article names', {}, { produto_id: 'p' }, ['produto', 'p', null, null]],
  ['a service', { tipo: 'servico', servicoId: 's' }, {}, ['servico', null, 's', null]],
  ['a service known by its key', {}, { tipo: 'servico' }, ['servico', null, 'chave', null]],
  ['a service without a kind', { produtoId: null }, { servico_id: 's' }, ['servico', null, 's', null]],
  ["a quote's unregistered product", { tipo: 'produto', produtoId: null }, {}, ['produto', null, null, null]],
  ["a quote's unregistered service", { tipo: 'servico', servicoId: null }, {}, ['servico', null, null, null]],
  ['an item without registration', { tipo: 'adicional' }, {}, ['adicional', null, null, null]],
  ['a combo', { comboId: 'c', produtoId: 'p' }, {}, ['adicional', null, null, 'c']],
  ['a combo that only its article names', {}, { combo_id: 'c' }, ['adicional', null, null, 'c']],
])('%s is sent with the right ids', (_, fields, article, expected) => {
  const [item] = sent({ saleItems: [{ ...line, ...fields, product: { ...line.product, ...article } }] }).items;
  expect([item?.tipo, item?.produto_id, item?.servico_id, item?.produto_combo_id]).toEqual(expected);
});

test('a line carries its options in its description, and its discount in its centavos', () => {
  const componentes = ['Integral', 'Queijo'].map((nome) => ({
    grupo_id: 'g',
    grupo_nome: 'Opções',
    nome,
    preco_adicional_centavos: 0,
  }));
  expect(sent({ saleItems: [{ ...line, componentes }] }).items).toMatchObject([
    {
      descricao: 'Pão - Integral, Queijo',
      valor_unitario: 2,
      total: 5.5,
      valor_unitario_centavos: 183,
      total_centavos: 550,
      componentes,
    },
  ]);
});

test('a weight costs its price per kilogram, however its amount was rounded', () => {
  const product = { id: 'queijo', nome: 'Queijo', unidade_medida_codigo: 'kg' };
  const cheese = { ...line, product, quantity: 0.333, unitPrice: 46.9, discount: 0, total: 15.62 };
  expect(sent({ saleItems: [cheese] }).items).toMatchObject([{ valor_unitario_centavos: 4690, total_centavos: 1562 }]);
});

test.each<[Partial<PagamentoVenda>, Partial<PagamentoVenda>]>([
  [
    { metodo: 'dinheiro', troco_centavos: 450 },
    { metodo: 'dinheiro', recebido_centavos: 1000, troco_centavos: 450 },
  ],
  [
    { metodo: 'dinheiro', recebido_centavos: 2000 },
    { metodo: 'dinheiro', recebido_centavos: 2000 },
  ],
  [
    { metodo: 'cartao_credito', parcelas: 3 },
    { metodo: 'cartao_credito', recebido_centavos: 550, parcelas: 3 },
  ],
  [
    { metodo: 'prazo', prazo_pagamento: '2026-04-10', cliente_id: 'ana' },
    { metodo: 'prazo', prazo_pagamento: '2026-04-10' },
  ],
])('the payment %o is sent as %o', (given, expected) => {
  const payment = { metodo: '', valor_centavos: 550, troco_centavos: 0 };
  expect(sent({ mixedPayments: [{ ...payment, ...given }] }).pagamentos).toEqual([{ ...payment, ...expected }]);
});

test('a sale that names nothing more is a retail sale of the user, paid by its method', () => {
  expect(sent({ userId: 'rita', manualCustomerName: '', received: 10, change: 4.5 })).toMatchObject({
    responsavel_venda_id: 'rita',
    cliente_id: null,
    nome_consumidor: null,
    modalidade_venda: 'varejo',
    desconto_geral_centavos: 0,
    pagamentos: [{ metodo: 'dinheiro', valor_centavos: 550, recebido_centavos: 1000, troco_centavos: 450 }],
  });
});

const line: CartItem = {
  productId: 'chave',
  product: { id: 'chave', nome: 'Pão' },
  quantity: 3,
  unitPrice: 2,
  discount: 0.5,
  total: 5.5,
};

function sent(sale: Partial<ConfirmVendaInput>) {
  return vendaPayload({ total: 5.5, received: 0, change: 0, saleItems: [line], paymentMethod: 'dinheiro', ...sale });
}
