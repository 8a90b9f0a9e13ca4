import { expect, test } from 'vitest';
import type { Comanda } from '../comanda-record.ts';
import { type ComandaFilter, filterComandas, findComandaByCode } from './comanda-filter.ts';

const stay = { checkin_previsto: '2026-03-10T14:00', checkout_previsto: '2026-03-15T12:00' };
const comandas = [
  { numero: '0001', status: 'aberta', cliente_nome: 'Marina', data_abertura: '2026-03-10T23:50', ...stay },
  { numero: '0010', status: 'fechada', cartao_numero: '1', data_abertura: '2026-03-11T00:00' },
  { numero: '0011', status: 'aberta', cartao_numero: '77', cartao_codigo_barras: 'TAM-77' },
] as Partial<Comanda>[] as Comanda[];

const found = (filter: Partial<ComandaFilter>, isLodging = false) =>
  filterComandas(comandas, { search: '', status: 'all', from: '', to: '', ...filter }, isLodging).map(
    ({ numero }) => numero,
  );

test.each<[Partial<ComandaFilter>, string[]]>([
  [{ search: '01' }, ['0001', '0010']],
  [{ search: '01', status: 'fechada' }, ['0010']],
  [{ search: ' MARI ' }, ['0001']],
  [{ search: 'tam-' }, ['0011']],
  [{ to: '2026-03-10' }, ['0001', '0011']],
  [{ from: '2026-03-11' }, ['0010', '0011']],
])('%j finds %j', (filter, numbers) => {
  expect(found(filter)).toEqual(numbers);
});

test('in a lodging the period asks for the stay', () => {
  expect(found({ from: '2026-03-12', to: '2026-03-20' }, true)).toContain('0001');
  expect(found({ from: '2026-03-16', to: '2026-03-20' }, true)).toEqual(['0010', '0011']);
});

test.each([
  ['tam-77', '0011', false],
  ['1', '0010', false],
  ['11', '0011', true],
  ['TAM-7', undefined, undefined],
])('the code %s is comanda %s', (code, numero, mayBeCard) => {
  const found = findComandaByCode(comandas, code);
  expect([found?.comanda.numero, found?.mayBeCard]).toEqual([numero, mayBeCard]);
});

test('a number that two stations gave leads to no single comanda, but the card of one does', () => {
  const twice = [
    ...comandas,
    { ...comandas[2], id: 'offline', cartao_numero: null, cartao_codigo_barras: null } as Comanda,
  ];
  expect(findComandaByCode(twice, '11')).toMatchObject({ isOneOfSeveral: true });
  expect(findComandaByCode(twice, '77')).toMatchObject({ isOneOfSeveral: false });
});
