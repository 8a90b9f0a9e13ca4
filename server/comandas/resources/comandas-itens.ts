import { randomUUID } from 'node:crypto';
import { roundCentavos } from '../../../src/renderer/data/money.ts';
import { once } from '../../frame/offline-changes.ts';
import type { Records } from '../../frame/records.ts';
import { Refusal } from '../../frame/refusal.ts';
import type { Call, LoggedInCall, OfflineMarks, Resource } from '../../frame/resource.ts';
import type { LineToOrder } from '../comanda-bodies.ts';
import { openComandaInstead } from '../comanda-opening.ts';
import { demandGoods, demandUnlocked, orderItem } from '../comanda-order.ts';
import { comandaItemReader, comandaReader } from '../comanda-reader.ts';
import { tellComanda, tellOrder, tellUnits } from '../live-messages.ts';
import { prepareEdit, prepareItems, stopPreparation } from '../preparation.ts';
import { comandas } from '../records/comandas.ts';
import { type ItemComanda, itensComanda } from '../records/itens-comanda.ts';
import { getOpenComanda } from './comandas.ts';

export const comandasItensResource: Resource = ({ routes, channels, store: { everything } }) => {
  routes.withBody<OrderBody>().post('/comandas/:id/itens/lote', (call) => {
    const lines = call.body.itens ?? [];
    if (lines.length === 0) throw new Refusal(400, 'DADOS_INVALIDOS', 'Nenhum item no pedido.');

    // A station may send lines again whose answer it has missed, among others that are new.
    const lote_pedido_id = call.body.lote_pedido_id || randomUUID();
    const added: ItemComanda[] = [];
    const itens = lines.map((line) =>
      once(call, line.offline_id, () => {
        const item = addItem(call, { ...line, status: 'pendente', lote_pedido_id });
        added.push(item);
        return itemAnswer(call.company, item);
      }),
    );
    sendToStations(call, added);
    return { lote_pedido_id: itens[0]?.lote_pedido_id ?? lote_pedido_id, itens };
  });

  routes.withBody<LineToOrder>().post('/comandas/:id/itens', (call) => {
    // Without an order of its own, the line's ticket would go by its notes and its table, and come out again when they change.
    const item = addItem(call, { ...call.body, lote_pedido_id: call.body.lote_pedido_id || randomUUID() });
    sendToStations(call, [item]);
    return itemAnswer(call.company, item);
  });

  routes.withBody<LineChangeBody>().put('/comandas/:id/itens/:itemId', (call) => {
    const { company, params, body } = call;
    const comanda = getOpenComanda(company, params.id);
    const item = getItem(company, params);
    const quantidade = Number(body.quantidade ?? item.quantidade);
    if (!(quantidade > 0)) throw new Refusal(400, 'DADOS_INVALIDOS', 'Informe uma quantidade maior que zero.');
    const added = quantidade - item.quantidade;
    // What was added without a connection was served long ago, so nothing stands against it.
    if (added > 0 && !body.criado_em_offline) {
      demandUnlocked(comanda);
      if (!(body.brinde ?? item.brinde)) demandGoods(call, { ...item, quantidade: added });
    }
    const valor_unitario_centavos = body.valor_unitario_centavos ?? item.valor_unitario_centavos;
    const changed = company.update(itensComanda, item.id, {
      quantidade,
      valor_unitario_centavos,
      total_centavos: roundCentavos(quantidade * valor_unitario_centavos),
      observacoes: body.observacoes ?? item.observacoes,
      brinde: body.brinde ?? item.brinde,
    });
    const lote_pedido_id = body.lote_pedido_id || randomUUID();
    const preparation = prepareEdit(call, comanda, { before: item, after: changed, lote_pedido_id });
    tellUnits(channels, company, 'item_atualizado', preparation.changed);
    tellOrder(channels, company, comanda, preparation.ordered);
    tellComanda(channels, company, comanda);
    return comandaItemReader(company)(company.get(itensComanda, item.id));
  });

  routes.withBody<{ motivo_cancelamento: string }>().delete('/comandas/:id/itens/:itemId', (call) => {
    const { caller, company, params, body } = call;
    const motivo_cancelamento = String(body.motivo_cancelamento ?? '').trim();
    if (!motivo_cancelamento) {
      throw new Refusal(400, 'DADOS_INVALIDOS', 'Motivo do cancelamento é obrigatório.');
    }
    const comanda = getOpenComanda(company, params.id);
    const { id } = getItem(company, params);
    const cancelado_por_nome = caller.author.nome;
    company.update(itensComanda, id, { status: 'cancelado', motivo_cancelamento, cancelado_por_nome });
    tellUnits(channels, company, 'item_atualizado', stopPreparation(call, id));
    tellComanda(channels, company, comanda);
    return { mensagem: 'Item cancelado.' };
  });

  function addItem(call: Call<'/comandas/:id/itens', OfflineMarks> & LoggedInCall, line: LineToOrder): ItemComanda {
    call.caller.demandPermission('comandas_itens:adicionar');
    const madeOffline = Boolean(call.body.criado_em_offline);
    const comanda = call.company.get(comandas, call.params.id);
    const isLate = madeOffline && comanda.status !== 'aberta';
    const open = isLate ? openComandaInstead(call, comanda) : getOpenComanda(call.company, comanda.id);
    return orderItem(call, open, line, { madeOffline });
  }

  function itemAnswer(company: Records, item: ItemComanda) {
    const comanda = comandaReader(everything, company)(company.get(comandas, item.comanda_id));
    return { ...comandaItemReader(company)(item), comanda };
  }

  function sendToStations(call: LoggedInCall, added: readonly ItemComanda[]): void {
    const { company } = call;
    const [first] = added;
    if (!first) return;
    const comanda = company.get(comandas, first.comanda_id);
    tellOrder(channels, company, comanda, prepareItems(call, comanda, added));
    tellComanda(channels, company, comanda);
  }
};

function getItem(company: Records, { id, itemId }: { id: string; itemId: string }): ItemComanda {
  const item = company.get(itensComanda, itemId);
  if (item.comanda_id !== id) throw new Refusal(404, 'NAO_ENCONTRADO', 'Item não encontrado nesta comanda.');
  return item;
}

interface OrderBody {
  itens: LineToOrder[];
  lote_pedido_id?: string;
}

/** Its `lote_pedido_id` is for the units that a higher quantity adds. */
type LineChangeBody = Partial<
  Pick<LineToOrder, 'quantidade' | 'valor_unitario_centavos' | 'observacoes' | 'brinde' | 'lote_pedido_id'>
>;
