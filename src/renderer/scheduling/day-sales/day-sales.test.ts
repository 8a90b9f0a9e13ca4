/*
 * Checks how closed comandas are grouped into sales, how refunded ones drop out, which comandas a
 * day lists and whose name they show. Amounts go in as reais and are expected back in centavos.
 * Appointments are built through `normalizeAgendamento`, so that the functions get them in their
 * normalized shape.
 */
import { expect, test } from 'vitest';
import type { VendaDetalhe } from '../../sales/venda-record.ts';
import { type AgendamentoRecebido, normalizeAgendamento } from '../agendamento-record.ts';
import { comandasOf, latestFirst, resolveComandaClientName } from './day-comandas.ts';
import { daySales, type SalesGroup, standingSales } from './sales-groups.ts';

/**
 * `fields` is spread last, so a test can override the id, day and status given here.
 */
const appointment = (fields: Partial<AgendamentoRecebido>) =>
  normalizeAgendamento({ id: '1', data_agendamento: '2026-03-10', status: 'concluido', ...fields });
const cut = { servico_id: 's', servico_nome: 'Corte', valor: 50 };

test('a sale counts by its lines and by its own payments, and one that is not read yet by its appointment', () => {
  const concluded = [
    appointment({ id: '1', venda_id: 'v1', ...cut }),
    appointment({ id: '2', venda_id: 'v2', ...cut, valor: 20 }),
    appointment({ id: '3', venda_id: 'v3', ...cut }),
  ];
  // Lines and payments both come to 95.5, leaving aside the pix one marked `abatimento`. That one
  // is expected in no group; otherwise the 65.5 under `prazo` would count twice.
  const sold = {
    itens: [
      { servicoId: 's', descricao: 'Corte', valorTotal: 30, quantidade: 1 },
      { servicoId: 't', descricao: 'Barba', valorTotal: 25.5, quantidade: 1 },
      { produtoId: 'p', produto: { nome: 'Pomada' }, valorTotal: 40, quantidade: 2.5 },
    ],
    pagamentos: [
      { metodo: 'dinheiro', valor: 10 },
      { metodo: 'dinheiro', valor: 20 },
      { metodo: 'prazo', valor: 65.5 },
      { metodo: 'pix', valor: 65.5, metadados: { abatimento: true } },
    ],
  };
  const goodsOnly = { itens: [{ produtoId: 'p', descricao: 'Pomada', valorTotal: 20, quantidade: 0 }], pagamentos: [] };
  const sales = new Map([
    ['v1', sold],
    ['v2', goodsOnly],
  ] as unknown as [string, VendaDetalhe][]);

  const { servicos, produtos, pagamentos } = daySales(concluded, sales, (code) => code);
  const short = (groups: SalesGroup[]) =>
    groups.map(({ nome, totalCentavos, quantidade }) => [nome, totalCentavos, quantidade]);
  // 'Corte' is 30 from the line of v1 plus 50 from the appointment of v3, which isn't in the map.
  // v2 was read and has no service line, so its 20 is not counted here.
  expect(short(servicos)).toEqual([
    ['Corte', 8000, 2],
    ['Barba', 2550, 1],
  ]);
  // The amounts 40 and 20 make 6000, but the quantities 2.5 and 0 come to 4, so they are not
  // simply added.
  expect(short(produtos)).toEqual([['Pomada', 6000, 4]]);
  // The largest total comes first. v2 has no payments and gets a group of its own; v3, not read
  // yet, appears in none.
  expect(short(pagamentos)).toEqual([
    ['prazo', 6550, 1],
    ['dinheiro', 3000, 2],
    ['Sem pagamento', 2000, 1],
  ]);
  // Payments by one method share a group but stay separate entries.
  expect(pagamentos[1]?.entries.map(({ valorCentavos }) => valorCentavos)).toEqual([1000, 2000]);
});

test('a refunded sale is none of the day', () => {
  const concluded = ['v1', 'v2'].map((venda_id, index) => appointment({ id: index, venda_id, ...cut }));
  const paidBy = (statusPagamento: string) => ({
    itens: [],
    pagamentos: [{ metodo: 'pix', valor: 50, statusPagamento }],
  });
  const sales = new Map(Object.entries({ v1: paidBy('estornado'), v2: paidBy('aprovado') }));
  const standing = standingSales(concluded, sales as unknown as Map<string, VendaDetalhe>);
  expect(standing.map(({ venda_id }) => venda_id)).toEqual(['v2']);
});

test('the comandas of a day, the latest first', () => {
  const list = [
    appointment({ id: 'a', status: 'confirmado', hora_agendamento_inicio: '09:00' }),
    appointment({ id: 'b', status: 'pendente', hora_agendamento_inicio: '14:30' }),
    appointment({ id: 'c', status: 'cancelado' }),
    appointment({ id: 'd', status: 'Concluido' as 'concluido' }),
    appointment({ id: 'e', status: 'confirmado', data_agendamento: '2026-03-11' }),
  ];
  const ids = (kind: 'aberta' | 'fechada', day: string) => latestFirst(comandasOf(list, kind, day)).map(({ id }) => id);
  expect(ids('aberta', '2026-03-10')).toEqual(['b', 'a']);
  // With no day given, 'e' joins and leads because its day is later. The cancelled 'c' is in
  // neither kind.
  expect(ids('aberta', '')).toEqual(['e', 'b', 'a']);
  expect(ids('fechada', '2026-03-10')).toEqual(['d']);
});

// The swapped case has 'taís ' in lower case with a trailing space, which must still match 'Taís'
// among the staff.
test.each([
  ['the customer', { cliente_nome: 'Caio', colaborador_id: '7', colaborador_nome: 'Taís' }, 'Caio'],
  ['names that were swapped', { cliente_nome: 'taís ', colaborador_id: '7', colaborador_nome: 'Caio' }, 'Caio'],
  ['a walk-in', { cliente_nome: 'Taís', colaborador_id: '7', colaborador_nome: 'Caio', avulso: true }, 'Taís'],
  ['nobody performs it', { cliente_nome: 'Taís' }, 'Taís'],
])('whose comanda it is: %s', (_, fields, name) => {
  expect(resolveComandaClientName(appointment(fields), ['Taís', 'Ícaro'])).toBe(name);
});
