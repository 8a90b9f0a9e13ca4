import { expect, test } from 'vitest';
import type { DeliveryOrder, DeliveryOrderStatus } from '../../pedido-delivery-record.ts';
import { countOrders, deliveryOrderStatusBadge, filterOrders, orderSteps } from './order-status-rules.ts';
import {
  customerDocument,
  deliveryExtraFeeCentavos,
  deliveryOrderAddressLine,
  isJustPlaced,
  itemBasePriceCentavos,
  orderPlacedLongText,
  orderPlacedTimeText,
} from './order-texts.ts';
import { cancelledMeanwhile } from './use-cancelled-orders.ts';

const now = new Date('2026-03-05T20:00:00-03:00');
const order = (status: DeliveryOrderStatus, previsao_entrega: string | null = null) => ({ status, previsao_entrega });

test('what the kitchen is making counts as being prepared', () => {
  const orders = [order('novo'), order('em_preparo'), order('pronto'), order('cancelado'), order('saiu_entrega')];
  expect(filterOrders(orders, 'preparando', now)).toEqual([order('em_preparo'), order('pronto')]);
  expect(countOrders(orders)).toEqual({ new: 1, inProgress: 3, total: 5 });
});

test('only an order that someone still waits for can be late', () => {
  const [past, later] = ['2026-03-05T19:59:00-03:00', '2026-03-05T20:01:00-03:00'];
  const late = [order('aceito', past), order('aguardando_pagamento', past)];
  const dead = ['entregue', 'recusado', 'cancelado', 'expirado', 'falha_pagamento'] as const;
  const others = [...dead.map((status) => order(status, past)), order('aceito'), order('aceito', later)];
  expect(filterOrders([...others, ...late, order('novo', 'em breve')], 'atrasado', now)).toEqual(late);
});

test.each<[DeliveryOrderStatus, string, string, string | undefined]>([
  ['novo', 'Aceitar', 'Aceitar', 'refuse'],
  ['aceito', 'Iniciar preparo', 'Iniciar preparo', 'cancel'],
  ['pronto', 'Saiu para Entrega', 'Pronto para Retirada', 'cancel'],
  ['saiu_entrega', 'Entregue', 'Retirado', undefined],
  ['aguardando_pagamento', 'Pedido aguardando pagamento', 'Pedido aguardando pagamento', undefined],
  ['recusado', 'Pedido recusado', 'Pedido recusado', undefined],
  ['cancelado', 'Pedido cancelado', 'Pedido cancelado', undefined],
  ['expirado', 'Pedido finalizado', 'Pedido finalizado', undefined],
])('an order in "%s" offers "%s", a pickup "%s"', (status, delivery, pickup, refusal) => {
  for (const [tipo_entrega, words] of [['entrega', delivery] as const, ['retirar', pickup] as const]) {
    const steps = orderSteps({ status, tipo_entrega });
    expect([steps.next?.label ?? steps.note, steps.refusal]).toEqual([words, refusal]);
  }
});

test('the kitchen is told once of an order that is cancelled while it is accepted or being made', () => {
  const known = new Map<string, DeliveryOrderStatus>();
  const told = (...statuses: DeliveryOrderStatus[]) => {
    const orders = statuses.map((status, index) => ({ id: String(index), status }) as DeliveryOrder);
    return cancelledMeanwhile(known, orders).map(({ id }) => id);
  };
  expect(told('aceito', 'em_preparo', 'novo', 'saiu_entrega', 'cancelado', 'aceito')).toEqual([]);
  expect(told('cancelado', 'cancelado', 'cancelado', 'cancelado', 'cancelado', 'recusado')).toEqual(['0', '1']);
  expect(told('cancelado', 'cancelado')).toEqual([]);
});

test('a badge says how things stand in words, and that a pickup is ready', () => {
  expect(deliveryOrderStatusBadge({ status: 'saiu_entrega', tipo_entrega: 'retirar' }).label).toBe(
    'Pronto p/ Retirada',
  );
  expect(deliveryOrderStatusBadge({ status: 'aguardando_pagamento', tipo_entrega: 'entrega' }).label).toBe(
    'Aguardando pagamento',
  );
});

test('the address is the whole line, else the street without its empty parts', () => {
  const line = (endereco_formatado: string, cliente_endereco = '') =>
    deliveryOrderAddressLine({ endereco_formatado, cliente_endereco });
  expect(line(' Rua A, 5 ', 'Rua B')).toBe('Rua A, 5');
  expect(line(' ', ', Rua das Acácias, , 45, Centro, ')).toBe('Rua das Acácias, 45, Centro');
});

test.each([
  ['529.982.247-25', { label: 'CPF', text: '529.982.247-25' }],
  ['90773341000192', { label: 'CNPJ', text: '90.773.341/0001-92' }],
  ['123456789', { label: 'CPF', text: '123456789' }],
  ['', null],
])('the document "%s" is shown as %j', (cliente_cpf, shown) => {
  expect(customerDocument({ cliente_cpf })).toEqual(shown);
});

test('an order is new for twenty minutes', () => {
  const timeText = (minutesAgo: number) => {
    const criado_em = new Date(now.getTime() - minutesAgo * 60_000).toISOString();
    return orderPlacedTimeText(criado_em, isJustPlaced(criado_em, now.getTime()));
  };
  expect([timeText(20), timeText(21)]).toEqual(['Agora', '05/03/2026, 18:39']);
  expect(orderPlacedTimeText('ontem', isJustPlaced('ontem', now.getTime()))).toBe('Data inválida');
  expect(orderPlacedLongText(now.toISOString())).toMatch(/^5 de março de 2026.* 19:00$/);
});

test('a fee that nothing else explains is the additional one', () => {
  const amounts = {
    valor_subtotal_centavos: 5000,
    valor_desconto_centavos: 500,
    valor_taxa_entrega_centavos: 700,
    valor_total_centavos: 5400,
  };
  expect(deliveryExtraFeeCentavos(amounts)).toBe(200);
  expect(deliveryExtraFeeCentavos({ ...amounts, valor_total_centavos: 5200 })).toBe(0);
  expect(deliveryExtraFeeCentavos({ ...amounts, valor_taxa_adicional_centavos: 300 })).toBe(300);
});

test('an item without its options is its base price', () => {
  const componentes = [
    { grupo_nome: 'Extras', componente_nome: 'Ovo', quantidade: 2, preco_unitario_centavos: 500 },
    { grupo_nome: 'Ponto', componente_nome: 'Mal passado' },
  ];
  expect(itemBasePriceCentavos({ valor_centavos: 3000, componentes })).toBe(2000);
});
