import { toCentavos } from '../../data/money.ts';
import { type Agendamento, appointmentStart, customerNames } from '../agendamento-record.ts';

export type ComandaKind = 'aberta' | 'fechada';

const statuses: Record<ComandaKind, readonly string[]> = {
  aberta: ['confirmado', 'pendente'],
  fechada: ['concluido'],
};

/** Those of a day, or of all days when it is empty, in the order in which they came. */
export function comandasOf(agendamentos: readonly Agendamento[], kind: ComandaKind, day: string): Agendamento[] {
  return agendamentos.filter(
    ({ status, data_agendamento }) =>
      statuses[kind].includes((status ?? '').toLowerCase()) && (!day || data_agendamento === day),
  );
}

/** One without a day comes last. */
export function latestFirst(agendamentos: readonly Agendamento[]): Agendamento[] {
  return agendamentos.toSorted((one, other) => appointmentStartMillis(other) - appointmentStartMillis(one));
}

function appointmentStartMillis(agendamento: Agendamento): number {
  return appointmentStart(agendamento).getTime() || 0;
}

/** What it costs as far as the appointment itself knows. */
export function appointmentCentavos({ valor, servico }: Agendamento): number {
  return toCentavos(valor ?? servico.preco);
}

/** Older records name a member of staff as the customer, and the customer as the member: `staffNames` tells them apart. */
export function resolveComandaClientName(agendamento: Agendamento, staffNames: readonly string[]): string {
  const { avulso, colaborador } = agendamento;
  const customer = customerNames(agendamento).trim();
  const member = colaborador.id === null ? '' : colaborador.nome.trim();
  const isStaff = (name: string) => staffNames.some((one) => one.trim().toLowerCase() === name.toLowerCase());
  const areSwapped = !avulso && member !== '' && isStaff(customer) && !isStaff(member);
  return (areSwapped ? member : customer) || '-';
}
