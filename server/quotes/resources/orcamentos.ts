/*
 * Serves the quote routes: listing, reading, creating, changing, deleting, cancelling, converting
 * into a service order and preparing a WhatsApp message. The rules for a quote's form, status and
 * conversion are in imported functions, and the handlers add permissions, paging and the shape of
 * the answer. Nearly every route on one quote starts from getQuote or hands the id to a function
 * that changes it, and then answers through the shared answer function. Cancelling goes furthest,
 * since it may also clear the fiscal notes and undo the sale that came from the quote.
 */
import { withoutDevicePassword } from '../../../src/renderer/quotes/aparelho-record.ts';
import { RETURN_NOTE_NEEDED } from '../../../src/renderer/sales/cancelling-deadline-rules.ts';
import { clientes } from '../../customers/records/clientes.ts';
import { once } from '../../frame/offline-changes.ts';
import { Refusal } from '../../frame/refusal.ts';
import type { LoggedInCall, Resource } from '../../frame/resource.ts';
import { clearNotes } from '../../sales/fiscal/issued-notes.ts';
import { vendas } from '../../sales/records/vendas.ts';
import { cancelSale } from '../../sales/sale-undoing.ts';
import { demandWhatsapp } from '../../settings/whatsapp.ts';
import { demandOwnerPassword, type OwnerConsent } from '../../shell/owner-password.ts';
import { unlinkPedidos } from '../pedido-form.ts';
import { type ConversionForm, convertQuote } from '../quote-conversion.ts';
import { changeQuote, createQuote, type QuoteForm } from '../quote-form.ts';
import { quoteLineReader, quoteReader } from '../quote-reader.ts';
import { changeQuoteStatus, demandCancellable, getQuote } from '../quote-status.ts';
import { type Orcamento, orcamentos } from '../records/orcamentos.ts';

export const orcamentosResource: Resource = ({ routes, store: { everything } }) => {
  routes.get('/orcamentos', ({ caller, company, query: { search, status, page, limit = '30' } }) => {
    // Several statuses may be asked for at once, separated by commas: "emitido,cancelado" becomes
    // a list of two. A missing or empty status leaves the filter undefined.
    const where = { excluido: false, status: status ? status.split(',') : undefined };
    // A limit that is zero or not a number falls back to 30, and one of 500 is cut to 200.
    const asked = { page, perPage: String(Math.min(Number(limit) || 30, 200)) };
    const found = company.page(orcamentos, { where, search, sort: '-criado_em' }, asked);
    const { total, perPage } = found;
    // An empty result still counts as one page. With 61 quotes at 30 a page, 61 / 30 rounds up to
    // 3.
    return {
      data: found.data.map(quoteReader(everything, caller)).map(withoutDevicePassword),
      pagination: { page: found.page, limit: perPage, total, pages: Math.max(1, Math.ceil(total / perPage)) },
    };
  });

  routes.get('/orcamentos/:id', (call) => answer(call, getQuote(call.company, call.params.id)));

  routes.withBody<QuoteForm>().post('/orcamentos', (call) => {
    call.caller.demandPermission('orcamentos:criar');
    return answer(call, createQuote(call, call.body));
  });

  // The change runs inside once, keyed by offline_id, so an edit that is sent again because its
  // answer was lost is not applied a second time.
  routes
    .withBody<QuoteForm>()
    .patch('/orcamentos/:id', (call) =>
      once(call, call.body.offline_id, () => answer(call, changeQuote(call.company, call.params.id, call.body))),
    );

  /** The orders board deletes a pedido with its quote. */
  routes.delete('/orcamentos/:id', ({ caller, company, params }) => {
    caller.demandPermission('orcamentos:listar', 'pedidos:listar');
    const { id } = getQuote(company, params.id);
    // The record stays and is marked excluido, which the list filters out. Because it stays, the
    // device password is wiped from it here.
    company.update(orcamentos, id, { excluido: true, aparelho_senha: null });
    unlinkPedidos(company, 'orcamento_id', params.id);
  });

  routes
    .withBody<Pick<Orcamento, 'status'> & { sem_converter?: true }>()
    .patch('/orcamentos/:id/status', (call) =>
      answer(call, changeQuoteStatus(call.company, call.params.id, call.body.status)),
    );

  routes.withBody<QuoteCancellation>().post('/orcamentos/:id/cancelar', (call) => {
    const { caller, company, params, body } = call;
    // The state of the quote, the owner's password and the reason are checked before the first
    // update, so a refusal by one of them leaves the quote as it was.
    demandCancellable(getQuote(company, params.id), body.venda_id);
    demandOwnerPassword(everything, caller, body.senha_proprietario);
    // Blanks at the ends don't count towards the ten characters, so nine letters padded with
    // spaces are refused. A missing reason becomes an empty text and is refused too.
    const motivo_cancelamento = String(body.motivo ?? '').trim();
    if (motivo_cancelamento.length < 10) {
      throw new Refusal(400, 'DADOS_INVALIDOS', 'O motivo deve ter pelo menos 10 caracteres.');
    }
    const cancelled = company.update(orcamentos, params.id, { status: 'cancelado', motivo_cancelamento });
    const venda = cancelled.venda_id ? company.find(vendas, cancelled.venda_id) : undefined;
    const mensagem = ['Orçamento cancelado.'];
    // A quote without a sale, or with a sale in another status, is cancelled alone. For a
    // completed sale the notes are cleared before the sale is cancelled, and the result of
    // clearNotes decides whether the user is also told about a return note.
    if (venda?.status === 'concluida') {
      if (clearNotes(call, venda)) mensagem.push(RETURN_NOTE_NEEDED);
      cancelSale(call, venda, motivo_cancelamento);
    }
    return { orcamento: answer(call, cancelled), mensagem: mensagem.join(' ') };
  });

  routes.withBody<ConversionForm>().post('/orcamentos/:id/converter-os', ({ company, params, body }) => {
    const order = convertQuote(company, getQuote(company, params.id), body);
    return { ...order, numero: String(order.numero) };
  });

  /** The stand-in sends nothing, and makes no PDF of the page. */
  routes
    .withBody<{ html: string; mensagem: string }>()
    .post('/orcamentos/:id/enviar-whatsapp', ({ company, params, body }) => {
      const { cliente_id } = getQuote(company, params.id);
      if (!body.html || !body.mensagem?.trim()) {
        throw new Refusal(400, 'DADOS_INVALIDOS', 'Escreva a mensagem que acompanha o orçamento.');
      }
      // A quote may have no customer, and then demandWhatsapp is handed undefined as the phone
      // number.
      const cliente = cliente_id ? company.find(clientes, cliente_id) : undefined;
      return { numero: demandWhatsapp(company, cliente?.telefone) };
    });

  // Adds the lines of the quote, which the list leaves out. The reader is built for the caller, so
  // what is answered can differ from one user to another.
  function answer({ caller }: LoggedInCall, quote: Orcamento) {
    return { ...quoteReader(everything, caller)(quote), itens: quoteLineReader(caller)(quote) };
  }
};

interface QuoteCancellation extends OwnerConsent {
  motivo: string;
  /** The sale that the user was told of; null for none. */
  venda_id?: string | null;
}
