import { reopenContract } from '../contracts/reopen-contract.ts';
import type { LoggedInCall } from '../frame/resource.ts';
import { reopenStay } from '../lodging/reopen-stay.ts';
import { orcamentos } from '../quotes/records/orcamentos.ts';
import { ordensServico } from '../quotes/records/ordens-servico.ts';
import { agendamentos } from '../scheduling/records/agendamentos.ts';
import { reopenAppointment } from '../scheduling/reopen-appointment.ts';
import type { Venda } from './records/vendas.ts';

/**
 * What an undone sale had billed can be billed again. A refund reopens contracts alone: the store credit that the customer got
 * is to pay for the rental then, while other work that was refunded is over.
 */
export function reopenBilled(call: LoggedInCall, venda: Venda, became: 'cancelado' | 'estornado'): void {
  const { company } = call;
  reopenContract(company, venda);
  if (became === 'estornado') return;
  reopenStay(call, venda);

  const { id, agendamento_id, ordem_servico_id } = venda;
  const appointment = agendamento_id ? company.find(agendamentos, agendamento_id) : undefined;
  if (appointment?.venda_id === id) reopenAppointment(company, appointment);
  const order = ordem_servico_id ? company.find(ordensServico, ordem_servico_id) : undefined;
  if (order?.venda_id === id) company.update(ordensServico, order.id, { venda_id: null });

  for (const quote of company.list(orcamentos, { where: { venda_id: id } })) {
    // One that is cancelled with its sale still names it.
    if (quote.status === 'cancelado') continue;
    // With a service order made from it, the work is billed through that alone.
    const isConverted = company.count(ordensServico, { where: { orcamento_id: quote.id } }) > 0;
    const open = isConverted ? 'convertido_os' : 'emitido';
    const status = ['finalizado', 'convertido_os'].includes(quote.status) ? open : quote.status;
    company.update(orcamentos, quote.id, { status, venda_id: null });
  }
}
