import { expect, test } from 'vitest';
import type { Mesa } from '../comanda-record.ts';
import { filterMesas, type MesaFilter, seatComandas } from './mesa-filter.ts';

const mesas = [
  { numero: '1', nome: 'Deck', status: 'livre', comandas_abertas: 2 },
  { numero: '100', nome: null, status: 'reservada' },
] as Mesa[];

test.each<[MesaFilter, string[]]>([
  [{ search: 'deck 01', status: 'all' }, ['1']],
  [{ search: '010', status: 'all' }, ['100']],
  [{ search: '', status: 'livre' }, ['1']],
  [{ search: '', status: 'vencido' }, []],
])('%j finds %j', (filter, numbers) => {
  expect(filterMesas(seatComandas(mesas, []), filter).map(({ mesa }) => mesa.numero)).toEqual(numbers);
});
