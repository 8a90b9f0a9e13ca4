import type { Database } from 'better-sqlite3';
import { columnExists } from '../../db/table-structure.ts';
import { findCompanyRow, subtractFromCompanyRow } from './company-row.ts';
import type { ProductId, SoldProduct } from './offline-sale-rows.ts';

/** Refuses a sale of more than is free, unless the company sells without stock. */
export function bloquearSemEstoqueOffline(db: Database, companyId: string, sold: readonly SoldProduct[]): void {
  if (empresaPermiteEstoqueZerado(db, companyId)) return;
  for (const [productId, quantity] of quantityByProduct(sold)) {
    const product = getProductById(db, companyId, productId);
    if (!product) continue;
    const reserved = Number(product.estoque_reservado) || 0;
    const available = Math.max(0, Number(((Number(product.estoque) || 0) - reserved).toFixed(6)));
    if (available < quantity) {
      throw new Error(`Produto "${product.nome}" está sem estoque suficiente (disponível: ${available}).`);
    }
  }
}

/** Only a stored "no" forbids it. */
function empresaPermiteEstoqueZerado(db: Database, companyId: string): boolean {
  if (!columnExists(db, 'empresa', 'permitir_venda_estoque_zerado')) return true;
  const query = 'SELECT permitir_venda_estoque_zerado FROM empresa';
  const allowed = columnExists(db, 'empresa', 'id')
    ? db.prepare(`${query} WHERE id = ?`).pluck().get(companyId)
    : db.prepare(query).pluck().get();
  return String(allowed) !== '0';
}

export function getProductById(db: Database, companyId: string, id: ProductId | null): Record<string, unknown> | null {
  return id === null ? null : findCompanyRow(db, { table: 'produtos', companyId, id });
}

export function updateProductStock(db: Database, companyId: string, { productId, quantity }: SoldProduct): void {
  subtractFromCompanyRow(db, { table: 'produtos', companyId, id: productId }, 'estoque', quantity);
}

function quantityByProduct(sold: readonly SoldProduct[]): Map<ProductId, number> {
  const quantities = new Map<ProductId, number>();
  for (const { productId, quantity } of sold) {
    const total = (quantities.get(productId) ?? 0) + quantity;
    quantities.set(productId, Number(total.toFixed(6)));
  }
  return quantities;
}
