import { expect, test } from 'vitest';
import type { PublicDeliveryStore } from '../api/public-store-record.ts';
import { orderTotals } from './order-totals.ts';
import type { StorefrontState } from './storefront-state.ts';

const store = {
  configuracoes: { taxa_entrega_fixa_centavos: 500, taxa_cliente_cartao_credito_online_centavos: 149 },
  formas_pagamento: [
    { id: 'dinheiro', nome: 'Dinheiro', codigo: 'dinheiro' },
    { id: 'cartao', nome: 'Crédito online', codigo: 'cartao_credito_online' },
  ],
} as PublicDeliveryStore;

test.each([
  ['a delivery carries its fee', 'entrega', 'dinheiro', 0, 2500],
  ['a pickup has none', 'retirar', 'dinheiro', 0, 2000],
  ['an online card may cost something', 'retirar', 'cartao', 0, 2149],
  ['a coupon lowers the total', 'entrega', 'dinheiro', 700, 1800],
  ['but never below nothing', 'entrega', 'dinheiro', 9000, 0],
] as const)('%s', (_what, tipoEntrega, formaPagamentoId, valor_desconto_centavos, total) => {
  const order = {
    sacola: [{ quantidade: 2, preco_unitario_centavos: 1000 }],
    cupomAplicado: { codigo: 'X', valor_desconto_centavos },
    tipoEntrega,
    dadosCliente: { formaPagamentoId },
  } as unknown as StorefrontState;
  expect(orderTotals(order, store).total).toBe(total);
});
