/*
 * Books appointments, alone or as a series, and opens comandas for customers who have no
 * appointment. A booking needs a known customer, a known service and a member of staff, and its
 * time is checked against the member's other appointments before it is stored. A series goes
 * through that same check date by date and reports the refused dates beside the booked ones. A
 * walk-in takes a separate path, which asks for a name and leaves the member's other appointments
 * out of account.
 */
import { randomUUID } from 'node:crypto';
import { clientes } from '../customers/records/clientes.ts';
import { Refusal } from '../frame/refusal.ts';
import type { LoggedInCall } from '../frame/resource.ts';
import { servicos } from '../products/records/servicos.ts';
import { demandTime } from './appointment-times.ts';
import { type Agendamento, agendamentos, newAgendamento } from './records/agendamentos.ts';

type Horario = Pick<Agendamento, 'data_agendamento' | 'hora_agendamento_inicio' | 'hora_agendamento_fim'>;

export interface AgendamentoBody extends Horario {
  cliente_id?: string;
  servico_id?: string;
  colaborador_id?: string;
  observacoes?: string | null;
  status?: 'confirmado';
  recorrencia?: {
    tipo: NonNullable<Agendamento['recorrencia_tipo']>;
    quantidade: number;
    /** The first one included. */
    ocorrencias: Horario[];
  } | null;
  criar_notificacoes?: boolean;
  /** A comanda without an appointment. */
  avulso?: boolean;
  cliente_nome?: string;
  cliente_telefone?: string;
}

interface Booked {
  agendamentos: Agendamento[];
  /** The dates of a series that could not be booked, with the reason. */
  conflitos: (Horario & { mensagem: string })[];
}

export function book(call: LoggedInCall, body: AgendamentoBody): Booked {
  if (body.avulso) return { agendamentos: [openWalkIn(call, body)], conflitos: [] };

  const { company } = call;
  // An absent id and an id that finds nothing both end up falsy here, so the check below refuses
  // them alike.
  const cliente = body.cliente_id && company.find(clientes, body.cliente_id);
  const servico = body.servico_id && company.find(servicos, body.servico_id);
  if (!cliente || !servico || !body.colaborador_id) {
    throw new Refusal(400, 'DADOS_INVALIDOS', 'Informe o cliente, o serviço e o colaborador.');
  }
  // Names, phone and price are copied onto the appointment.
  const shared = {
    cliente_id: cliente.id,
    cliente_nome: cliente.nome,
    cliente_telefone: cliente.telefone,
    servico_id: servico.id,
    servico_nome: servico.nome,
    colaborador_id: body.colaborador_id,
    observacoes: body.observacoes ?? null,
    valor: servico.preco,
  };
  // The time is checked before the insert. There is no id yet, so demandTime leaves none of the
  // member's appointments out of the comparison.
  const add = (horario: Horario, series: Partial<Agendamento> = {}) => {
    const wanted = { ...shared, ...timeOf(horario), ...series };
    demandTime(company, wanted);
    return company.insert(agendamentos, newAgendamento(wanted));
  };
  return body.recorrencia ? bookSeries(body.recorrencia, add) : { agendamentos: [add(body)], conflitos: [] };
}

function bookSeries(
  { tipo, ocorrencias }: NonNullable<AgendamentoBody['recorrencia']>,
  add: (horario: Horario, series: Partial<Agendamento>) => Agendamento,
): Booked {
  if (!Array.isArray(ocorrencias) || ocorrencias.length < 2 || ocorrencias.length > 36) {
    throw new Refusal(400, 'DADOS_INVALIDOS', 'Uma recorrência tem de 2 a 36 atendimentos.');
  }
  const series = { serie_recorrencia_id: randomUUID(), recorrencia_tipo: tipo };
  const booked: Booked = { agendamentos: [], conflitos: [] };
  // Each date is stored before the next is checked. The index is the place in the requested list,
  // so a refused date leaves a gap: with the second of three refused, 0 and 2 are stored.
  ocorrencias.forEach((horario, recorrencia_indice) => {
    try {
      booked.agendamentos.push(add(horario, { ...series, recorrencia_indice }));
    } catch (error) {
      // A refusal costs the series one date, while any other error ends the whole booking.
      if (!(error instanceof Refusal)) throw error;
      booked.conflitos.push({ ...timeOf(horario), mensagem: error.message });
    }
  });
  // A series in which every date was refused is an error, not an empty success.
  if (booked.agendamentos.length === 0) {
    throw new Refusal(409, 'HORARIO_OCUPADO', 'Nenhum dos horários da recorrência está livre.');
  }
  return booked;
}

function openWalkIn({ caller, company }: LoggedInCall, body: AgendamentoBody): Agendamento {
  const { cliente_id, cliente_nome, cliente_telefone } = body;
  const horario = timeOf(body);
  if (!cliente_nome?.trim()) throw new Refusal(400, 'DADOS_INVALIDOS', 'Informe o cliente da comanda.');
  // The times are compared as text, which follows the clock as long as both are written hh:mm with
  // leading zeros.
  if (horario.hora_agendamento_fim && horario.hora_agendamento_fim < horario.hora_agendamento_inicio) {
    throw new Refusal(400, 'HORARIO_INVALIDO', 'A hora de término deve ser maior que a hora de início.');
  }
  // A comanda opened by a "colaborador" is theirs. For other roles it starts without a member of
  // staff.
  const { papel, id } = caller.account;
  return company.insert(
    agendamentos,
    newAgendamento({
      ...horario,
      avulso: true,
      cliente_id: cliente_id || null,
      cliente_nome,
      cliente_telefone: cliente_telefone ?? null,
      colaborador_id: papel === 'colaborador' ? id : null,
    }),
  );
}

/**
 * Picks the three fields alone, so nothing else of a body reaches the record, and turns an empty
 * end into null.
 */
function timeOf({ data_agendamento, hora_agendamento_inicio, hora_agendamento_fim }: Horario): Horario {
  return { data_agendamento, hora_agendamento_inicio, hora_agendamento_fim: hora_agendamento_fim || null };
}
