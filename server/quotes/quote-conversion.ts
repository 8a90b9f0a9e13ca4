import type { Records } from '../frame/records.ts';
import { startProduction } from './pedido-form.ts';
import { demandOpenQuote, findQuote } from './quote-status.ts';
import { type Orcamento, orcamentos } from './records/orcamentos.ts';
import { type OrdemServico, ordensServico } from './records/ordens-servico.ts';
import { openServiceOrder } from './service-order-form.ts';

export interface ConversionForm {
  colaborador_id?: string;
  prazo_entrega?: string;
  diagnostico?: string;
}

/** Makes a service order of what was quoted, and moves the job on the board. */
export function convertQuote(company: Records, quote: Orcamento, form: ConversionForm = {}): OrdemServico {
  demandOpenQuote(quote, 'converter');
  const order = openServiceOrder(company, {
    ...quote,
    status: 'aberta',
    orcamento_id: quote.id,
    colaborador_id: form.colaborador_id || quote.colaborador_ids[0] || null,
    prazo_entrega: form.prazo_entrega || null,
    diagnostico: form.diagnostico || null,
  });
  company.update(orcamentos, quote.id, { status: 'convertido_os' });
  startProduction(company, quote.id, order.id);
  return order;
}

/** A deleted order that nobody has billed was a mistake: its quote can be billed or converted again. */
export function reopenQuote(company: Records, { orcamento_id, venda_id }: OrdemServico): void {
  const quote = orcamento_id && !venda_id ? findQuote(company, orcamento_id) : undefined;
  if (quote?.status !== 'convertido_os' || quote.venda_id) return;
  const isConverted = company.count(ordensServico, { where: { orcamento_id: quote.id } }) > 0;
  if (!isConverted) company.update(orcamentos, quote.id, { status: 'emitido' });
}
