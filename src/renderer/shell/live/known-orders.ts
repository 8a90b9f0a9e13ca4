import { parseDateBr } from '../../data/dates.ts';
import type { DeliveryOrder } from '../../delivery/pedido-delivery-record.ts';

/** The delivery orders that this screen was told of. A list may bring others: those that came while the channel was down. */
export class KnownOrders {
  readonly #ids = new Set<string>();
  readonly #since: number;

  /** Earlier orders are no news. */
  constructor(since: number) {
    this.#since = since;
  }

  add(id: string): void {
    this.#ids.add(id);
  }

  /** Answers each missed order once, and none that someone has begun to prepare. */
  takeMissed(orders: readonly DeliveryOrder[]): DeliveryOrder[] {
    const missed = orders.filter(
      ({ id, status, criado_em }) =>
        !this.#ids.has(id) &&
        (status === 'novo' || status === 'aceito') &&
        parseDateBr(criado_em).getTime() >= this.#since,
    );
    for (const { id } of missed) this.add(id);
    return missed;
  }
}
