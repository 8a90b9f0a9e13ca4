import { clientes } from '../customers/records/clientes.ts';
import type { Records } from '../frame/records.ts';
import { vendas } from '../sales/records/vendas.ts';
import { type Estadia, estadias } from './records/estadias.ts';
import { type Reserva, reservas } from './records/reservas.ts';

/** What a deposit pays of a bill, as store credit of whoever paid it. */
interface UsedDeposit {
  cliente_id: string;
  valor_centavos: number;
  booking: Reserva | Estadia;
}

/**
 * What is paid ahead of a stay's bill: its own deposit, whoever stays by now, and then those of the guest's cancelled bookings.
 * Each counts in one bill only, as far as it is still credit.
 */
export function usedDeposits(company: Records, estadia: Estadia, grossCentavos: number): UsedDeposit[] {
  if (grossCentavos === 0) return [];
  const { cliente_id, sinal_cliente_id } = estadia;
  const used: UsedDeposit[] = [];
  let open = grossCentavos;
  const use = (booking: Reserva | Estadia, payer: string, credit: number) => {
    const valor_centavos = Math.min(booking.sinal_centavos, open, Math.max(0, credit));
    if (valor_centavos === 0 || isSpent(company, booking)) return 0;
    used.push({ cliente_id: payer, valor_centavos, booking });
    open -= valor_centavos;
    return valor_centavos;
  };
  const own = sinal_cliente_id ? use(estadia, sinal_cliente_id, creditOf(company, sinal_cliente_id)) : 0;
  if (!cliente_id) return used;
  let credit = creditOf(company, cliente_id) - depositsInUse(company, cliente_id, estadia.id);
  if (sinal_cliente_id === cliente_id) credit -= own;
  for (const booking of cancelledBookings(company, cliente_id)) credit -= use(booking, cliente_id, credit);
  return used;
}

export function markSpent(company: Records, used: readonly UsedDeposit[], sinal_venda_id: string): void {
  for (const { booking } of used) {
    if ('data_entrada' in booking) company.update(reservas, booking.id, { sinal_venda_id });
    else company.update(estadias, booking.id, { sinal_venda_id });
  }
}

/** A deposit is there again when the sale that it paid is cancelled. */
function isSpent(company: Records, { sinal_venda_id }: Reserva | Estadia): boolean {
  const venda = sinal_venda_id ? company.find(vendas, sinal_venda_id) : undefined;
  return venda !== undefined && venda.status !== 'cancelada';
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
    .filter((booking) => booking.id !== exceptId && !isSpent(company, booking))
    .reduce((sum, { sinal_centavos }) => sum + sinal_centavos, 0);
}
