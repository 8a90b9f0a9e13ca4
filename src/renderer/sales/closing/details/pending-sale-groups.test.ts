import { expect, test } from 'vitest';
import type { VendaBusca } from '../../venda-record.ts';
import { spanOf } from '../shift-summary.ts';
import { groupByCustomer, pendingSalesWithin, type Shift, shiftDays } from './pending-sale-groups.ts';

// From 08:00:00 to 22:30:00 in São Paulo.
const periodo = { inicio: '2025-03-05T11:00:00.400Z', fim: '2025-03-06T01:30:00.000Z' };

const sale = (time: string, cliente: string | null, valorTotal: number, statusPagamento = 'pendente') =>
  ({ dataCriacao: `05/03/2025 ${time}`, cliente, valorTotal, quantidadeItens: 2, statusPagamento }) as VendaBusca;

test('the pending sales of a shift, from its first second to its last, are summed by customer', () => {
  const found = [
    sale('22:30:01', 'Ana', 70),
    sale('22:30:00', null, 5),
    sale('08:00:00', 'Ana', 10),
    sale('15:20:00', 'Ana', 15.5, 'aprovado parcial'),
    sale('12:00:00', 'Ana', 80, 'aprovado'),
    sale('07:59:59', 'Ana', 90),
    sale('sem hora', 'Ana', 60),
  ];
  expect(groupByCustomer(pendingSalesWithin(found, spanOf(periodo)))).toMatchObject([
    { name: 'Cliente não identificado', total: 5, items: 2, lastTime: '22:30' },
    { name: 'Ana', total: 25.5, items: 4, lastTime: '15:20' },
  ]);
});

test.each<[Shift, string]>([
  [{ periodo, caixaAberto: false }, '2025-03-05'],
  [{ data: '07/03/2025', caixaAberto: false }, '2025-03-09'],
  [{ data: '07/03/2025', caixaAberto: true }, '2025-03-07'],
  [{ data: '2025-3', caixaAberto: true }, '2025-03-01'],
])('the day searched for %j', (shift, day) => {
  expect(shiftDays(shift, '2025-03-10')).toEqual({ startDate: day, endDate: day });
});
