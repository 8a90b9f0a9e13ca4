import { clientes } from '../customers/records/clientes.ts';
import type { Records } from '../frame/records.ts';
import { vendas } from '../sales/records/vendas.ts';
import { type Estadia, estadias } from './records/estadias.ts';
import { type Reserva, reservas, type SpentDeposit } from './records/reservas.ts';

/** What was paid ahead of a bill, as store credit of whoever paid it. */
interface UsedDeposit {
  cliente_id: string;
  valor_centavos: number;
  /** Absent for credit that was paid for no booking. */
  booking?: Reserva | Estadia;
}

/**
 * What is paid ahead of a stay's bill: its own deposit, whoever stays by now, those of the guest's cancelled bookings, and then
 * the guest's other credit, as nothing else takes money between the reservation and the check-in. Each counts once, as far as it is
 * still credit. What one bill leaves of it is there for the next. A monthly guest's other credit may be a security for the room.
 */
export function usedDeposits(company: Records, estadia: Estadia, grossCentavos: number): UsedDeposit[] {
  if (grossCentavos === 0) return [];
  const { cliente_id, sinal_cliente_id } = estadia;
  const used: UsedDeposit[] = [];
  let open = grossCentavos;
  const use = (booking: Reserva | Estadia, payer: string, credit: number) => {
    const valor_centavos = Math.min(unspentCentavos(company, booking), open, Math.max(0, credit));
    if (valor_centavos === 0) return 0;
    used.push({ cliente_id: payer, valor_centavos, booking });
    open -= valor_centavos;
    return valor_centavos;
  };
  const own = sinal_cliente_id ? use(estadia, sinal_cliente_id, creditOf(company, sinal_cliente_id)) : 0;
  if (!cliente_id) return used;
  let credit = creditOf(company, cliente_id) - depositsInUse(company, cliente_id, estadia.id);
  if (sinal_cliente_id === cliente_id) credit -= own;
  for (const booking of cancelledBookings(company, cliente_id)) credit -= use(booking, cliente_id, credit);
  const other = Math.min(credit, open);
  if (other > 0 && estadia.tipo !== 'mensal') used.push({ cliente_id, valor_centavos: other });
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

function creditOf(company: Records, cliente_id: string): number {
  return company.find(clientes, cliente_id)?.saldo_credito_centavos ?? 0;
}

function cancelledBookings(company: Records, cliente_id: string): (Reserva | Estadia)[] {
  return [
    ...company.list(reservas, { where: { cliente_id, status: 'cancelada' } }),
    ...company.list(estadias, { where: { sinal_cliente_id: cliente_id, status: 'cancelada' } }),
  ];
}

/** The part of a customer's credit that waits for the other bookings for which it was paid. */
function depositsInUse(company: Records, cliente_id: string, exceptId: string): number {
  const standing = [
    ...company.list(reservas, { where: { cliente_id, status: 'confirmada' } }),
    ...company.list(estadias, { where: { sinal_cliente_id: cliente_id, status: 'aberta' } }),
  ];
  return standing
    .filter(({ id }) => id !== exceptId)
    .reduce((sum, booking) => sum + unspentCentavos(company, booking), 0);
}
