import type { Records } from '../frame/records.ts';
import { orcamentos } from '../quotes/records/orcamentos.ts';
import { ordensServico } from '../quotes/records/ordens-servico.ts';
import { agendamentos } from '../scheduling/records/agendamentos.ts';
import type { Venda } from './records/vendas.ts';

/** What a cancelled sale had billed can be billed again. */
export function reopenBilled(company: Records, { id, agendamento_id, ordem_servico_id }: Venda): void {
  const appointment = agendamento_id ? company.find(agendamentos, agendamento_id) : undefined;
  if (appointment?.venda_id === id) {
    company.update(agendamentos, appointment.id, { status: 'confirmado', venda_id: null });
  }
  const order = ordem_servico_id ? company.find(ordensServico, ordem_servico_id) : undefined;
  if (order?.venda_id === id) company.update(ordensServico, order.id, { venda_id: null });

  for (const quote of company.list(orcamentos, { where: { venda_id: id } })) {
    // One that is cancelled with its sale still names it.
    if (quote.status === 'cancelado') continue;
    const status = quote.status === 'finalizado' ? 'emitido' : quote.status;
    company.update(orcamentos, quote.id, { status, venda_id: null });
  }
}
