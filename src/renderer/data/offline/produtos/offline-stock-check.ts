/*
 * Adds up the wanted quantities for each product, then compares each sum with the free stock of
 * the stored row and throws at the first one that is short. The company's setting is read before
 * the products, so a company that may sell without stock costs no product read. Nothing is written
 * or reserved here.
 */
import type { TolvarinBridge } from '../../../../ipc/bridge.ts';
import { freeStock } from '../../../products/product-status-rules.ts';
import { finiteNumber } from '../../numbers.ts';
import { readCompanyRow } from '../empresa/company-row.ts';
import { idText, isOff, rowsById } from '../local-rows.ts';

interface WantedProduct {
  produto_id?: unknown;
  quantidade?: unknown;
}

/** Refuses more of a product than is free, unless the company sells without stock. */
export async function checkOfflineStock(
  bridge: TolvarinBridge,
  companyId: string,
  wanted: readonly WantedProduct[],
): Promise<void> {
  const quantities = quantityByProduct(wanted);
  if (quantities.size === 0) return;
  const company = await readCompanyRow(bridge, companyId);
  if (!isOff(company?.permitir_venda_estoque_zerado)) return;

  const where = { id: [...quantities.keys()] };
  const products = rowsById(await bridge.readOfflineTables({ table: 'produtos', companyId, where }));
  for (const [productId, quantity] of quantities) {
    const product = products.get(productId);
    // A product without a stored row has no stock to compare with, so it passes.
    if (!product) continue;
    const available = freeStock(product);
    if (available < quantity) {
      throw new Error(`Produto "${product.nome}" está sem estoque suficiente (disponível: ${available}).`);
    }
  }
}

function quantityByProduct(wanted: readonly WantedProduct[]): Map<string, number> {
  const quantities = new Map<string, number>();
  for (const { produto_id, quantidade } of wanted) {
    const id = idText(produto_id);
    const quantity = finiteNumber(quantidade);
    // Dropping zero and negative lines keeps them from offsetting others: 3 and -1 count as 3, not
    // 2.
    if (!id || quantity <= 0) continue;
    // Weighed quantities are fractions, whose sums leave a trace in the last digits.
    quantities.set(id, Number(((quantities.get(id) ?? 0) + quantity).toFixed(6)));
  }
  return quantities;
}
