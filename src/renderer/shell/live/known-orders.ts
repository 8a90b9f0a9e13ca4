import { parseDateBr } from '../../data/dates.ts';
import type { DeliveryOrder } from '../../delivery/pedido-delivery-record.ts';

/** The delivery orders that this screen was told of. A list may bring others: those that came while the channel was down. */
export class KnownOrders {
  readonly #ids = new Set<string>();
  /** Those that nobody had answered when a list last brought them. */
  readonly #unanswered = new Set<string>();
  readonly #since: number;

  /** Earlier orders are no news. */
  constructor(since: number) {
    this.#since = since;
  }

  has(id: string): boolean {
    return this.#ids.has(id);
  }

  add(id: string): void {
    this.#ids.add(id);
  }

  /** Answers each missed order once, and none that someone has begun to prepare. */
  takeMissed(orders: readonly DeliveryOrder[]): DeliveryOrder[] {
    return this.#take(
      orders,
      ({ status, criado_em }) =>
        (status === 'novo' || status === 'aceito') && parseDateBr(criado_em).getTime() >= this.#since,
    );
  }

  /** Answers each order once that the shop has neither looked at nor answered, however early it came. */
  takeWaiting(orders: readonly DeliveryOrder[]): DeliveryOrder[] {
    return this.#take(orders, ({ status, visto }) => status === 'novo' && !visto);
  }

  /** Answers each order once that somebody has answered since an earlier list, on whichever screen. */
  takeAnswered(orders: readonly DeliveryOrder[]): DeliveryOrder[] {
    const answered = orders.filter(({ id, status }) => status !== 'novo' && this.#unanswered.delete(id));
    for (const { id, status } of orders) if (status === 'novo') this.#unanswered.add(id);
    return answered;
  }

  #take(orders: readonly DeliveryOrder[], isNews: (pedido: DeliveryOrder) => boolean): DeliveryOrder[] {
    const taken = orders.filter((pedido) => !this.#ids.has(pedido.id) && isNews(pedido));
    for (const { id } of taken) this.add(id);
    return taken;
  }
}
