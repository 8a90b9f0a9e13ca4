import { afterEach, expect, test, vi } from 'vitest';
import { answerCalls } from '../../../../testing/server-answers.ts';
import type { DeliveryOrder } from '../../delivery/pedido-delivery-record.ts';
import { deliveryCharge } from './delivery-ticket-charge.ts';
import { printDeliveryOrder } from './delivery-ticket-printing.ts';
import { deliveryAddressLine, formatDeliveryForecast } from './delivery-ticket-texts.ts';

afterEach(() => vi.unstubAllGlobals());

const pedido = { id: 'p1', numero_pedido: 7, canal_origem: 'delivery', itens: [] } as unknown as DeliveryOrder;

test.each<[string, Partial<DeliveryOrder>, ReturnType<typeof deliveryCharge>]>([
  ['cash', { forma_pagamento_nome: 'Dinheiro', forma_pagamento_codigo: 'dinheiro' }, 'cobrar'],
  ['nothing agreed', { forma_pagamento_nome: null, forma_pagamento_codigo: null }, 'cobrar'],
  ['an online method', { status: 'novo', forma_pagamento_codigo: 'PIX_ONLINE' }, 'pago'],
  ['a Pix that is awaited', { status: 'aguardando_pagamento', forma_pagamento_codigo: 'pix_online' }, 'não pago'],
  ['a Pix that never came', { status: 'expirado', forma_pagamento_nome: 'Pix online' }, 'não pago'],
  ['a refused card', { status: 'falha_pagamento', forma_pagamento_codigo: 'cartao_credito_online' }, 'não pago'],
  ['a Pix that was given back', { status: 'recusado', forma_pagamento_codigo: 'pix_online' }, 'cancelado'],
  ['store credit', { forma_pagamento_codigo: 'credito_cliente' }, 'pago'],
  ['store credit by its name', { forma_pagamento_nome: 'SALDO Tolvarin' }, 'pago'],
  ['on account', { forma_pagamento_codigo: 'prazo' }, 'a prazo'],
  ['iFood online', { canal_origem: 'iFood', payload_externo: { payments: { methods: [{ type: 'online' }] } } }, 'pago'],
  [
    'iFood at the door',
    { integracao_externa: 'ifood', payload_externo: { payments: [{ type: 'OFFLINE' }] } },
    'cobrar',
  ],
  ['iFood, untold', { integracao_externa: 'ifood', forma_pagamento_codigo: 'online' }, 'cobrar'],
])('what the courier collects: %s', (_, payment, charge) => {
  expect(deliveryCharge({ ...pedido, ...payment })).toBe(charge);
});

test('an address leaves out what is missing', () => {
  const parts = { cliente_endereco: 'Rua A, ', numero_endereco: '', complemento_endereco: ' ', bairro: 'Centro' };
  expect(deliveryAddressLine({ ...pedido, ...parts, cep: '13070110' })).toBe('Rua A, Centro, 13070-110');
  expect(deliveryAddressLine({ ...pedido, ...parts, endereco_formatado: ' Rua B, 2 ' })).toBe('Rua B, 2');
  expect(deliveryAddressLine(pedido)).toBe('');
});

test('a forecast without a day is for the day of the order', () => {
  expect(formatDeliveryForecast('19:30:00', '2026-12-21T23:50:00-04:00')).toBe('21/12/2026, 19:30');
  expect(formatDeliveryForecast('19:30', 'ontem')).toBe('19:30');
  expect(formatDeliveryForecast('2026-12-22 00:10:00', null)).toBe('21/12/2026, 23:10');
});

test('the desktop edition has the printer repeat the ticket, and tells of a failure', async () => {
  answerCalls({ delivery: { modo_conexao: 'sistema', impressora_nome: 'Balcão', quantidade_vias_cupom: 3 } });
  const imprimirSilencioso = vi.fn(async (_request: { html: string; copies?: number }) => ({ ok: true }));
  vi.stubGlobal('tolvarinDesktop', { imprimirSilencioso });
  expect(await printDeliveryOrder({ pedido })).toBe(true);
  const [request] = imprimirSilencioso.mock.lastCall ?? [];
  expect(request?.copies).toBe(3);
  expect(request?.html.match(/class="ticket"/g)).toHaveLength(1);

  imprimirSilencioso.mockResolvedValue({ ok: false });
  expect(await printDeliveryOrder({ pedido })).toBe(false);
});
