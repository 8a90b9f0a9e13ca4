import type { Channels } from '../frame/channels.ts';
import type { Records } from '../frame/records.ts';

/** To the open agendas, which read their lists again. */
export function tellNewAppointment(channels: Channels, { companyId }: Records): void {
  channels.send(String(companyId), 'agendamentos', { type: 'agendamento_criado' });
}
