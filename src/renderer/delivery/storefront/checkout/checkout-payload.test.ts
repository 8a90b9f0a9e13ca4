/*
 * Checks what checkoutPayload sends for a delivery, a pickup and an order without an applied
 * coupon. All tests share one order, and send overrides parts of it, then works out the totals
 * from the same changed state, so that amounts and fields belong together.
 */
import { expect, test } from 'vitest';
import type { PublicDeliveryStore, StorefrontCombo, StorefrontProduct } from '../api/public-store-record.ts';
import { emptyDraft } from '../page/checkout-draft.ts';
import { orderTotals } from '../page/order-totals.ts';
import type { StorefrontState } from '../page/storefront-state.ts';
import { type CardPayment, checkoutPayload } from './checkout-payload.ts';

/**
 * Holds just the fields these tests need, hence the cast. The delivery fee is 700 centavos.
 */
const store = {
  empresa: { endereco: 'Av. Brasil, 10', bairro: '', cidade: 'Campinas', estado: 'SP' },
  configuracoes: { aceitar_agendamento: true, taxa_entrega_fixa_centavos: 700 },
  formas_pagamento: [],
} as unknown as PublicDeliveryStore;

/**
 * Appears twice in the first line of the bag, to show that a repeated option is sent twice and not
 * merged.
 */
const queijo = { grupo_produto_id: 'g1', componente_id: 'queijo' };

/**
 * Two units at 2500 and one combo at 3000 give a subtotal of 8000 centavos. The coupon is both
 * typed in dadosCliente and applied, which the last test takes apart.
 */
const order = {
  ...emptyDraft,
  cliente: null,
  dadosCliente: { ...emptyDraft.dadosCliente, nome: 'Marina', endereco: 'Rua A', cupom: 'VOLTE10' },
  detalhesEndereco: { ...emptyDraft.detalhesEndereco, rua: 'Rua A', bairro: 'Centro' },
  confirmacaoEndereco: { ...emptyDraft.confirmacaoEndereco, numero: '80' },
  enderecoSelecionadoId: 'e1',
  agendamentoDataHora: '2026-03-10T12:00',
  cupomAplicado: { codigo: 'VOLTE10', valor_desconto_centavos: 500 },
  valorTroco: '100,5',
  sacola: [
    {
      produto: { id: 'p1' } as StorefrontProduct,
      quantidade: 2,
      observacoes: 'Sem cebola',
      componentes: [queijo, queijo],
      preco_unitario_centavos: 2500,
    },
    {
      produto: { id: 'c1', tipo: 'combo' } as StorefrontCombo,
      quantidade: 1,
      observacoes: '',
      componentes: [],
      preco_unitario_centavos: 3000,
    },
  ],
} as unknown as StorefrontState;

const send = (changes: Partial<StorefrontState> = {}, payment?: CardPayment) => {
  const state = { ...order, ...changes };
  return checkoutPayload({ slug: 'bar', state, store, totals: orderTotals(state, store), payment });
};

test('a delivery carries its address, its time and each chosen option', () => {
  // The total is 8000 + 700 − 500 = 8200, and "100,5" reais become 10050 centavos. The expected
  // time is built from local parts, so it holds in any time zone. The combo goes out under
  // produto_combo_id instead of produto_id.
  expect(send()).toMatchObject({
    cliente_endereco: 'Rua A',
    endereco_id: 'e1',
    endereco_numero: '80',
    previsao_entrega: new Date(2026, 2, 10, 12).toISOString(),
    valor_troco_centavos: 10_050,
    cupom: 'VOLTE10',
    subtotal_centavos: 8000,
    taxa_entrega_centavos: 700,
    total_centavos: 8200,
    salvar_cartao_na_conta: true,
    itens: [
      { produto_id: 'p1', quantidade: 2, observacoes: 'Sem cebola', componentes: [queijo, queijo] },
      { produto_combo_id: 'c1', componentes: [] },
    ],
  });
});

test('a pickup names the store, and costs no delivery', () => {
  // The order still has a selected address, number and district. The pickup drops the address id
  // and empties the number, but the district stays. The total is 8000 − 500 = 7500.
  const pickup = send({ tipoEntrega: 'retirar', valorTroco: '', agendamentoDataHora: '' });
  expect(pickup).toMatchObject({
    cliente_endereco: 'Av. Brasil, 10, , Campinas, SP',
    endereco_numero: '',
    endereco_bairro: 'Centro',
    valor_troco_centavos: 0,
    taxa_entrega_centavos: 0,
    total_centavos: 7500,
  });
  // Reading the two fields directly accepts them whether they are undefined or left out.
  expect([pickup.endereco_id, pickup.previsao_entrega]).toEqual([undefined, undefined]);
});

test('a coupon whose discount is not in the total stays behind', () => {
  // The code is still typed in dadosCliente, yet an empty one is sent, and the total is 8000 + 700
  // = 8700.
  expect(send({ cupomAplicado: null })).toMatchObject({ cupom: '', total_centavos: 8700 });
});
