import {
  PREPARATION_PRINT_MODES,
  type PreparationBatch,
  type PreparationBatchLine,
  type PreparationTicket,
  type PrintSnapshot,
  preparationGroupKey,
} from '../../comandas/preparo-record.ts';
import { groupById } from '../../data/group-by-id.ts';
import { hasSilentPrinting } from '../silent-printing.ts';
import { printPreparationGroupTicket } from '../tickets/preparation-ticket-printing.ts';
import { kitchenDocument } from './auto-print-calls.ts';
import { printReserved, reserveAutoPrint } from './auto-print-reservation.ts';
import { printsAutomatically } from './auto-print-setting.ts';

/**
 * Prints what an order brings to a station, as far as no other one does. True when something came out; a ticket that fails
 * doesn't hold up the others, and is told to `onFailure`.
 */
export async function autoPrintPreparationBatch(batch: PreparationBatch, onFailure?: () => void): Promise<boolean> {
  if (!hasSilentPrinting() || !batch.itens?.length || !(await printsAutomatically(batch.destino))) return false;

  let isAnyPrinted = false;
  for (const group of splitPreparationBatch(batch)) {
    const reserved = await reserveAutoPrint({
      ...kitchenDocument,
      origem_id: batch.comanda_id || null,
      payload_snapshot: batchPrintSnapshot(batch, group),
    });
    if (reserved && (await printReserved(reserved, () => printGroup(batch, group)).catch(() => void onFailure?.()))) {
      isAnyPrinted = true;
    }
  }
  return isAnyPrinted;
}

/** The items of one ticket. */
interface BatchGroup {
  chave_grupo: string;
  categoria_nome: string | null;
  itens: PreparationBatchLine[];
}

export function splitPreparationBatch(batch: PreparationBatch): BatchGroup[] {
  const { lote_pedido_id, destino, modo_impressao_pedido, itens } = batch;
  // The company's settings start with this mode, so an order that names none has the same keys as its single items.
  const mode = PREPARATION_PRINT_MODES.find((known) => known === modo_impressao_pedido) ?? 'por_produto';
  const keyOf = (item: PreparationBatchLine) =>
    preparationGroupKey({ ...item, lote_pedido_id, destino } as PreparationTicket, mode);
  return [...groupById(itens, keyOf)].map(([chave_grupo, ofGroup]) => ({
    chave_grupo,
    categoria_nome: (mode === 'por_categoria' && ofGroup[0]?.categoria_nome_snapshot) || null,
    itens: ofGroup,
  }));
}

function batchPrintSnapshot(
  batch: PreparationBatch,
  { chave_grupo, categoria_nome, itens }: BatchGroup,
): PrintSnapshot {
  return {
    chave_grupo,
    lote_pedido_id: batch.lote_pedido_id,
    destino: batch.destino,
    comanda_numero: batch.comanda_numero || null,
    mesa_numero_snapshot: batch.mesa_numero_snapshot || null,
    cliente_nome_snapshot: batch.cliente_nome_snapshot || null,
    categoria_nome,
    itens,
  };
}

function printGroup(batch: PreparationBatch, { categoria_nome, itens }: BatchGroup): Promise<boolean> {
  const lancado_por_nome = [batch, ...itens].find((line) => line.lancado_por_nome)?.lancado_por_nome ?? null;
  return printPreparationGroupTicket({ ...batch, lancado_por_nome, categoria_nome, itens });
}
