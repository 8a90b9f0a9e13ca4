/*
 * Plays a customer who books without a login, through requests injected into a demo server, while
 * a logged-in owner prepares the shop and looks at what was stored. The server is started anew for
 * each test and closed after it. Most requests go through visit, with bodies from bookingOf, and
 * timesOf shows what a booking, a shift or an absence does to the times on offer.
 */
import type { FastifyInstance } from 'fastify';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { addDays, todaySaoPaulo } from '../../../src/renderer/data/days.ts';
import { weekdayOf } from '../../../src/renderer/scheduling/working-shift-rules.ts';
import { createDemoServer } from '../../../testing/demo-server.ts';
import { logIn } from '../../../testing/server-session.ts';
import { barbearia } from '../../demo/empresas.ts';
import { icaro, tais } from '../../staff/demo/barbearia.ts';

let app: FastifyInstance;
let owner: Awaited<ReturnType<typeof logIn>>;

beforeEach(async () => {
  app = createDemoServer();
  owner = await logIn(app, 'demo', barbearia);
});

// The clock goes back to real time even after a failed test, as one of them fakes the date and the
// next login must not inherit it.
afterEach(() => {
  vi.useRealTimers();
  return app.close();
});

/**
 * Sends no session, just as a customer's browser would. An empty answer, such as the 204 of a
 * cancellation, gives an undefined body, because json() would fail on it.
 */
async function visit(path = '', method: 'GET' | 'POST' | 'DELETE' = 'GET', payload?: object) {
  const answer = await app.inject({ method, url: `/api/agendamentos/publico/figueira-torta${path}`, payload });
  return { status: answer.statusCode, body: answer.body ? answer.json() : undefined };
}

/**
 * Reckoned once when the module loads, far enough ahead that no booking on it has begun.
 */
const day = addDays(todaySaoPaulo(), 9);
const timesOf = async (colaborador_id: string, dia = day) =>
  (await visit(`/horarios-ocupados/${colaborador_id}/${dia}`)).body;

/**
 * Looks the service up on the public page, so its id is one a customer could really have. The end
 * stays 11:00 for whatever start is given: with 19:45 it lies before the start, and the expected
 * refusal is still about the day.
 */
async function bookingOf(nome: string, hora_agendamento_inicio: string) {
  const { servicos } = (await visit()).body;
  return {
    servico_id: servicos.find((servico: { nome: string }) => servico.nome === nome).id,
    colaborador_id: icaro,
    data_agendamento: day,
    hora_agendamento_inicio,
    hora_agendamento_fim: '11:00',
    cliente_nome: 'Amanda',
    cliente_telefone: '(19) 99001-0101',
  };
}

