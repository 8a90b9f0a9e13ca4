/*
 * Prints a new delivery order on the one station that gets its reservation. What this station can
 * and may do is checked first, then the order is reserved, and only then printed, so a station
 * that wouldn't print never takes the reservation from one that would.
 */
import type { PrintSnapshot } from '../../comandas/preparo-record.ts';
import type { DeliveryOrder } from '../../delivery/pedido-delivery-record.ts';
import { hasSilentPrinting } from '../silent-printing.ts';
import { printDeliveryOrder } from '../tickets/delivery-ticket-printing.ts';
import { printReserved, reserveAutoPrint } from './auto-print-reservation.ts';
import { printsAutomatically } from './auto-print-setting.ts';

/** Prints a new order if this station is the one to do it. False when it isn't; a failed print fails. */
export async function autoPrintDeliveryOrder(pedido: DeliveryOrder): Promise<boolean> {
  if (!hasSilentPrinting() || !pedido.id || !(await printsAutomatically('delivery'))) return false;

  const reserved = await reserveAutoPrint({
    tipo_origem: 'delivery',
    tipo_documento: 'pedido_delivery',
    origem_id: pedido.id,
    payload_snapshot: deliveryPrintSnapshot(pedido),
  });
  return reserved !== null && printReserved(reserved, () => printDeliveryOrder({ pedido }));
}

/**
 * The order's id is also the group key, so all stations that hear of the order compete for the
 * same reservation.
 */
export function deliveryPrintSnapshot({ id, numero_pedido, cliente_nome }: DeliveryOrder): PrintSnapshot {
  return { chave_grupo: id, pedido_id: id, numero_pedido, cliente_nome: cliente_nome || null };
}
