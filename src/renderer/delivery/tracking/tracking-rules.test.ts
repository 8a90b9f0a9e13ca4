import { expect, test } from 'vitest';
import type { PublicDeliveryOrder } from '../storefront/api/public-order-record.ts';
import {
  itemAmount,
  storeWhatsAppLink,
  trackingAddressBlock,
  trackingFinalBanner,
  trackingStatusBanner,
  trackingStepTimes,
} from './tracking-rules.ts';

const order = (changes: Partial<PublicDeliveryOrder>) =>
  ({
    status: 'novo',
    tipo_entrega: 'entrega',
    numero_pedido: 7,
    historico_status: [],
    ...changes,
  }) as PublicDeliveryOrder;
const at = (status: PublicDeliveryOrder['status'], minute: number) => ({ status, em: `2026-12-26T21:${minute}:00Z` });

test('the first status of a step tells its time', () => {
  const historico_status = [
    at('novo', 11),
    at('aceito', 12),
    at('preparando', 13),
    at('pronto', 14),
    at('saiu_entrega', 15),
  ];
  expect(trackingStepTimes(order({ criado_em: '2026-12-26T21:10:00Z', historico_status }))).toEqual([
    '17:10',
    '17:12',
    '17:14',
    '',
  ]);
});

test.each<[string, Partial<PublicDeliveryOrder>]>([
  ['Nada foi cobrado', { status: 'recusado' }],
  ['o valor é devolvido', { status: 'recusado', status_pagamento: 'pago' }],
  ['o valor é devolvido', { status: 'recusado', forma_pagamento_id: 'tolvarin_saldo' }],
  ['expirou', { status: 'expirado' }],
  ['o valor é devolvido', { status: 'expirado', status_pagamento: 'pago' }],
])('an order that came to nothing says "%s": %j', (text, changes) => {
  expect(trackingFinalBanner(order(changes))?.text).toContain(text);
});

test('nobody brings what is picked up', () => {
  const titles = (['entrega', 'retirar'] as const).map(
    (tipo_entrega) => trackingStatusBanner(order({ status: 'saiu_entrega', tipo_entrega })).title,
  );
  expect(titles).toEqual(['Saiu pra entrega', 'Pronto pra retirar!']);
});

test.each([
  ['(19) 3252-0178', 'https://wa.me/551932520178'],
  ['+55 19 99001-0103', 'https://wa.me/5519990010103'],
  ['99001-0103', ''],
])('the store with the phone "%s" is written to at "%s"', (loja_telefone, address) => {
  const text = encodeURIComponent('Olá! Sobre o meu pedido #7');
  expect(storeWhatsAppLink(order({ loja_telefone }))).toBe(address && `${address}?text=${text}`);
});

test('the address is that of the one who has to move', () => {
  const places = { loja_endereco: '', loja_nome: 'Tamarindo', loja_bairro: 'Centro', endereco_formatado: ' Rua A, 1 ' };
  expect(trackingAddressBlock(order({ ...places, endereco_ponto_referencia: 'Padaria' }))).toEqual({
    principal: 'Rua A, 1',
    referencia: 'Referência: Padaria',
  });
  expect(trackingAddressBlock(order({ ...places, tipo_entrega: 'retirar' })).principal).toBe('Tamarindo, Centro');
});

test('an item without a total of its own shows its price', () => {
  const item = { id: '1', quantidade: 1, produto_nome: 'Espeto', valor_centavos: 0, preco_unitario_centavos: 1400 };
  expect(itemAmount(item)).toBe(1400);
});