test('a customer books by phone, and cancels', async () => {
  // The offline_id names the try. Sent twice, it gets the first answer again; without it the
  // second request would meet its own booking and fail with HORARIO_OCUPADO.
  const booking = { ...(await bookingOf('Corte e Barba', '10:00')), offline_id: 'first try' };
  expect((await visit('', 'POST', booking)).status).toBe(200);
  expect((await visit('', 'POST', booking)).status, 'the same again, after a lost answer').toBe(200);
  // 10:30 lies inside the stored booking from 10:00 to 11:00, while 19:45 leaves just a quarter of
  // an hour before the shop closes at 20:00.
  expect((await visit('', 'POST', await bookingOf('Barba', '10:30'))).body.erro).toBe('HORARIO_OCUPADO');
  expect((await visit('', 'POST', await bookingOf('Barba', '19:45'))).body.erro).toBe('DIA_INDISPONIVEL');
  // One hour covers two steps of 30 minutes, and each is listed by its start.
  expect((await timesOf(icaro)).horarios_ocupados).toEqual(['10:00', '10:30']);

  const [stored] = (await owner('GET', `/agendamentos?data_inicio=${day}&data_fim=${day}`)).body.data;
  expect(stored).toMatchObject({
    status: 'pendente',
    cliente: { nome: 'Amanda Torres' },
    hora_agendamento_fim: '11:00',
  });

  const found = async (phone: string) => (await visit(`/cliente/${encodeURIComponent(phone)}`)).body.agendamentos;
  // Country code and punctuation make no difference to whose number it is, but a fragment such as
  // 55 finds nobody. The name is the one typed at the booking, not the registered Amanda Torres
  // seen above.
  expect((await found('+55 19 99001-0101'))[0]).toMatchObject({ id: stored.id, cliente_nome: 'Amanda', valor: 75 });
  expect(await found('55')).toEqual([]);
  // The last digit differs, so the appointment is not found, although its id is right.
  expect((await visit(`/agendamento/${stored.id}/telefone/19990010102`, 'DELETE')).status).toBe(404);
  expect((await visit(`/agendamento/${stored.id}/telefone/19990010101`, 'DELETE')).status).toBe(204);
  expect((await timesOf(icaro)).horarios_ocupados).toEqual([]);

  // What is still to be paid for stays on the list of open comandas.
  const { cliente, servico_id, colaborador_id } = stored;
  // The desk may book in the past, which gives an appointment whose start already lies behind the
  // clock.
  const yesterday = { data_agendamento: addDays(todaySaoPaulo(), -1), hora_agendamento_inicio: '07:00' };
  const booked = { cliente_id: cliente.id, servico_id, colaborador_id, ...yesterday, hora_agendamento_fim: '07:30' };
  const { id } = (await owner('POST', '/agendamentos', booked)).body.agendamentos[0];
  expect((await visit(`/agendamento/${id}/telefone/19990010101`, 'DELETE')).body.erro).toBe('AGENDAMENTO_INICIADO');
});

test('who pays before their time keeps it online, while the desk can give it away', async () => {
  // It is 09:00 in São Paulo on the booked day, before the 10:30 start. Only Date is faked, so the
  // server's own timers go on running.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.parse(`${day}T09:00:00-03:00`) });
  // A new login, because the session of beforeEach began nine days earlier by this clock.
  owner = await logIn(app, 'demo', barbearia);
  // The desk books for a registered customer by id, so the name and phone of the online form are
  // left out.
  const { cliente_nome, cliente_telefone, ...time } = await bookingOf('Barba', '10:30');
  const booked = { ...time, cliente_id: (await owner('GET', '/clientes?search=Amanda')).body[0].id };
  const bookAtDesk = async () => (await owner('POST', '/agendamentos', booked)).body;
  const { id } = (await bookAtDesk()).agendamentos[0];
  // 3500 centavos pay the one line of 35.00 in full, and the register need not be opened for PIX
  // Online.
  const pagamentos = [{ metodo: 'pix_online', valor_centavos: 3500 }];
  const line = { tipo_item: 'servico', descricao_snapshot: 'Barba', quantidade: 1, valor_unitario: 35, ordem: 1 };
  await owner('POST', `/agendamentos/${id}/itens`, line);
  expect((await owner('POST', `/agendamentos/${id}/converter`, { pagamentos })).status).toBe(200);

  // The paid appointment is concluded before it has begun, yet it still takes its step online.
  expect((await timesOf(icaro)).horarios_ocupados).toEqual(['10:30']);
  expect((await visit('', 'POST', await bookingOf('Barba', '10:30'))).body.erro).toBe('HORARIO_OCUPADO');
  expect((await bookAtDesk()).criados).toBe(1);
});

// Each row spoils one field of a booking that is otherwise valid, so the 400 can be put down to
// that field. The list of days would read like a proper day if it were merely turned into text,
// and the 30th of February lies in the coming year so that it cannot be refused as past.
test.each([
  ['notes that are no text', { observacoes: { aqui: 1 } }],
  ['endless notes', { observacoes: 'a'.repeat(1001) }],
  ['an endless name', { cliente_nome: 'a'.repeat(101) }],
  ['an endless name of the try', { offline_id: 'a'.repeat(1000) }],
  ['a list of days', { data_agendamento: [day] }],
  ['a day that no calendar has', { data_agendamento: `${new Date().getFullYear() + 1}-02-30` }],
])('who books with %s is refused', async (_case, changes) => {
  const { status } = await visit('', 'POST', { ...(await bookingOf('Barba', '10:00')), ...changes });
  expect(status).toBe(400);
});

