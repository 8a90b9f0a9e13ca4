import { expect, test } from 'vitest';
import type { PublicDeliveryStore, StorefrontPaymentMethod } from '../api/public-store-record.ts';
import { isPaymentOffered } from './is-payment-offered.ts';
import { offeredPaymentMethods } from './offered-payment-methods.ts';

const gateway = { usa_gateway: true, ativo_online: true };

function method(nome: string, changes: Partial<StorefrontPaymentMethod> = {}): StorefrontPaymentMethod {
  const noGateway = { usa_gateway: false, ativo_online: false };
  return { id: nome, nome, descricao: null, codigo: null, icon_classe: null, ...noGateway, ...changes };
}

const pixOnline = method('Pix no site', { codigo: 'pix_online', ...gateway });
const dinheiro = method('Dinheiro');
const fiado = method('Fiado');

const offer = (
  store: Partial<Parameters<typeof offeredPaymentMethods>[0]>,
  { liberarPagamentoOnline = true, permiteFiado = false } = {},
) => {
  const offered = offeredPaymentMethods({ formasPagamento: [], ...store }, { liberarPagamentoOnline, permiteFiado });
  const names = (methods: readonly StorefrontPaymentMethod[]) => methods.map(({ nome }) => nome).join(', ');
  return [names(offered.site), names(offered.entrega)];
};

test('without lists of their own the methods are sorted by how they are paid', () => {
  const formasPagamento = [pixOnline, dinheiro, fiado];
  expect(offer({ formasPagamento })).toEqual(['Pix no site', 'Dinheiro']);
  expect(offer({ formasPagamento }, { permiteFiado: true })).toEqual(['Pix no site, Fiado', 'Dinheiro']);
  expect(offer({ formasPagamento }, { liberarPagamentoOnline: false })).toEqual(['', 'Dinheiro']);
});

test.each([
  ['an online code without its gateway is paid nowhere', { ...pixOnline, online_disponivel: false }, ['', '']],
  ['an online name without a gateway is paid at the door', method('Cartão online'), ['', 'Cartão online']],
  ['an online name with a gateway is paid on the site', method('Cartão online', gateway), ['Cartão online', '']],
])('%s', (_, forma, expected) => {
  expect(offer({ formasPagamento: [forma] })).toEqual(expected);
});

test('the lists of the store hold, but for what this customer may not use', () => {
  const lists = { formasPagamentoApp: [pixOnline, fiado], formasPagamentoEntrega: [dinheiro] };
  expect(offer(lists)).toEqual(['Pix no site', 'Dinheiro']);
  expect(offer(lists, { permiteFiado: true })).toEqual(['Pix no site, Fiado', 'Dinheiro']);
});

test('a chosen method stays as long as the chooser offers it', () => {
  const store = (changes: object) =>
    ({
      formas_pagamento: [pixOnline, dinheiro],
      configuracoes: { liberar_pagamento_online: true, ...changes },
    }) as unknown as PublicDeliveryStore;
  const isKept = (formaPagamentoId: string, changes = {}, cliente: unknown = null) =>
    isPaymentOffered({ dadosCliente: { formaPagamentoId }, cliente } as never, store(changes));

  expect(['Pix no site', 'Dinheiro', 'Cheque'].map((id) => isKept(id))).toEqual([true, true, false]);
  const siteClosed = { liberar_pagamento_online: false };
  expect(['Pix no site', 'Dinheiro'].map((id) => isKept(id, siteClosed))).toEqual([false, true]);
  // The store's credit belongs to an account.
  const saldo = [isKept('tolvarin_saldo', {}, {}), isKept('tolvarin_saldo'), isKept('tolvarin_saldo', siteClosed, {})];
  expect(saldo).toEqual([true, false, false]);
});
