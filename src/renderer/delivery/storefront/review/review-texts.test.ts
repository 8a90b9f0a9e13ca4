/*
 * Checks the texts of the order review: time, address and payment. Each case starts from the same
 * delivery order paid in cash and changes only the fields it is about.
 */
import { expect, test } from 'vitest';
import type { StorefrontPaymentMethod } from '../api/public-store-record.ts';
import { emptyDraft } from '../page/checkout-draft.ts';
import { type ReviewedOrder, reviewAddress, reviewPayment, reviewTimeText } from './review-texts.ts';

/**
 * Only the second method has a description, so it alone can yield a fee.
 */
const formas = [
  { id: 'dinheiro', nome: 'Dinheiro' },
  { id: 'pix', nome: 'Pix', descricao: 'Taxa de R$ 1,99 por pedido' },
] as StorefrontPaymentMethod[];

/**
 * Changes replace whole top-level fields and aren't merged deeper. A dadosCliente passed in them
 * would also replace the address and the payment id set here.
 */
function order(changes: Partial<ReviewedOrder> = {}, formaPagamentoId = 'dinheiro'): ReviewedOrder {
  return {
    ...emptyDraft,
    dadosCliente: { ...emptyDraft.dadosCliente, endereco: 'Rua A', formaPagamentoId },
    configuracoes: { tempo_preparacao_minutos: 0, tempo_entrega_minutos: 40 },
    cupomAplicado: '',
    agendamentoTexto: '',
    enderecoLinhas: null,
    enderecoLoja: { endereco: 'Av. Brasil, 10', bairro: '', cep: '', cidade: 'Campinas', estado: 'SP' },
    formasPagamento: formas,
    trocoDefinido: true,
    valorTroco: '',
    ...changes,
  };
}

test('when it comes', () => {
  // 0 minutes of preparation and 40 of delivery give 40, and the range ends 10 later.
  expect(reviewTimeText(order())).toBe('Hoje, 40 - 50 min');
  const configuracoes = { tempo_preparacao_minutos: 30, tempo_entrega_minutos: 60 };
  expect(reviewTimeText(order({ configuracoes }))).toBe('Hoje, 90 - 100 min');
  // The 40 minutes of delivery don't count for a pickup. With no preparation time either, the text
  // falls back to 10.
  expect(reviewTimeText(order({ tipoEntrega: 'retirar' }))).toBe('Hoje, retirada em até 10 min');
  expect(reviewTimeText(order({ agendamentoTexto: '10/03/2026, 14:30' }))).toBe('10/03/2026, 14:30');
});

test('where it goes', () => {
  const enderecoLinhas = { titulo: 'Rua A, 80', detalhe: 'Centro', referencia: 'portão azul' };
  expect(reviewAddress(order({ enderecoLinhas }))).toEqual({
    principal: 'Rua A, 80 · Centro',
    referencia: 'Referência: portão azul',
  });
  // The empty district leaves no gap or stray comma in the line.
  expect(reviewAddress(order({ tipoEntrega: 'retirar' })).principal).toBe('Av. Brasil, 10, Campinas - SP');
  // With enderecoLinhas null the address is put together from the customer's street and this
  // confirmation. That path writes "Referencia" without the accent, unlike the one above.
  const confirmacaoEndereco = {
    numero: '80',
    complemento: '',
    pontoReferencia: 'portão azul',
    tipoFavorito: '',
  } as const;
  expect(reviewAddress(order({ confirmacaoEndereco }))).toEqual({
    principal: 'Rua A, N° 80',
    referencia: 'Referencia: portão azul',
  });
});

test('how it is paid', () => {
  // The lists below rely on the order of the keys in reviewPayment's result: titulo, metodo,
  // troco, valor. Whitespace is evened out because formatted currency can contain a no-break
  // space.
  const texts = (changes: Partial<ReviewedOrder>, id?: string) =>
    Object.values(reviewPayment(order(changes, id))).map((text) => text.replace(/\s/g, ' '));
  expect(texts({ valorTroco: '50,5' })).toEqual(['Pagamento', 'Dinheiro', 'Troco para R$ 50,50', '']);
  expect(texts({})).toEqual(['Pagamento', 'Dinheiro', 'Sem troco', '']);
  expect(texts({}, 'pix')).toEqual(['Pagamento', 'Pix', '', 'R$ 1,99']);
  // This id isn't among the methods above and still gets its own title and name.
  expect(texts({}, 'tolvarin_saldo')).toEqual(['Pagamento pelo app', 'Saldo Tolvarin', '', '']);
  expect(texts({}, '')).toEqual(['Pagamento', 'Não selecionada', '', '']);
});
