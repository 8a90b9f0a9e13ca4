/*
 * Registers the HTTP routes that list, open, edit, cancel, unlock and move comandas, look up a
 * card and hold the settings. Edits, cancellations and table moves first go through
 * getOpenComanda, which refuses a comanda that is no longer open. After a write, answer or
 * moveToTable sends the live messages, so connected screens hear of the change as well as the
 * caller. Handlers keep no state between calls; what they share is the store and the channels
 * passed in at registration.
 */
import { cardNumberFromCode } from '../../../src/renderer/comandas/card-number-rules.ts';
import { paidComandaMessage } from '../../../src/renderer/comandas/paid-comanda-rules.ts';
import type { NewRecord } from '../../frame/record-kind.ts';
import { Refusal } from '../../frame/refusal.ts';
import type { LoggedInCall, OfflineMarks, Resource } from '../../frame/resource.ts';
import { demandOwnerPassword, type OwnerConsent } from '../../shell/owner-password.ts';
import { itemsOf } from '../comanda-bill.ts';
import type { ComandaHeaderBody, OpeningBody } from '../comanda-bodies.ts';
import {
  cardOf,
  comandaFields,
  demandTableInUse,
  openComanda,
  openComandaOnCard,
  refreshOccupancy,
} from '../comanda-opening.ts';
import { comandaItemReader, comandaReader } from '../comanda-reader.ts';
import { tellComanda, tellUnits } from '../live-messages.ts';
import { redirectPreparation, stopPreparation } from '../preparation.ts';
import { cartoesComanda } from '../records/cartoes-comanda.ts';
import { type Comanda, comandas } from '../records/comandas.ts';
import {
  type ComandasConfiguracoes,
  comandaSettings,
  comandasConfiguracoes,
} from '../records/comandas-configuracoes.ts';
import { type Mesa, mesas } from '../records/mesas.ts';

