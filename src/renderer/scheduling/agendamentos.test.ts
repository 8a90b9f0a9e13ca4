/*
 * Checks how server answers become appointments and which requests listing, creating and deleting
 * send. The first three tests feed literals to the normalizer and look at names and fields. The
 * other two call answerCalls before the function under test, since it sets up the answer that the
 * request gets; the last one then reads the sent requests from the array it returned.
 */
import { expect, test } from 'vitest';
import { answerCalls } from '../../../testing/server-answers.ts';
import { customerNames, normalizeAgendamento, withKnownNames } from './agendamento-record.ts';
import { criarAgendamento, excluirAgendamento, listarAgendamentos } from './agendamentos.ts';

/**
 * The empty servico_nome is deliberate: the first test expects "Serviço não informado" in its
 * place.
 */
const flat = {
  id: 7,
  data_agendamento: '2026-03-10T00:00:00.000Z',
  hora_agendamento: '14:00',
  status: 'confirmado',
  valor: '150.00',
  cliente_nome: 'Ana',
  servico_id: 3,
  servico_nome: '',
  colaborador_id: 9,
  colaborador_nome: 'Bruno',
} as const;

test('flat and nested answers give the same appointment', () => {
  // Same appointment in the other shape: string ids, a numeric price, a bare date, another field
  // for the start, and a service without any name instead of an empty one.
  const nested = {
    id: '7',
    data_agendamento: '2026-03-10',
    hora_agendamento_inicio: '14:00',
    status: 'confirmado',
    valor: 150,
    cliente: { nome: 'Ana' },
    servico: { id: '3' },
    colaborador: { id: '9', nome: 'Bruno' },
  } as const;
  const normalized = normalizeAgendamento(flat);
  expect(normalized).toEqual(normalizeAgendamento(nested));
  // The comparison above would also pass if both shapes were misread alike, so the values
  // themselves are pinned here.
  expect(normalized).toMatchObject({
    valor: 150,
    cliente: { nome: 'Ana' },
    servico: { id: '3', nome: 'Serviço não informado' },
    colaborador: { id: '9', nome: 'Bruno' },
  });
});

test.each([
  ['Amanda', 'Amanda Torres', 'Amanda Torres'],
  ['JOSE  da Silva', 'José Maria da Silva', 'José Maria da Silva'],
  ['Rosa Torres', 'Amanda Torres', 'Rosa Torres (Amanda Torres)'],
])('who books as "%s" with the number of %s is shown as "%s"', (cliente_nome, nome, shown) => {
  // The later keys override flat's "Ana", so one record carries both the name typed for the
  // booking and the customer's own.
  expect(customerNames(normalizeAgendamento({ ...flat, cliente: { nome }, cliente_nome }))).toBe(shown);
});

test('an answer without names keeps those that are known', () => {
  const known = normalizeAgendamento(flat);
  const answer = normalizeAgendamento({ id: 7, data_agendamento: '2026-03-11', status: 'cancelado' });
  expect(withKnownNames(answer, known)).toMatchObject({
    data_agendamento: '2026-03-11',
    status: 'cancelado',
    cliente: { nome: 'Ana' },
    colaborador: { nome: 'Bruno' },
  });
});

test.each([
  ['one appointment', flat, { criados: 1, recorrencia: false, mensagem: 'Agendamento criado com sucesso.' }],
  ['a series without a count', { recorrencia: true, agendamentos: [flat, flat] }, { criados: 2, recorrencia: true }],
])('a creation answers %s', async (_case, answer, result) => {
  answerCalls(answer);
  const created = await criarAgendamento({} as never);
  expect(created).toMatchObject({ ...result, conflitos: [] });
  expect(created.agendamentos[0]?.cliente.nome).toBe('Ana');
});

test('only what is given is asked', async () => {
  const sent = answerCalls({ data: [] });
  // The empty search and page 0 are left out, but incluir_avulsos=false is sent, because
  // listarAgendamentos passes its flags around filledFields.
  await listarAgendamentos({ search: '', data_inicio: '2026-03-01', incluir_avulsos: false, page: 0, perPage: 200 });
  await excluirAgendamento('a/b');
  // Here cancelarVenda goes through filledFields, so its false is dropped from the expected
  // request.
  await excluirAgendamento('7', 'future', { excluirComanda: true, cancelarVenda: false });
  expect(sent).toEqual([
    'GET /agendamentos?data_inicio=2026-03-01&incluir_avulsos=false&perPage=200',
    'DELETE /agendamentos/a%2Fb?scope=single',
    'DELETE /agendamentos/7?scope=future&excluir_comanda=true',
  ]);
});
