import { expect, test } from 'vitest';
import {
  comandaItemOriginalQuantity,
  comandaItemStatusOfUnits,
  type PreparationItem,
  type PreparationPrintMode,
  type PreparationStatus,
  preparationAutoPrintKey,
  preparationGroupKey,
  preparationStatusPrintKey,
  preparationStatusTimestamps,
} from './preparo-record.ts';

const unit = {
  id: 'u1',
  origem: 'comanda',
  destino: 'bar',
  comanda_id: 'c1',
  comanda_item_id: 'l1',
  lote_pedido_id: 'p1',
  categoria_id: '7',
  descricao: 'Suco',
  observacoes: 'sem gelo | +hortelã',
  agrupador_origem: 'Comanda #12',
  mesa_numero_snapshot: null,
  status_preparo: 'pendente',
  quantidade: 1,
} as PreparationItem;
const ownKey = 'comanda|bar|l1|Suco|sem gelo | +hortelã|Comanda #12||';

test.each<[string, PreparationPrintMode | null, Partial<PreparationItem>]>([
  ['p1|bar|todos', 'por_pedido', {}],
  ['p1|bar|prod:Suco', 'por_produto', {}],
  ['p1|bar|7', 'por_categoria', {}],
  ['p1|bar|desc:Suco', 'por_categoria', { categoria_id: null }],
  ['p1|bar|7', null, {}],
  [ownKey, 'por_pedido', { lote_pedido_id: null }],
])('%s is the key of a ticket (%s)', (key, mode, fields) => {
  expect(preparationGroupKey({ ...unit, ...fields }, mode)).toBe(key);
});

test('without an order, a ticket goes by the line, the item or the items it is for', () => {
  expect(preparationAutoPrintKey({ ...unit, id: 'u2' })).toBe(ownKey);
  const delivery = { ...unit, origem: 'delivery', comanda_item_id: null, delivery_item_id: 'd1' } as const;
  expect(preparationAutoPrintKey(delivery)).toBe(ownKey.replace('comanda|bar|l1', 'delivery|bar|d1'));
  const group = { ...unit, comanda_item_id: null, id: '', ids: ['a', 'b'] };
  expect(preparationAutoPrintKey(group)).toBe(ownKey.replace('l1', 'a,b'));
  expect(preparationStatusPrintKey(unit)).toBe('pendente|comanda|bar|c1||Suco|sem gelo | +hortelã|Comanda #12||');
  expect([preparationAutoPrintKey(null), preparationStatusPrintKey(undefined)]).toEqual(['', '']);
});

test.each<[number, Partial<PreparationItem>]>([
  [3, { quantidade_original: 3 }],
  [1, { quantidade_original: null }],
  [0, { quantidade_original: 3, origem: 'delivery' }],
])('a ticket waits for %i units: %j', (quantity, fields) => {
  expect(comandaItemOriginalQuantity({ ...unit, ...fields })).toBe(quantity);
});

test.each<[PreparationStatus, PreparationStatus[]]>([
  ['cancelado', ['cancelado', 'cancelado']],
  ['entregue', ['entregue', 'entregue']],
  ['pronto', ['pronto', 'entregue']],
  ['preparando', ['pendente', 'pronto']],
  ['entregue', ['cancelado', 'entregue']],
  ['pendente', ['pendente', 'cancelado']],
])('a line is %s when its units are %j', (status, units) => {
  expect(comandaItemStatusOfUnits('preparando', units)).toBe(status);
  expect(comandaItemStatusOfUnits('cancelado', units)).toBe('cancelado');
});

test('an item keeps the time at which it first came to a status', () => {
  const first = preparationStatusTimestamps('pronto', {}, '12:00');
  expect(first).toEqual({ iniciado_em: null, pronto_em: '12:00', entregue_em: null, cancelado_em: null });
  expect(preparationStatusTimestamps('preparando', first, '12:05')).toEqual({ ...first, iniciado_em: '12:05' });
  expect(preparationStatusTimestamps('pronto', first, '12:10')).toEqual(first);
});
