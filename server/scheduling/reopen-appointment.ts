import type { Records } from '../frame/records.ts';
import { servicos } from '../products/records/servicos.ts';
import { type Agendamento, agendamentos } from './records/agendamentos.ts';

/** Without its sale an appointment is confirmed, costs what its service does, and can be billed again. */
export function reopenAppointment(company: Records, { id, servico_id, valor }: Agendamento): Agendamento {
  const servico = servico_id ? company.find(servicos, servico_id) : undefined;
  return company.update(agendamentos, id, { status: 'confirmado', venda_id: null, valor: servico?.preco ?? valor });
}
