import { groupById } from '../../data/group-by-id.ts';
import { sixAtATime } from '../../data/six-at-a-time.ts';
import { listarMovimentosEstoque } from '../movements/movimentos-estoque.ts';
import type { MovimentoEstoque } from '../movements/movimentos-estoque-record.ts';
import { purchaseOf } from './line-bodies.ts';
import { arrivalOf } from './line-units.ts';
import { type ItemNotaEntrada, type NotaEntradaXml, purchaseReason, roundQuantity } from './nota-entrada-record.ts';

/** The ids of the lines that the stock's history has already, whenever and wherever the note was imported. */
export async function findArrivedLines(
  lines: readonly ItemNotaEntrada[],
  nota: NotaEntradaXml | null,
): Promise<Set<string>> {
  const known = groupById(
    lines.filter(({ produtoExistente }) => produtoExistente),
    ({ produtoExistente }) => produtoExistente?.id,
  );
  const arrived = await sixAtATime([...known], async ([productId, ofProduct]) =>
    arrivedLines(ofProduct, nota, await listarMovimentosEstoque(productId, purchaseReason(nota))),
  );
  return new Set(arrived.flat().map(({ id }) => id));
}

/**
 * Of the lines that bring one product. Each purchase in its history stands for one of them: for that with its quantity, or for
 * any where the stock was replaced, and the history has the difference.
 */
export function arrivedLines<Line extends ItemNotaEntrada>(
  lines: readonly Line[],
  nota: NotaEntradaXml | null,
  history: readonly MovimentoEstoque[],
): Line[] {
  const purchases = history.filter((movimento) => lines[0] && isPurchaseOf(movimento, lines[0], nota));
  const isExact = lines.map((line) => {
    const { quantidade } = arrivalOf(line);
    const place = purchases.findIndex((purchase) => roundQuantity(Number(purchase.quantidade)) === quantidade);
    return place >= 0 && purchases.splice(place, 1).length > 0;
  });
  return lines.filter((_, place) => isExact[place] || purchases.pop());
}

/** The note's number, supplier and day stand in every purchase that it brought. */
function isPurchaseOf(movimento: MovimentoEstoque, line: ItemNotaEntrada, nota: NotaEntradaXml | null): boolean {
  const { motivo, data_compra } = purchaseOf(line, nota);
  return movimento.motivo === motivo && (movimento.data_compra?.slice(0, 10) || null) === data_compra;
}