test('a member is offered within both the shop’s hours and their own', async () => {
  const weekday = weekdayOf(day)?.key;
  const shift = { entrada: '08:00', saida: '17:00', intervalo_inicio: '12:00', intervalo_fim: '13:00' };
  // Posts a single weekday, which leaves the member without hours on the other six.
  const work = (hours: object) => owner('POST', `/colaboradores/${icaro}/horarios-trabalho`, { horarios: [hours] });
  await work({ dia_semana: weekday, ativo: true, ...shift });
  // The shop is open from 09:00 to 20:00 and the member works from 08:00 to 17:00, so the later
  // start and the earlier end count. The break from 12:00 to 13:00 takes two steps.
  expect(await timesOf(icaro)).toMatchObject({
    horarios_ocupados: ['12:00', '12:30'],
    dia_indisponivel: false,
    abertura_hora: '09:00',
    fechamento_hora: '17:00',
  });
  expect((await visit('', 'POST', await bookingOf('Barba', '12:30'))).body.erro).toBe('HORARIO_OCUPADO');
  expect((await visit('', 'POST', await bookingOf('Barba', '17:00'))).body.erro).toBe('DIA_INDISPONIVEL');
  expect((await timesOf(icaro, addDays(day, 1))).dia_indisponivel, 'a day off').toBe(true);
  // As an end, 00:00 means the close of the day and not its beginning; the shop's 20:00 is then
  // the earlier of the two.
  await work({ dia_semana: weekday, ativo: true, ...shift, saida: '00:00' });
  expect((await timesOf(icaro)).fechamento_hora, 'until midnight').toBe('20:00');
  // With no active weekday left, the member's hours no longer limit anything, and the day that was
  // off a moment ago is offered.
  await work({ dia_semana: weekday, ativo: false });
  expect((await timesOf(icaro, addDays(day, 1))).dia_indisponivel, 'without any working day').toBe(false);
});

test('closed days, holidays and absences are not offered', async () => {
  const settings = '/agendamentos/configuracoes';
  const absence = { colaborador_id: tais, motivo: null, data: day };
  // An absence from 12:15 takes the whole step that began at 12:00, since a step is either free or
  // taken.
  const lunch = { tipo: 'temporaria', horario_inicio: '12:15', horario_termino: '13:00' };
  await owner('POST', `${settings}/ausencias`, { ...absence, ...lunch });
  expect(await timesOf(tais)).toEqual({
    horarios_ocupados: ['12:00', '12:30'],
    dia_indisponivel: false,
    intervalo_minutos: 30,
    abertura_hora: '09:00',
    fechamento_hora: '20:00',
  });
  // The last day of a holiday belongs to it: day + 2 is still closed, and for this member alone.
  const holiday = { tipo: 'ferias', data_inicio: day, data_termino: addDays(day, 2) };
  await owner('POST', `${settings}/ausencias`, { ...absence, ...holiday });
  expect((await timesOf(tais, addDays(day, 2))).dia_indisponivel).toBe(true);
  expect((await timesOf(icaro, addDays(day, 2))).dia_indisponivel).toBe(false);

  // Unlike an absence, this closes the day for the whole shop.
  await owner('POST', `${settings}/feriados`, { descricao: 'Padroeira', data: day });
  expect((await timesOf(icaro)).dia_indisponivel).toBe(true);
  expect((await visit('', 'POST', await bookingOf('Barba', '15:00'))).body.erro).toBe('DIA_INDISPONIVEL');

  // The settings are posted back whole with one change each. As they were read before the link was
  // switched off, the last post switches it on again.
  const general = (await owner('GET', settings)).body;
  expect((await owner('POST', settings, { ...general, link_agendamento: 'com espaço' })).status).toBe(400);
  await owner('POST', settings, { ...general, link_ativado: false });
  expect((await visit()).status).toBe(404);
  const named = await owner('POST', settings, { ...general, link_agendamento: '' });
  expect(named.body.link_agendamento, 'of one without').toBe('barbearia-figueira-torta');
});