export const comandasResource: Resource = ({ routes, channels, store: { everything } }) => {
  routes.get('/comandas', ({ company, query: { status, mesa_id, include_itens } }) => {
    // An empty status or mesa_id counts as no filter, both here and in the where clause below, so
    // readsAll is true exactly when the list is unfiltered.
    const read = comandaReader(everything, company, { readsAll: !status && !mesa_id });
    const readItem = comandaItemReader(company);
    const where = { status: status || undefined, mesa_id: mesa_id || undefined };
    // Items are added only for the exact text "true"; with "1" the itens key is absent, not an
    // empty list.
    return company.list(comandas, { where, sort: '-data_abertura' }).map((comanda) => ({
      ...read(comanda),
      ...(include_itens === 'true' && { itens: itemsOf(company, comanda).map(readItem) }),
    }));
  });

  routes.get('/comandas/:id', ({ company, params }) => {
    const comanda = company.get(comandas, params.id);
    const itens = itemsOf(company, comanda).map(comandaItemReader(company));
    return { ...comandaReader(everything, company)(comanda), itens };
  });

  routes.withBody<OpeningBody>().post('/comandas', (call) => {
    call.caller.demandPermission('comandas:criar');
    return answer(call, openComanda(call, call.body));
  });

  routes.withBody<ComandaHeaderBody & Partial<OwnerConsent>>().patch('/comandas/:id', (call) => {
    const { caller, company, params, body } = call;
    const { cartao_comanda_id: before } = getOpenComanda(company, params.id);
    const code = body.cartao_codigo?.trim();
    // An absent code keeps the current card, a null or blank one detaches it, and any other is
    // resolved by cardOf. So "  " trims to "" and gives null.
    const after = body.cartao_codigo === undefined ? before : code ? cardOf(call, code) : null;
    // Attaching a first card needs no password; replacing or detaching an existing one does.
    if (before && after !== before) demandOwnerPassword(everything, caller, body.senha_proprietario);
    // Skipped when the card stays the same, because the lookup would then find this very comanda
    // and refuse a harmless edit.
    if (after !== before && code && openComandaOnCard(company, code)) {
      throw new Refusal(409, 'CARTAO_EM_USO', 'Este cartão já possui uma comanda aberta.');
    }
    // The card id comes after the spread so that it wins over anything comandaFields returns.
    const edited = company.update(comandas, params.id, { ...comandaFields(body), cartao_comanda_id: after });
    if (body.cliente_nome !== undefined) {
      tellUnits(channels, company, 'item_atualizado', redirectPreparation(company, edited));
    }
    return answer(call, edited);
  });

  routes.withBody<OwnerConsent>().post('/comandas/:id/cancelar', (call) => {
    const { caller, company, params, body, now } = call;
    const { id, mesa_id, pagamentos_parciais } = getOpenComanda(company, params.id);
    // Sums in centavos: partial payments of 1500 and 2000 give 3500 and block the cancellation,
    // while an empty list gives 0 and lets it continue.
    const paid = pagamentos_parciais.reduce((sum, { valor_centavos }) => sum + valor_centavos, 0);
    if (paid > 0) throw new Refusal(409, 'COMANDA_COM_PAGAMENTOS', paidComandaMessage(paid));
    demandOwnerPassword(everything, caller, body.senha_proprietario);
    // Stops preparation item by item but gathers the results, so a single tellUnits call covers
    // the whole comanda.
    const stopped = itemsOf(company, { id }).flatMap((item) => stopPreparation(call, item.id));
    tellUnits(channels, company, 'item_atualizado', stopped);
    const cancelled = company.update(comandas, id, { status: 'cancelada', data_fechamento: now });
    // Must follow the update, so that the table's occupancy is worked out with this comanda
    // already cancelled.
    refreshOccupancy(company, mesa_id);
    return answer(call, cancelled);
  });

  routes.withBody<OwnerConsent>().post('/comandas/:id/liberar', (call) => {
    const { caller, company, params, body } = call;
    demandOwnerPassword(everything, caller, body.senha_proprietario);
    // Both lock fields are cleared together, so no name is left without a lock time. Repeating the
    // call just writes the nulls again.
    return answer(call, company.update(comandas, params.id, { travada_em: null, travada_por_nome: null }));
  });

  routes.withBody<TableChangeBody>().put('/comandas/:id/trocar-mesa', (call) => {
    const { caller, company, params, body } = call;
    caller.demandPermission('comandas:trocar_mesa');
    const open = getOpenComanda(company, params.id);
    const mesa = company.get(mesas, body.nova_mesa_id);
    // Moving to the table it already occupies writes and announces nothing, yet still gets the
    // normal reply.
    if (open.mesa_id !== mesa.id) moveToTable(call, open, mesa);
    // Relies on open being the record read before the move, which is where the previous table's id
    // comes from.
    return {
      comanda_id: open.id,
      mesa_anterior_id: open.mesa_id,
      nova_mesa_id: mesa.id,
      nova_mesa_numero: mesa.numero,
      nova_mesa_nome: mesa.nome,
      mensagem: `Comanda transferida para a mesa ${mesa.numero}.`,
    };
  });

  routes.get('/comandas/cartoes/buscar', ({ company, query: { codigo = '' } }) => {
    const codigo_barras = codigo.trim();
    // A missing codigo defaults to "", so it is refused just like one made of spaces.
    if (!codigo_barras) throw new Refusal(400, 'DADOS_INVALIDOS', 'Código do cartão é obrigatório.');
    const card = company.first(cartoesComanda, { where: { codigo_barras } });
    const open = openComandaOnCard(company, codigo_barras);
    // An unregistered code is not an error: the number is derived from the code itself, the id and
    // public token are null, and novo is true.
    const numero = card?.numero ?? cardNumberFromCode(codigo_barras);
    const cartao = { id: card?.id ?? null, numero, codigo_barras, token_publico: card?.token_publico ?? null };
    return {
      encontrado: Boolean(card),
      cartao: { ...cartao, novo: !card },
      comanda_aberta: open ? comandaReader(everything, company)(open) : null,
    };
  });

  routes.get('/comandas/configuracoes', ({ company }) => comandaSettings(company));

  // The record to update is found through comandaSettings, so the body carries no id.
  routes
    .withBody<NewRecord<ComandasConfiguracoes>>()
    .put('/comandas/configuracoes', ({ company, body }) =>
      company.update(comandasConfiguracoes, comandaSettings(company).id, body),
    );

  // Expects the record as it stands after the write, since the same object feeds both the live
  // message and the reply.
  function answer({ company }: LoggedInCall, comanda: Comanda) {
    tellComanda(channels, company, comanda);
    return comandaReader(everything, company)(comanda);
  }

  function moveToTable({ company, body }: LoggedInCall & { body: TableChangeBody }, open: Comanda, mesa: Mesa) {
    // A move marked as made offline skips the table check and is applied whatever state the table
    // is in.
    if (!body.criado_em_offline) demandTableInUse(mesa);
    const moved = company.update(comandas, open.id, { mesa_id: mesa.id });
    // Takes the moved record, not open, so that preparation is redirected using the new table.
    tellUnits(channels, company, 'item_atualizado', redirectPreparation(company, moved));
    // One table loses a comanda and the other gains one, so both are refreshed, and only after the
    // move is stored.
    refreshOccupancy(company, open.mesa_id, mesa.id);
    // The guests at both tables.
    if (open.mesa_id) tellComanda(channels, company, open);
    tellComanda(channels, company, moved);
  }
};

/**
 * Guard for handlers that change a comanda: any status other than "aberta", such as "cancelada",
 * ends in a 409, so callers can go on without checking again.
 */
export function getOpenComanda(company: LoggedInCall['company'], id: string): Comanda {
  const comanda = company.get(comandas, id);
  if (comanda.status !== 'aberta') throw new Refusal(409, 'COMANDA_FECHADA', 'Comanda não encontrada ou já fechada.');
  return comanda;
}

interface TableChangeBody extends OfflineMarks {
  nova_mesa_id: string;
}
