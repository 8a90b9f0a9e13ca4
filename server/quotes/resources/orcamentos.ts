import { Refusal } from '../../frame/refusal.ts';
import type { LoggedInCall, Resource } from '../../frame/resource.ts';
import { vendas } from '../../sales/records/vendas.ts';
import { cancelSale } from '../../sales/sale-undoing.ts';
import { demandOwnerPassword, type OwnerConsent } from '../../shell/owner-password.ts';
import { changeQuote, createQuote, type QuoteForm } from '../quote-form.ts';
import { quoteItems, quoteReader } from '../quote-reader.ts';
import { type Orcamento, orcamentos } from '../records/orcamentos.ts';
import { openServiceOrder } from '../service-order-form.ts';

export const orcamentosResource: Resource = ({ routes, store: { everything } }) => {
  routes.get('/orcamentos', ({ caller, company, query: { search, status, page, limit = '30' } }) => {
    const where = { status: status ? status.split(',') : undefined };
    const asked = { page, perPage: String(Math.min(Number(limit) || 30, 200)) };
    const found = company.page(orcamentos, { where, search, sort: '-numero' }, asked);
    const { total, perPage } = found;
    return {
      data: found.data.map(quoteReader(everything, caller)),
      pagination: { page: found.page, limit: perPage, total, pages: Math.max(1, Math.ceil(total / perPage)) },
    };
  });

  routes.get('/orcamentos/:id', (call) => answer(call, call.company.get(orcamentos, call.params.id)));

  routes.withBody<QuoteForm>().post('/orcamentos', (call) => answer(call, createQuote(call, call.body)));

  routes
    .withBody<QuoteForm>()
    .patch('/orcamentos/:id', (call) => answer(call, changeQuote(call.company, call.params.id, call.body)));

  routes.delete('/orcamentos/:id', ({ company, params }) => company.remove(orcamentos, params.id));

  routes.withBody<Pick<Orcamento, 'status'> & { sem_converter?: true }>().patch('/orcamentos/:id/status', (call) => {
    const { company, params, body } = call;
    if (!statuses.includes(body.status)) throw new Refusal(400, 'STATUS_INVALIDO', 'Status inválido.');
    return answer(call, company.update(orcamentos, params.id, { status: body.status }));
  });

  routes.withBody<OwnerConsent & { motivo: string }>().post('/orcamentos/:id/cancelar', (call) => {
    const { caller, company, params, body } = call;
    demandOwnerPassword(everything, caller, body.senha_proprietario);
    const motivo_cancelamento = String(body.motivo ?? '').trim();
    if (motivo_cancelamento.length < 10) {
      throw new Refusal(400, 'DADOS_INVALIDOS', 'O motivo deve ter pelo menos 10 caracteres.');
    }
    const cancelled = company.update(orcamentos, params.id, { status: 'cancelado', motivo_cancelamento });
    const venda = cancelled.venda_id ? company.find(vendas, cancelled.venda_id) : undefined;
    if (venda?.status === 'concluida') cancelSale(call, venda, motivo_cancelamento);
    return { orcamento: answer(call, cancelled), mensagem: 'Orçamento cancelado.' };
  });

  routes.withBody<ConversionBody>().post('/orcamentos/:id/converter-os', ({ company, params, body }) => {
    const quote = company.get(orcamentos, params.id);
    const [colaborador_id = null] = quote.colaborador_ids;
    const origin = {
      orcamento_id: quote.id,
      colaborador_id,
      status: 'aberta',
      itens: quoteItems(company, quote),
    } as const;
    const order = openServiceOrder(company, { ...quote, ...origin, ...body });
    company.update(orcamentos, quote.id, { status: 'convertido_os' });
    return { ...order, numero: String(order.numero) };
  });

  function answer({ caller, company }: LoggedInCall, quote: Orcamento) {
    return { ...quoteReader(everything, caller)(quote), itens: quoteItems(company, quote) };
  }
};

const statuses = ['rascunho', 'entregue', 'aprovado', 'rejeitado', 'finalizado', 'cancelado', 'convertido_os'];

interface ConversionBody {
  colaborador_id?: string;
  prazo_entrega?: string;
  diagnostico?: string;
}
