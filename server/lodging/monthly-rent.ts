import { addDays, saoPauloDay, todaySaoPaulo } from '../../src/renderer/data/days.ts';
import type { LoggedInCall } from '../frame/resource.ts';
import { type Estadia, estadias, itensEstadia } from './records/estadias.ts';
import { type StayStart, startDay } from './room-availability.ts';

type Now = Pick<LoggedInCall, 'company' | 'now'>;

/** Posts the rent of each month that has fallen due since the last one, once. */
export function postRentDue(call: Now, estadia: Estadia): Estadia {
  if (estadia.status !== 'aberta') return estadia;
  const due = monthsDue(call, estadia);
  for (const _ of due) postRent(call, estadia);
  return due.length === 0 ? estadia : call.company.update(estadias, estadia.id, { mensalidade_mes: due.at(-1) });
}

/**
 * The month whose rent counts as posted once a closed stay is open again. Who stayed on through a closing by mistake owes a rent
 * that fell due meanwhile; after several of them nobody did.
 */
export function rentMonthAfterClosing(call: Now, estadia: Estadia): string | null {
  const due = monthsDue(call, estadia);
  return due.length > 1 ? (due.at(-1) ?? null) : estadia.mensalidade_mes;
}

/** A rent that falls due on the planned day of leaving is owed only by who is still there on the next one. */
function monthsDue({ now }: Now, estadia: Estadia): string[] {
  const { tipo, mensalidade_mes, mensalidade_centavos, checkout_previsto } = estadia;
  if (tipo !== 'mensal' || !mensalidade_mes || mensalidade_centavos === 0) return [];
  const dueDay = Number(startDay(estadia).slice(8));
  const today = todaySaoPaulo(new Date(now));
  const last = checkout_previsto?.slice(0, 10) === today ? addDays(today, -1) : today;
  const due: string[] = [];
  let month = nextMonth(mensalidade_mes);
  while (dueDate(month, dueDay) <= last) {
    due.push(month);
    month = nextMonth(month);
  }
  return due;
}

/** The month whose rent is posted when a stay is opened. Who has lived there for long has paid the earlier ones elsewhere. */
export function firstRentMonth(stay: StayStart): string {
  return later(monthOf(startDay(stay)), monthDueAtOpening(stay));
}

/**
 * The month whose rent counts as posted once the stay begins on another day: the first rent moves along with it. One that is paid
 * moves to no later month, or the rent of that month would never be asked for.
 */
export function rentMonthFrom({ company }: Now, estadia: Estadia, checkin_previsto: string): string | null {
  const { id: estadia_id, mensalidade_mes } = estadia;
  if (!mensalidade_mes) return null;
  const moved = { ...estadia, checkin_previsto };
  const month = firstRentMonth(moved);
  const lines = company.list(itensEstadia, { where: { estadia_id } });
  const rents = lines.filter(({ descricao }) => descricao === RENT);
  const isFirst = rents.length <= 1 && mensalidade_mes === firstRentMonth(estadia);
  const isPaid = rents.some(({ venda_id }) => venda_id);
  if (isFirst && (month <= mensalidade_mes || !isPaid)) return month;
  return later(mensalidade_mes, monthDueAtOpening(moved));
}

/** The last month whose due day had come when the stay was opened. */
function monthDueAtOpening(stay: StayStart): string {
  const opened = saoPauloDay(stay.criado_em);
  const month = monthOf(opened);
  const isDue = dueDate(month, Number(startDay(stay).slice(8))) <= opened;
  return isDue ? month : monthOf(addDays(`${month}-01`, -1));
}

export function postRent({ company }: Now, { id, mensalidade_centavos }: Estadia): void {
  company.insert(itensEstadia, {
    estadia_id: id,
    produto_id: null,
    descricao: RENT,
    quantidade: 1,
    valor_unitario_centavos: mensalidade_centavos,
    venda_id: null,
  });
}

const RENT = 'Mensalidade';

function monthOf(day: string): string {
  return day.slice(0, 'yyyy-mm'.length);
}

function later(month: string, other: string): string {
  return month > other ? month : other;
}

function nextMonth(month: string): string {
  const next = new Date(`${month}-01T00:00Z`);
  next.setUTCMonth(next.getUTCMonth() + 1);
  return monthOf(next.toISOString());
}

/** A rent due on the 31st is due on the last day of a shorter month. */
function dueDate(month: string, day: number): string {
  const [year, number] = month.split('-').map(Number);
  const lastDay = new Date(Date.UTC(year ?? 0, number ?? 1, 0)).getUTCDate();
  return `${month}-${String(Math.min(day, lastDay)).padStart(2, '0')}`;
}
