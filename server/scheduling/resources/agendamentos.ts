/*
 * Lists, books, edits and deletes a company's appointments over REST. The list and booking
 * handlers demand a permission first, while edit and delete fetch the record through
 * getAppointment before touching anything. Records go out through appointmentReader, and the rules
 * of booking, times, billing and removal are left to the imported modules.
 */
import { isBooked } from '../../../src/renderer/scheduling/booking/appointment-time-rules.ts';
import { Refusal } from '../../frame/refusal.ts';
import type { Resource } from '../../frame/resource.ts';
import { getAppointment, onlyOwnAppointments, onlyOwnComandas } from '../appointment-access.ts';
import { type AgendamentoBody, book } from '../appointment-booking.ts';
import { appointmentReader } from '../appointment-reader.ts';
import { removeAppointments } from '../appointment-removal.ts';
import { demandTime } from '../appointment-times.ts';
import { handOverService, openComandaTotals } from '../comanda-billing.ts';
import { tellNewAppointment } from '../live-message.ts';
import { type Agendamento, agendamentos } from '../records/agendamentos.ts';

export const agendamentosResource: Resource = ({ routes, store: { everything }, channels }) => {
  routes.get('/agendamentos', (call) => {
    const { caller, company, query } = call;
    caller.demandPermission('agendamentos:listar');
    const asComandas = query.modo_comandas === 'true';
    const own = asComandas ? onlyOwnComandas(call) : onlyOwnAppointments(call);
    // An empty colaborador_id in the query counts as none, so it doesn't become an id to look for.
    const asked = query.colaborador_id || undefined;
    // Whoever is held to their own records can't widen the filter by asking: own 'a' and asked 'b'
    // gives an empty list, own 'a' alone gives 'a', and without own the asked id stands. Records
    // marked avulso are left out unless the query includes them.
    const found = company.page(
      agendamentos,
      {
        where: {
          data_agendamento: { from: query.data_inicio || undefined, to: query.data_fim || undefined },
          status: query.status || undefined,
          cliente_id: query.cliente_id || undefined,
          colaborador_id: own && asked && asked !== own ? [] : (own ?? asked),
          avulso: query.incluir_avulsos === 'true' ? undefined : false,
        },
        search: query.search,
        sort: 'data_agendamento',
      },
      { page: query.page, perPage: query.perPage ?? '100' },
    );
    const read = appointmentReader(everything, company);
    if (!asComandas) return { ...found, data: found.data.map(read) };
    const totals = openComandaTotals(company, found.data);
    // Only a missing total falls back to the appointment's own valor; a total of 0 is kept. The
    // spread makes a copy, so the found record stays as it was.
    return { ...found, data: found.data.map((one) => read({ ...one, valor: totals.get(one.id) ?? one.valor })) };
  });

  routes.withBody<AgendamentoBody>().post('/agendamentos', (call) => {
    const { caller, company, body } = call;
    caller.demandPermission('agendamentos:listar');
    const booked = book(call, body);
    // Comes after book, so a booking that throws announces nothing.
    tellNewAppointment(channels, company);
    const recorrencia = Boolean(body.recorrencia);
    return {
      mensagem: recorrencia ? 'Agendamentos criados com sucesso.' : 'Agendamento criado com sucesso.',
      recorrencia,
      criados: booked.agendamentos.length,
      serie_recorrencia_id: booked.agendamentos[0]?.serie_recorrencia_id ?? null,
      conflitos: booked.conflitos,
      agendamentos: booked.agendamentos.map(appointmentReader(everything, company)),
    };
  });

  routes.withBody<EdicaoBody>().patch('/agendamentos/:id', (call) => {
    const { company, params, body } = call;
    const before = getAppointment(call, params.id);
    // Sending the unchanged status back is allowed, so a billed appointment can still have its
    // other fields edited.
    if (before.venda_id && body.status && body.status !== before.status) {
      throw new Refusal(409, 'COMANDA_FATURADA', 'A comanda deste agendamento já foi faturada.');
    }
    const changes = changedFields(body);
    // The merged record serves the checks; only the changes are written.
    const after = { ...before, ...changes };
    const takesTime = !after.avulso && isBooked(after);
    // An appointment that becomes booked again needs the check even with its old date and hour,
    // since it held no time until now.
    if (takesTime && (body.data_agendamento || body.hora_agendamento_inicio || !isBooked(before))) {
      demandTime(company, after);
    }
    // Runs before the update and gets the record as it was, still with its former colaborador_id.
    if (changes.colaborador_id) handOverService(company, before, changes.colaborador_id);
    return appointmentReader(everything, company)(company.update(agendamentos, before.id, changes));
  });

  routes.delete('/agendamentos/:id', (call) => {
    const { caller, params, query } = call;
    const withComanda = query.excluir_comanda === 'true';
    const withSale = query.cancelar_venda === 'true';
    // Checked before anything is removed.
    if (withComanda || withSale) caller.demandPermission('agendamentos:excluir_comanda');
    removeAppointments(call, getAppointment(call, params.id), {
      withComanda,
      withSale,
      withLater: query.scope === 'future',
    });
  });
};

/**
 * Copies five fields by name, so whatever else a body holds never reaches the record. Empty values
 * drop out too: an empty status with a start of '09:00' changes just the start, and no field can
 * be cleared this way.
 */
function changedFields(body: EdicaoBody): Partial<Agendamento> {
  const { status, data_agendamento, hora_agendamento_inicio, hora_agendamento_fim, colaborador_id } = body;
  return {
    ...(status && { status }),
    ...(data_agendamento && { data_agendamento }),
    ...(hora_agendamento_inicio && { hora_agendamento_inicio }),
    ...(hora_agendamento_fim && { hora_agendamento_fim }),
    ...(colaborador_id && { colaborador_id }),
  };
}

type EdicaoBody = Partial<
  Pick<
    Agendamento,
    'status' | 'data_agendamento' | 'hora_agendamento_inicio' | 'hora_agendamento_fim' | 'colaborador_id'
  >
>;
