/*
 * Prints one kitchen ticket, for an item or a group, on the station that gets its reservation. The
 * key is settled first, then the ticket must be neither printed under its status nor past
 * preparation, and only then is it reserved. The print itself is handed on as a function, so that
 * it runs, and its outcome is logged, under that reservation.
 */
import {
  isPreparationActive,
  type PreparationTicket,
  type PrintSnapshot,
  preparationAutoPrintKey,
  preparationStatusPrintKey,
} from '../../comandas/preparo-record.ts';
import { hasSilentPrinting } from '../silent-printing.ts';
import { printPreparationTicket } from '../tickets/preparation-ticket-printing.ts';
import { buscarStatusAutoImpressaoPreparo, kitchenDocument } from './auto-print-calls.ts';
import { printReserved, reserveAutoPrint } from './auto-print-reservation.ts';
import { printsAutomatically } from './auto-print-setting.ts';

interface TicketPrintOptions {
  /** Prints whether or not the station's printer prints by itself. */
  ignorarConfigAutomatica?: boolean;
}

interface AutoPrintOptions extends TicketPrintOptions {
  /** The item's own key when left out. */
  chaveGrupo?: string;
}

/**
 * Prints an item or a group of items if this station is the one to do it. False when it isn't, or when the ticket is out
 * already; a failed print fails.
 */
export async function autoPrintPreparationItem(
  item: PreparationTicket | null | undefined,
  { chaveGrupo, ignorarConfigAutomatica = true }: AutoPrintOptions = {},
): Promise<boolean> {
  // An empty `chaveGrupo` also falls back to the item's own key. The item may still be null here;
  // the next line turns it away.
  const chave_grupo = chaveGrupo || preparationAutoPrintKey(item);
  if (!hasSilentPrinting() || !item || !chave_grupo) return false;
  if (await isPrintedByStatus(item, chave_grupo)) return false;
  if (!isPreparationActive(item.status_preparo)) return false;

  const reserved = await reserveAutoPrint({
    ...kitchenDocument,
    origem_id: item.id || item.ids?.[0] || null,
    payload_snapshot: preparationPrintSnapshot(item, chave_grupo),
  });
  // Runs only once the reservation is held. An unknown origin is therefore reserved, logged as a
  // failure and thrown with the refusal below, not skipped silently.
  const print = () => printPreparationTicketForOrigin(item, { ignorarConfigAutomatica });
  return reserved !== null && printReserved(reserved, print, 'Origem de impressao nao suportada.');
}

/**
 * False for any origin but these two, with nothing printed.
 */
export async function printPreparationTicketForOrigin(
  item: PreparationTicket,
  options: TicketPrintOptions = {},
): Promise<boolean> {
  const isKnown = item.origem === 'delivery' || item.origem === 'comanda';
  return isKnown && printPreparationTicketIfEnabled(item, options);
}

/**
 * Here the station's setting counts unless told otherwise, the reverse of the default in
 * `autoPrintPreparationItem`.
 */
export async function printPreparationTicketIfEnabled(
  item: PreparationTicket,
  { ignorarConfigAutomatica = false }: TicketPrintOptions = {},
): Promise<boolean> {
  // A ticket without a description isn't printed, even when the setting is ignored.
  if (!item.descricao) return false;
  return (ignorarConfigAutomatica || (await printsAutomatically(item.destino))) && printPreparationTicket(item);
}

/**
 * A group without a quantity counts its ids: `ids` of "a" and "b" give 2, and a single item gives
 * 1.
 */
export function preparationPrintSnapshot(item: PreparationTicket, chave_grupo: string): PrintSnapshot {
  const { id, ids, itens } = item;
  return {
    chave_grupo,
    item_ids: ids ?? (id ? [id] : []),
    origem_item_id: id || null,
    origem: item.origem || null,
    destino: item.destino || null,
    descricao: item.descricao || null,
    quantidade: item.quantidade || ids?.length || 1,
    ...(itens?.length && { itens }),
    numero_pedido: item.delivery_pedido_id || null,
    comanda_numero: item.comanda_numero || null,
    cliente_nome_snapshot: item.cliente_nome_snapshot || null,
    mesa_numero_snapshot: item.mesa_numero_snapshot || null,
    observacoes: item.observacoes || null,
  };
}

/**
 * Asks about the key made from the item's status when it differs from the one to be reserved. When
 * they are equal the reservation gives the same answer, so the call is spared.
 */
async function isPrintedByStatus(item: PreparationTicket, chaveGrupo: string): Promise<boolean> {
  const chave_grupo = preparationStatusPrintKey(item);
  if (chave_grupo === chaveGrupo) return false;
  return (await buscarStatusAutoImpressaoPreparo({ ...kitchenDocument, chave_grupo })).ja_impresso;
}
