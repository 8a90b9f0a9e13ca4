import { randomUUID } from 'node:crypto';
import { once } from '../../frame/offline-changes.ts';
import { Refusal } from '../../frame/refusal.ts';
import type { Call, Resource } from '../../frame/resource.ts';
import { demandGuestQuantities } from '../../products/demand-guest-quantities.ts';
import { empresas } from '../../settings/records/empresas.ts';
import { itemsOf } from '../comanda-bill.ts';
import { type OrderingCall, orderItem } from '../comanda-order.ts';
import { comandaItemReader, comandaReader } from '../comanda-reader.ts';
import { type GuestLine, guestMenu, pricedLine } from '../guest-menu.ts';
import { tellComanda, tellOrder } from '../live-messages.ts';
import { prepareItems } from '../preparation.ts';
import { comandas } from '../records/comandas.ts';
import { comandaSettings } from '../records/comandas-configuracoes.ts';
import type { ItemComanda } from '../records/itens-comanda.ts';
import { itensPreparo } from '../records/itens-preparo.ts';
import { mesas } from '../records/mesas.ts';
import { getOpenComanda } from './comandas.ts';

/** Stands on a guest's lines and tickets where a waiter's name would. */
const GUEST_NAME = 'Cliente (QR Code)';

/** The page behind a table's QR card. Its guests have no login: the table tells the company, and its PIN lets them in. */
export const comandasPublicoResource: Resource = ({ publicRoutes, channels, store }) => {
  const { everything } = store;

  publicRoutes.get('/comandas/publico/mesa/:mesaId', (call) => {
    const { mesa, empresa, company, settings, admits } = tableOf(call.params.mesaId);
    const { pedidos_digital_habilitado, mostrar_status_pedido_cliente } = settings;
    const isShown = pedidos_digital_habilitado && admits(pinOf(call));
    const open = isShown ? company.list(comandas, { where: { mesa_id: mesa.id, status: 'aberta' } }) : [];
    return {
      mesa: {
        numero: mesa.numero,
        nome: mesa.nome || null,
        nome_fantasia: empresa.nome_fantasia || null,
        empresa_nome: empresa.nome,
        segmento: empresa.segmento,
        pedidos_digital_habilitado,
        codigo_acesso_requerido: Boolean(mesa.codigo_acesso),
        mostrar_status_pedido_cliente,
      },
      comandas: open.map(comandaReader(everything, company)).map((comanda) => {
        const { id, numero, cliente_nome, data_abertura, total_andamento_centavos } = comanda;
        return { id, numero, cliente_nome, data_abertura, total_andamento_centavos };
      }),
    };
  });

  publicRoutes
    .withBody<{ codigo_acesso: string }>()
    .post('/comandas/publico/mesa/:mesaId/acesso', ({ params, body }) => {
      if (!tableOf(params.mesaId).admits(body.codigo_acesso)) throw wrongPin();
    });

  publicRoutes.get('/comandas/publico/mesa/:mesaId/cardapio', ({ params }) => ({
    produtos: guestMenu(tableOf(params.mesaId)),
  }));

  publicRoutes.get('/comandas/publico/mesa/:mesaId/comanda/:id', (call) => {
    const { mesa, company } = enterTable(call.params.mesaId, pinOf(call));
    const comanda = company.find(comandas, call.params.id);
    if (comanda?.mesa_id !== mesa.id || comanda.status !== 'aberta') throw notAtTheTable();

    const { id, numero, cliente_nome, data_abertura, total_centavos } = comandaReader(everything, company)(comanda);
    const units = company.list(itensPreparo, { where: { comanda_id: id, excluido: false } });
    // A line that no station makes has no way to go.
    const made = new Set(units.map(({ comanda_item_id }) => comanda_item_id));
    const itens = itemsOf(company, comanda)
      .filter(({ status }) => status !== 'cancelado')
      .map(comandaItemReader(company))
      .map(({ id, descricao, url_imagem, status, observacoes, quantidade, total_centavos }) => {
        const progress = made.has(id) ? status : null;
        return { id, descricao, url_imagem, status: progress, observacoes, quantidade, total_centavos };
      });
    return { id, numero, cliente_nome, data_abertura, total_centavos, itens };
  });

  publicRoutes.withBody<{ itens: GuestLine[] }>().post('/comandas/publico/comanda/:id/pedido', (call) => {
    const mesaId = everything.find(comandas, call.params.id)?.mesa_id;
    if (!mesaId) throw notAtTheTable();
    const { empresa, company } = enterTable(mesaId, pinOf(call));
    const comanda = getOpenComanda(company, call.params.id);
    const { itens } = call.body;
    if (!Array.isArray(itens) || itens.length === 0)
      throw new Refusal(400, 'DADOS_INVALIDOS', 'Nenhum item no pedido.');
    demandGuestQuantities(itens);

    const caller = { ownerId: empresa.usuario_id, companies: [empresa], author: { nome: GUEST_NAME } };
    const guest: OrderingCall = { caller, company, now: new Date().toISOString() };
    const lote_pedido_id = randomUUID();
    const added: ItemComanda[] = [];
    for (const line of itens) {
      once(guest, line.offline_id, () => {
        const item = orderItem(guest, comanda, { ...pricedLine({ empresa, company }, line), lote_pedido_id });
        added.push(item);
        return item.id;
      });
    }
    tellOrder(channels, company, comanda, prepareItems(guest, comanda, added));
    tellComanda(channels, company, comanda);
  });

  function tableOf(mesaId: string) {
    const mesa = everything.find(mesas, mesaId);
    if (!mesa?.ativo || mesa.excluido || !mesa.empresa_id)
      throw new Refusal(404, 'NAO_ENCONTRADO', 'Mesa não encontrada.');
    const company = store.company(mesa.empresa_id);
    const admits = (pin: unknown) => !mesa.codigo_acesso || pin === mesa.codigo_acesso;
    return {
      mesa,
      company,
      empresa: everything.get(empresas, mesa.empresa_id),
      settings: comandaSettings(company),
      admits,
    };
  }

  function enterTable(mesaId: string, pin: unknown) {
    const table = tableOf(mesaId);
    if (!table.settings.pedidos_digital_habilitado) {
      throw new Refusal(403, 'PEDIDOS_DESABILITADOS', 'Os pedidos pelo cardápio digital estão desativados.');
    }
    if (!table.admits(pin)) throw wrongPin();
    return table;
  }
};

function pinOf({ request }: Pick<Call, 'request'>): unknown {
  return request.headers['x-mesa-pin'];
}

function wrongPin(): Refusal {
  return new Refusal(403, 'PIN_INCORRETO', 'PIN incorreto.');
}

function notAtTheTable(): Refusal {
  return new Refusal(404, 'NAO_ENCONTRADO', 'Comanda não encontrada nesta mesa.');
}
