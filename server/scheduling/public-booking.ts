/*
 * Takes bookings from the public page and finds a phone number's appointments. bookOnline checks
 * the name and phone, then the service and its performer, then the time, and writes only after
 * those checks, so a refusal leaves no new customer behind. Both exported functions compare phones
 * by their national digits, so differently written numbers still meet.
 */
import { localDay } from '../../src/renderer/data/days.ts';
import { onlyDigits } from '../../src/renderer/data/digits.ts';
import { hhmmToMinutes, minutesToHhmm } from '../../src/renderer/data/time-of-day.ts';
import { type Cliente, clientes, newCliente } from '../customers/records/clientes.ts';
import { demandTexts } from '../frame/demand-texts.ts';
import type { Records } from '../frame/records.ts';
import { Refusal } from '../frame/refusal.ts';
import type { Store } from '../frame/store.ts';
import { isCalendarDay, overlap } from './appointment-times.ts';
import { dayAvailability } from './day-availability.ts';
import { performedServices, performersOf } from './performed-services.ts';
import { type Agendamento, agendamentos, newAgendamento } from './records/agendamentos.ts';

export interface BookingBody {
  servico_id: string;
  colaborador_id: string;
  data_agendamento: string;
  hora_agendamento_inicio: string;
  /**
   * bookOnline does not read this: it works out the end from the service's own length.
   */
  hora_agendamento_fim: string;
  cliente_nome: string;
  cliente_telefone: string;
  observacoes?: string;
  offline_id?: string;
}

/** A customer books from the public page; someone in the shop still has to accept it. */
export function bookOnline(store: Store, company: Records, body: BookingBody): Agendamento {
  demandTexts(body, {
    ...{ cliente_nome: 100, cliente_telefone: 30, observacoes: 1000 },
    ...{ data_agendamento: 10, hora_agendamento_inicio: 5 },
  });
  const { colaborador_id, data_agendamento, hora_agendamento_inicio, cliente_telefone } = body;
  // Trimmed first, so that a name of spaces alone is refused as missing.
  const cliente_nome = body.cliente_nome?.trim();
  if (!cliente_nome || !isPhone(cliente_telefone)) {
    throw new Refusal(400, 'DADOS_INVALIDOS', 'Informe seu nome e um número de WhatsApp com DDD.');
  }
  const servico = performedServices(store, company).find(({ id }) => id === body.servico_id);
  // The service must be bookable and this member of staff must be among its performers. Both
  // failures get the same answer.
  if (!servico || !performersOf(store, company, servico.id).some(({ id }) => id === colaborador_id)) {
    throw new Refusal(404, 'NAO_ENCONTRADO', 'Este serviço não está disponível com este profissional.');
  }
  const start = hhmmToMinutes(hora_agendamento_inicio ?? '');
  // A service without a length, or with 0, takes 30 minutes. A 45-minute service at 14:00 runs
  // from 840 to 885, which is 14:45.
  const end = start + (servico.tempo_estimado_minutos || 30);
  demandAvailable(company, colaborador_id, data_agendamento, { start, end });

  // A known customer is reused and keeps the name on record; the appointment carries the name
  // typed this time.
  const cliente = customerByPhone(company, cliente_telefone) ?? company.insert(clientes, newCustomer(body));
  // Name and price are copied from the service as they are now, and the status is given because
  // newAgendamento would otherwise make it "confirmado".
  return company.insert(
    agendamentos,
    newAgendamento({
      status: 'pendente',
      cliente_id: cliente.id,
      cliente_nome,
      cliente_telefone,
      servico_id: servico.id,
      servico_nome: servico.nome,
      colaborador_id,
      data_agendamento,
      hora_agendamento_inicio: minutesToHhmm(start),
      hora_agendamento_fim: minutesToHhmm(end),
      observacoes: body.observacoes || null,
      valor: servico.preco,
    }),
  );
}

/** The appointments of whoever has the phone number, the latest first. */
export function appointmentsByPhone(company: Records, phone: string): Agendamento[] {
  if (!isPhone(phone)) return [];
  // Unlike customerByPhone, this puts no condition on excluido.
  const customers = company.list(clientes).filter(({ telefone }) => isSamePhone(telefone, phone));
  const cliente_id = new Set(customers.map(({ id }) => id));
  // An appointment matches through its customer or through the phone written on it, so it is still
  // found when only one of the two has this number.
  return company
    .list(agendamentos, { where: { avulso: false } })
    .filter((one) => cliente_id.has(one.cliente_id ?? '') || isSamePhone(one.cliente_telefone, phone))
    .sort((one, other) => startText(other).localeCompare(startText(one)));
}

function demandAvailable(
  company: Records,
  colaborador_id: string,
  day: string,
  wanted: { start: number; end: number },
) {
  // Must come first: the comparisons below are between texts and mean something only for a real
  // yyyy-mm-dd day.
  if (!isCalendarDay(day)) throw new Refusal(400, 'DADOS_INVALIDOS', 'Esta data não existe. Escolha outra.');
  const now = new Date();
  const today = localDay(now);
  // A start in the current minute is already too late: at 14:30, which is 870, a start of 870 is
  // refused and 871 passes. The hour is read in the server's time zone.
  if (day < today || (day === today && wanted.start <= now.getHours() * 60 + now.getMinutes())) {
    throw new Refusal(400, 'HORARIO_INVALIDO', 'Este horário já passou. Escolha outro.');
  }
  const { isUnavailable, open, taken } = dayAvailability(company, colaborador_id, day);
  // The whole service must fit in the open hours, though it may end exactly at closing time.
  if (isUnavailable || wanted.start < open.start || wanted.end > open.end) {
    throw new Refusal(409, 'DIA_INDISPONIVEL', 'Não há atendimento neste horário. Escolha outro.');
  }
  if (taken.some((span) => overlap(wanted, span))) {
    throw new Refusal(409, 'HORARIO_OCUPADO', 'Este horário acabou de ser ocupado. Escolha outro.');
  }
}

function customerByPhone(company: Records, phone: string): Cliente | undefined {
  return company.list(clientes, { where: { excluido: false } }).find(({ telefone }) => isSamePhone(telefone, phone));
}

/**
 * Stores the phone in one form whatever was typed: "(11) 90000-0000" becomes +5511900000000.
 */
function newCustomer({ cliente_nome, cliente_telefone }: BookingBody) {
  return newCliente({ nome: cliente_nome.trim(), telefone: `+55${nationalDigits(cliente_telefone)}` });
}

/**
 * Two missing numbers are not the same phone; without the first test, customers without a phone
 * would match each other.
 */
function isSamePhone(one: string | null, other: string): boolean {
  return nationalDigits(one) !== '' && nationalDigits(one) === nationalDigits(other);
}

/**
 * Ten digits are a two-digit area code and an eight-digit number; mobile numbers have one more.
 */
function isPhone(text: string | null): boolean {
  return nationalDigits(text).length >= 10;
}

/** With the area code, without the country's. */
function nationalDigits(phone: string | null): string {
  // The length decides, because 55 is also an area code: 13 digits starting with 55 lose the
  // prefix, while 11 digits starting with 55 keep it.
  const digits = onlyDigits(phone);
  return digits.length > 11 && digits.startsWith('55') ? digits.slice(2) : digits;
}

/**
 * Sorts as text in order of time, because both parts have a fixed width: "09:30" comes before
 * "14:00".
 */
function startText({ data_agendamento, hora_agendamento_inicio }: Agendamento): string {
  return `${data_agendamento} ${hora_agendamento_inicio}`;
}
