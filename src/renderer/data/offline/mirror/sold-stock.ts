/*
 * Works out, without saving anything itself, what one sale changes in two local tables: the stored
 * products with less stock, and one outgoing movement per sold line. The lines are grouped by
 * product, the stored rows are read once by those ids, and all new rows carry the same timestamp.
 */
import type { TolvarinBridge } from '../../../../ipc/bridge.ts';
import type { OfflineRow } from '../../../../ipc/sync-bridge.ts';
import { groupById } from '../../group-by-id.ts';
import { newId } from '../../new-id.ts';
import { finiteNumber } from '../../numbers.ts';
import { getSessionIdentity } from '../../session/session.ts';
import { idText, readTableSafe } from '../local-rows.ts';

/** What the sold products leave in the local tables: less stock, and the movements that tell why. */
export async function stockAfterSale(
  bridge: TolvarinBridge,
  companyId: string,
  sale: OfflineRow,
  products: readonly OfflineRow[],
): Promise<{ produtos: OfflineRow[]; movimentos_estoque: OfflineRow[] }> {
  if (products.length === 0) return { produtos: [], movimentos_estoque: [] };
  const now = new Date().toISOString();
  // Two lines of one product, of 2 and 1.5, lower its stock once by 3.5, but still leave two
  // movements.
  const sold = groupById(products, ({ produto_id }) => produto_id);
  // A sold product that this read doesn't return gets no stock row, yet its movement is still
  // made.
  const stored = await readTableSafe(bridge, 'produtos', companyId, { id: [...sold.keys()] });
  return {
    produtos: stored.map((produto) => {
      const quantity = (sold.get(idText(produto.id)) ?? []).reduce(
        (sum, item) => sum + finiteNumber(item.quantidade),
        0,
      );
      // Weighed quantities are fractions, whose differences leave a trace in the last digits.
      const estoque = Number((finiteNumber(produto.estoque) - quantity).toFixed(6));
      return { ...produto, estoque, atualizado_em: now };
    }),
    movimentos_estoque: products.map(({ produto_id, quantidade }) => ({
      id: newId(),
      empresa_id: companyId,
      produto_id,
      usuario_id: sale.usuario_id ?? getSessionIdentity().usuarioId,
      tipo: 'saida',
      quantidade: finiteNumber(quantidade),
      motivo: `Venda ID: ${sale.numero_venda ?? sale.id}`,
      criado_em: now,
    })),
  };
}
