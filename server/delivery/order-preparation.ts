/*
 * Puts a delivery order's dishes on the kitchen's board and takes them off again. followInKitchen
 * expects the order in its new status: if isToBegin agrees, prepareItem inserts one preparation
 * per dish, otherwise the status may close those that are still open. dishesOf also serves the
 * sale, so that kitchen and stock take a combo apart in the same way.
 */
import { preparationNotes } from '../../src/renderer/comandas/preparation-notes-rules.ts';
import { isPreparationOpen, type PreparationStatus } from '../../src/renderer/comandas/preparo-record.ts';
import { formatDateTimeBR } from '../../src/renderer/data/dates.ts';
import type { DeliveryOrderStatus } from '../../src/renderer/delivery/pedido-delivery-record.ts';
import { movePreparation, stationWork } from '../comandas/preparation.ts';
import { type ItemPreparo, itensPreparo } from '../comandas/records/itens-preparo.ts';
import type { Records } from '../frame/records.ts';
import { combos } from '../products/records/combos.ts';
import { produtos } from '../products/records/produtos.ts';
import type { Loja } from './loja.ts';
import type { ItemPedidoDelivery, PedidoDelivery } from './records/pedidos-delivery.ts';

const MINUTE = 60 * 1000;

/** What becomes of dishes that are still on the board. */
const endings: Partial<Record<DeliveryOrderStatus, PreparationStatus>> = {
  saiu_entrega: 'entregue',
  recusado: 'cancelado',
  cancelado: 'cancelado',
};

/**
 * The stations get an order's dishes when they have to begin, and are done with them when it leaves or comes to nothing. Answers
 * what they got.
 */
export function followInKitchen(loja: Loja, pedido: PedidoDelivery, now: string): ItemPreparo[] {
  const company = loja.company.asOf(now);
  // The setting only holds back the beginning. Dishes that are on the board when it is switched
  // off still get their ending below.
  if (loja.settings.enviar_para_cozinha && isToBegin(loja, pedido, now)) {
    return pedido.itens.flatMap((item) => prepareItem(loja, company, pedido, item, now));
  }
  const ending = endings[pedido.status];
  if (!ending) return [];
  for (const { id, status_preparo } of company.list(itensPreparo, { where: { delivery_pedido_id: pedido.id } })) {
    // Dishes that are no longer open keep the status they reached.
    if (isPreparationOpen(status_preparo)) movePreparation({ company, now }, id, ending);
  }
  return [];
}

/** An accepted order begins at once, a scheduled one when it has to, or when the shop starts it before that. */
function isToBegin(loja: Loja, { id, status, tipo_entrega, agendado_para }: PedidoDelivery, now: string): boolean {
  // Without a chosen time the status alone decides, and existing dishes are not counted: pass such
  // an order only once while it is 'aceito', or its dishes are inserted again.
  if (!agendado_para) return status === 'aceito';
  // With 60 minutes of preparation and 30 of delivery, an order for 20:00 has to begin at 18:30,
  // or at 19:00 if the customer picks it up.
  const latest = Date.parse(agendado_para) - usualMinutes(loja, tipo_entrega) * MINUTE;
  const isDue = status === 'preparando' || (status === 'aceito' && latest <= Date.parse(now));
  // A scheduled order stays due through repeated looks and the change to 'preparando', so dishes
  // that are already there keep it from beginning twice.
  return isDue && loja.company.count(itensPreparo, { where: { delivery_pedido_id: id } }) === 0;
}

/** How long an order takes that is wanted as soon as possible. */
export function usualMinutes({ settings }: Loja, tipo_entrega: PedidoDelivery['tipo_entrega']): number {
  return settings.tempo_preparacao_minutos + (tipo_entrega === 'retirar' ? 0 : settings.tempo_entrega_minutos);
}

function prepareItem(
  { empresa }: Loja,
  company: Records,
  pedido: PedidoDelivery,
  item: ItemPedidoDelivery,
  now: string,
): ItemPreparo[] {
  const componentes = item.componentes.map(({ componente_nome, quantidade }) => {
    return { nome: quantidade > 1 ? `${quantidade}× ${componente_nome}` : componente_nome };
  });
  const { agendado_para } = pedido;
  const scheduled = agendado_para && `Agendado: ${formatDateTimeBR(agendado_para, { year: undefined })}`;
  // Notes that are null or empty drop out first, so that no separator stands without text beside
  // it.
  const observacoes = [scheduled, item.observacao, pedido.observacoes].filter(Boolean).join(' | ');
  return dishesOf(company, item).flatMap(({ produto_id, quantidade }) => {
    const produto = produto_id ? company.find(produtos, produto_id) : undefined;
    // A product that is gone or needs no preparation adds nothing to the list.
    if (!produto?.gera_preparo) return [];
    return company.insert(itensPreparo, {
      ...stationWork({ company, now }, produto),
      origem: 'delivery',
      canal_snapshot: 'delivery',
      usuario_id: empresa.usuario_id,
      comanda_id: null,
      comanda_item_id: null,
      delivery_pedido_id: pedido.id,
      delivery_item_id: item.id,
      lote_pedido_id: pedido.id,
      descricao: produto.nome,
      quantidade,
      quantidade_original: quantidade,
      observacoes: preparationNotes({ observacoes, componentes }),
      lancado_por_nome: null,
      agrupador_origem: `Pedido #${pedido.numero_pedido}`,
      mesa_numero_snapshot: null,
      cliente_nome_snapshot: pedido.cliente_nome,
    });
  });
}

/** A combo's contents are made one by one. */
export function dishesOf(company: Records, { produto_id, produto_combo_id, quantidade }: ItemPedidoDelivery) {
  const combo = produto_combo_id ? company.find(combos, produto_combo_id) : undefined;
  // Also the way for a combo that can no longer be found: the item then stands for itself, with
  // whatever produto_id it has.
  if (!combo) return [{ produto_id, quantidade }];
  // A combo with 2 of a part, ordered 3 times, needs 6 of it.
  return combo.itens.map((part) => ({ produto_id: part.produto_id, quantidade: part.quantidade * quantidade }));
}
