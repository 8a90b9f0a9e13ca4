import { cardNumberFromCode } from '../../../src/renderer/comandas/card-number-rules.ts';
import { Refusal } from '../../frame/refusal.ts';
import type { Call, LoggedInCall, Resource } from '../../frame/resource.ts';
import { demandOwnerPassword } from '../../shell/owner-password.ts';
import { itemsOf } from '../comanda-bill.ts';
import {
  cardOf,
  comandaFields,
  demandRoom,
  openComanda,
  openComandaOnCard,
  refreshOccupancy,
} from '../comanda-opening.ts';
import { comandaItemReader, comandaReader } from '../comanda-reader.ts';
import { tellComanda } from '../live-messages.ts';
import { cartoesComanda } from '../records/cartoes-comanda.ts';
import { type Comanda, comandas } from '../records/comandas.ts';
import { comandaSettings, comandasConfiguracoes } from '../records/comandas-configuracoes.ts';
import { mesas } from '../records/mesas.ts';

export const comandasResource: Resource = ({ routes, channels, store: { everything } }) => {
  routes.get('/comandas', ({ company, query: { status, mesa_id, include_itens } }) => {
    const read = comandaReader(everything, company);
    const readItem = comandaItemReader(company);
    const where = { status: status || undefined, mesa_id: mesa_id || undefined };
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

  routes.post('/comandas', (call) => answer(call, openComanda(call, call.body)));

  routes.patch('/comandas/:id', (call) => {
    const { caller, company, params, body } = call;
    const { cartao_comanda_id: before } = getOpenComanda(company, params.id);
    const code = body.cartao_codigo?.trim();
    const after = body.cartao_codigo === undefined ? before : code ? cardOf(call, code) : null;
    if (before && after !== before) demandOwnerPassword(everything, caller, body.senha_proprietario);
    if (after !== before && code && openComandaOnCard(company, code)) {
      throw new Refusal(409, 'CARTAO_EM_USO', 'Este cartão já possui uma comanda aberta.');
    }
    return answer(call, company.update(comandas, params.id, { ...comandaFields(body), cartao_comanda_id: after }));
  });

  routes.post('/comandas/:id/cancelar', (call) => {
    const { caller, company, params, body, now } = call;
    demandOwnerPassword(everything, caller, body.senha_proprietario);
    const { id, mesa_id } = getOpenComanda(company, params.id);
    const cancelled = company.update(comandas, id, { status: 'cancelada', data_fechamento: now });
    refreshOccupancy(company, mesa_id);
    return answer(call, cancelled);
  });

  routes.post('/comandas/:id/liberar', (call) => {
    const { caller, company, params, body } = call;
    demandOwnerPassword(everything, caller, body.senha_proprietario);
    return answer(call, company.update(comandas, params.id, { travada_em: null, travada_por_nome: null }));
  });

  routes.put('/comandas/:id/trocar-mesa', (call) => {
    const { mesa_id: mesa_anterior_id } = getOpenComanda(call.company, call.params.id);
    const moved = moveToTable(call, [call.params.id], call.body.nova_mesa_id);
    return { ...moved, comanda_id: call.params.id, mesa_anterior_id };
  });

  /** All of them or none. */
  routes.put('/comandas/trocar-mesa-lote', (call) => moveToTable(call, call.body.comanda_ids, call.body.nova_mesa_id));

  routes.get('/comandas/cartoes/buscar', ({ company, query: { codigo = '' } }) => {
    const codigo_barras = codigo.trim();
    if (!codigo_barras) throw new Refusal(400, 'DADOS_INVALIDOS', 'Código do cartão é obrigatório.');
    const card = company.first(cartoesComanda, { where: { codigo_barras } });
    const open = openComandaOnCard(company, codigo_barras);
    const numero = card?.numero ?? cardNumberFromCode(codigo_barras);
    const cartao = { id: card?.id ?? null, numero, codigo_barras, token_publico: card?.token_publico ?? null };
    return {
      encontrado: Boolean(card),
      cartao: { ...cartao, novo: !card },
      comanda_aberta: open ? comandaReader(everything, company)(open) : null,
    };
  });

  routes.get('/comandas/configuracoes', ({ company }) => comandaSettings(company));

  routes.put('/comandas/configuracoes', ({ company, body }) =>
    company.update(comandasConfiguracoes, comandaSettings(company).id, body),
  );

  function answer({ company }: LoggedInCall, comanda: Comanda) {
    tellComanda(channels, company, comanda);
    return comandaReader(everything, company)(comanda);
  }

  function moveToTable({ company, body }: Call & LoggedInCall, ids: readonly string[], nova_mesa_id: string) {
    const mesa = company.get(mesas, nova_mesa_id);
    for (const id of ids) {
      const { mesa_id: before } = getOpenComanda(company, id);
      if (before === mesa.id) continue;
      if (!body.criado_em_offline) demandRoom(company, mesa);
      const moved = company.update(comandas, id, { mesa_id: mesa.id });
      refreshOccupancy(company, before, mesa.id);
      tellComanda(channels, company, moved);
    }
    return {
      nova_mesa_id: mesa.id,
      nova_mesa_numero: mesa.numero,
      nova_mesa_nome: mesa.nome,
      mensagem: `Comanda transferida para a mesa ${mesa.numero}.`,
    };
  }
};

export function getOpenComanda(company: LoggedInCall['company'], id: string): Comanda {
  const comanda = company.get(comandas, id);
  if (comanda.status !== 'aberta') throw new Refusal(409, 'COMANDA_FECHADA', 'Comanda não encontrada ou já fechada.');
  return comanda;
}
