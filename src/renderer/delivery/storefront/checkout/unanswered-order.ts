import { keepText, readKeptRecord, readKeptText } from '../../../data/browser-memory.ts';
import { newId } from '../../../data/new-id.ts';
import type { DeliveryCheckoutPayload, DeliveryOrderCreated } from '../api/public-order-record.ts';
import type { DeliveryBagLine } from '../page/storefront-state.ts';

/** What comes later than this is meant as another order. */
const SAME_ORDER_MS = 15 * 60 * 1000;

const storageKey = (slug: string) => `tolvarin_delivery_sem_resposta:${slug}`;
const changedKey = (pedidoId: string) => `tolvarin_delivery_mudado_sem_resposta:${pedidoId}`;

/**
 * Names an order, so that the server knows it when it comes again because the answer was lost, also after a reload. Changed
 * meanwhile, it keeps its name: the server has one of the versions, never two. Only an order that waits for its Pix may be made
 * anew, as nobody prepares it. What is kept of it here has no card.
 */
export function withOrderId(
  slug: string,
  payload: DeliveryCheckoutPayload,
  isOnlinePix: boolean,
): DeliveryCheckoutPayload & { offline_id: string } {
  const values = JSON.stringify({ ...payload, cartao: undefined });
  const kept = readOrder(slug);
  const isChanged = kept?.values !== values;
  const isSame = kept && Date.now() - kept.em < SAME_ORDER_MS && !(isChanged && kept.isOnlinePix);
  const order: KeptOrder = isSame
    ? { ...kept, values, triedBefore: isChanged ? [...kept.triedBefore, ...productsOf(kept)] : kept.triedBefore }
    : { id: newId(), values, em: Date.now(), isOnlinePix, triedBefore: [] };
  keepText('sessionStorage', storageKey(slug), JSON.stringify(order));
  return { ...payload, offline_id: order.id };
}

/** The server has refused the order. */
export function forgetOrderId(slug: string): void {
  keepText('sessionStorage', storageKey(slug), '');
}

/**
 * The server has made the order, perhaps as an earlier try had it. Answers the lines that it lacks then, which are still to be
 * ordered: those of products that no earlier try had.
 */
export function takeMadeOrder(
  slug: string,
  { id, valor_total_centavos }: Pick<DeliveryOrderCreated, 'id' | 'valor_total_centavos'>,
  sent: readonly DeliveryBagLine[],
): readonly DeliveryBagLine[] {
  const kept = readOrder(slug);
  forgetOrderId(slug);
  if (!kept?.triedBefore.length) return [];
  const isLastTry = valor_total_centavos === payloadOf(kept).total_centavos;
  const leftOut = isLastTry ? [] : sent.filter(({ produto }) => !kept.triedBefore.includes(produto.id));
  keepText('sessionStorage', changedKey(id), leftOut.length > 0 ? 'sacola' : 'pedido');
  return leftOut;
}

/** What to check where the order may be the one from before its customer's last change: the order, or also the bag. */
export function changeToCheck(pedidoId: string): '' | 'pedido' | 'sacola' {
  return readKeptText('sessionStorage', changedKey(pedidoId)) as '' | 'pedido' | 'sacola';
}

interface KeptOrder {
  id: string;
  /** As they were sent last. */
  values: string;
  /** In milliseconds. */
  em: number;
  isOnlinePix: boolean;
  /** The products of the tries before the last change; none while nothing was changed. */
  triedBefore: readonly string[];
}

function readOrder(slug: string): KeptOrder | undefined {
  return readKeptRecord('sessionStorage', storageKey(slug)) as KeptOrder | undefined;
}

function payloadOf({ values }: KeptOrder): DeliveryCheckoutPayload {
  return JSON.parse(values);
}

function productsOf(order: KeptOrder): string[] {
  return payloadOf(order).itens.map(({ produto_id, produto_combo_id }) => produto_id ?? produto_combo_id ?? '');
}
