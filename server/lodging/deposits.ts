import { addDays, todayAfterNight } from '../../src/renderer/data/days.ts';
import { clientes } from '../customers/records/clientes.ts';
import type { Records } from '../frame/records.ts';
import type { LoggedInCall } from '../frame/resource.ts';
import { vendas } from '../sales/records/vendas.ts';
import { type Estadia, estadias } from './records/estadias.ts';
import { type Reserva, reservas, type SpentDeposit } from './records/reservas.ts';

type Now = Pick<LoggedInCall, 'company' | 'now'>;

/** What was paid ahead of a bill, as store credit of whoever paid it. */
interface UsedDeposit {
  cliente_id: string;
  valor_centavos: number;
  /** Absent for credit that was paid for no booking. */
  booking?: Reserva | Estadia;
}

/**
 * What is paid ahead of a stay's bill: its own deposit, whoever stays by now, those of the guest's bookings that came to nothing,
 * and then the guest's other credit, as nothing else takes money between the reservation and the check-in. Each counts once, as far
 * as it is still credit: of a guest's stays, the one that was opened first takes it. What one bill leaves of it is there for the
 * next. While one of them is by the month, the other credit may be the security for that room.
 */
export function usedDeposits(call: Now, estadia: Estadia, grossOf: (stay: Estadia) => number): UsedDeposit[] {
  const { company } = call;
  const { id, cliente_id, sinal_cliente_id } = estadia;
  const used: UsedDeposit[] = [];
  let open = grossOf(estadia);
  if (open === 0) return [];
  const use = (booking: Reserva | Estadia, payer: string, credit: number) => {
    const valor_centavos = Math.min(unspentCentavos(company, booking), open, Math.max(0, credit));
    if (valor_centavos === 0) return 0;
    used.push({ cliente_id: payer, valor_centavos, booking });
    open -= valor_centavos;
    return valor_centavos;
  };
  const own = sinal_cliente_id ? use(estadia, sinal_cliente_id, creditOf(company, sinal_cliente_id)) : 0;
  if (!cliente_id) return used;
  let credit = creditOf(company, cliente_id) - depositsInUse(call, cliente_id, id, grossOf);
  if (sinal_cliente_id === cliente_id) credit -= own;
  const ended = endedBookings(call, cliente_id);
  const stays = company.list(estadias, { where: { cliente_id, status: 'aberta' }, sort: 'criado_em' });
  if ([estadia, ...stays].some(({ tipo }) => tipo === 'mensal')) {
    credit = Math.min(credit, unspentOf(company, ended));
  }
  for (const earlier of stays) {
    if (earlier.id === id) break;
    credit -= Math.max(0, grossOf(earlier) - unspentCentavos(company, earlier));
  }
  for (const booking of ended) credit -= use(booking, cliente_id, credit);
  const other = Math.min(credit, open);
  if (other > 0) used.push({ cliente_id, valor_centavos: other });
  return used;
}

export function markSpent(company: Records, used: readonly UsedDeposit[], venda_id: string): void {
  for (const { booking, valor_centavos } of used) {
    if (!booking) continue;
    const sinal_gasto = [...(booking.sinal_gasto ?? []), { venda_id, valor_centavos }];
    if ('data_entrada' in booking) company.update(reservas, booking.id, { sinal_gasto });
    else company.update(estadias, booking.id, { sinal_gasto });
  }
}

/** What a deposit has paid is there again when that sale is cancelled. */
function unspentCentavos(company: Records, { sinal_centavos, sinal_gasto, sinal_venda_id }: Reserva | Estadia): number {
  const older = sinal_venda_id ? [{ venda_id: sinal_venda_id, valor_centavos: sinal_centavos }] : [];
  const isStanding = ({ venda_id }: SpentDeposit) => company.find(vendas, venda_id)?.status !== 'cancelada';
  const spent = (sinal_gasto ?? older).filter(isStanding);
  return spent.reduce((left, { valor_centavos }) => left - valor_centavos, sinal_centavos);
}

function unspentOf(company: Records, bookings: readonly (Reserva | Estadia)[]): number {
  return bookings.reduce((sum, booking) => sum + unspentCentavos(company, booking), 0);
}

function creditOf(company: Records, cliente_id: string): number {
  return company.find(clientes, cliente_id)?.saldo_credito_centavos ?? 0;
}

/** Cancelled, or a reservation whose days are over: a guest who changes dates gets a new one, and the old one is left standing. */
function endedBookings({ company, now }: Now, cliente_id: string): (Reserva | Estadia)[] {
  return [
    ...company.list(reservas, { where: { cliente_id, status: 'cancelada' } }),
    ...company.list(reservas, { where: { cliente_id, status: 'confirmada', data_saida: { to: tomorrow(now) } } }),
    ...company.list(estadias, { where: { sinal_cliente_id: cliente_id, status: 'cancelada' } }),
  ];
}

/**
 * The part of a customer's credit that waits for the other bookings for which it was paid. Another room of theirs keeps no more
 * than its bill.
 */
function depositsInUse(
  { company, now }: Now,
  cliente_id: string,
  exceptId: string,
  grossOf: (stay: Estadia) => number,
): number {
  const reserved = company.list(reservas, {
    where: { cliente_id, status: 'confirmada', data_saida: { from: tomorrow(now) } },
  });
  let waiting = unspentOf(company, reserved);
  for (const stay of company.list(estadias, { where: { sinal_cliente_id: cliente_id, status: 'aberta' } })) {
    if (stay.id === exceptId) continue;
    const unspent = unspentCentavos(company, stay);
    waiting += stay.cliente_id === cliente_id ? Math.min(unspent, grossOf(stay)) : unspent;
  }
  return waiting;
}

function tomorrow(now: string): string {
  return addDays(todayAfterNight(new Date(now)), 1);
}
