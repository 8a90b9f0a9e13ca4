import { expect, test } from 'vitest';
import { boardColumns, firstStatus, isPedidoAtCode, ordersOfColumn, withStatus } from './board-rules.ts';
import { formatOrderDate, normalizePedido, type StatusPedido } from './pedido-record.ts';

const status = (id: string, more: Partial<StatusPedido> = {}): StatusPedido => ({
  id,
  descricao: id,
  cor_hexa: null,
  ...more,
});
const pedido = (more: object = {}) =>
  normalizePedido({ id: 'p', cliente_id: 'c', status_id: 'a', criado_em: '', atualizado_em: '', ...more });

const statuses = [
  status('sem ordem'),
  status('Pronto', { codigo: 'finalizado', ordem: 1 }),
  status('a', { ordem: 3 }),
  status('b', { ordem: 2, ativo: false }),
  status('c', { ordem: 2, excluido: true }),
  status('Desistiu', { codigo: 'cancelado', ordem: 2 }),
  status('cancelado'),
];

test('the board shows the statuses in use, but not the cancelled one', () => {
  expect(boardColumns(statuses).map(({ id }) => id)).toEqual(['Pronto', 'a', 'sem ordem']);
  expect(firstStatus(statuses)?.id).toBe('a');
});

test('a pedido stands in the column of its status, also when it only has that name', () => {
  const [, column] = boardColumns(statuses);
  const orders = [
    pedido(),
    pedido({ status_id: '', status: 'a' }),
    pedido({ status_codigo: 'cancelado' }),
    pedido({ status_id: 'z' }),
  ];
  expect(column && ordersOfColumn(orders, column)).toEqual(orders.slice(0, 2));
});

test('a status is known by its code, its column or its name', () => {
  for (const known of [{ status_codigo: 'finalizado' }, { status_id: 'Pronto' }, { status: 'Finalizado' }]) {
    expect(isPedidoAtCode(pedido(known), 'finalizado', statuses)).toBe(true);
  }
  expect(isPedidoAtCode(withStatus(pedido({ status_codigo: 'aprovado' }), status('Em análise')), 'aprovado', [])).toBe(
    false,
  );
  expect(withStatus(pedido(), status('Em análise')).status_codigo).toBe('em_analise');
});

test.each([
  ['2025-03-07', '07/03/2025'],
  ['', 'Não definido'],
  [null, 'Não definido'],
  ['2025-02-30', 'Data inválida'],
  ['amanhã', 'Data inválida'],
  ['2025-03-07T00:00:00Z', '06/03/2025'],
])('the date %s shows as %s', (date, text) => {
  expect(formatOrderDate(date)).toBe(text);
});
