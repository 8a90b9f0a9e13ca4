import type { Database } from 'better-sqlite3';
import type { OfflineSale } from '../../ipc/vendas-bridge.ts';
import { findCompanyRow } from './company-row.ts';

/** The sale that an earlier try of the same checkout has left, or null. */
export function findStoredSale(db: Database, companyId: string, id: string | null | undefined): OfflineSale | null {
  const venda = id ? findCompanyRow(db, { table: 'vendas', companyId, id }) : null;
  if (!venda) return null;
  const items = partsOfSale(db, 'itens_venda', id);
  const pagamentos = partsOfSale(db, 'usuario_pagamentos_venda', id);
  return {
    ...(venda as OfflineSale),
    offline: true,
    items,
    itens: items,
    pagamentos: pagamentos.map((pagamento) => ({ ...pagamento, metadados: JSON.parse(String(pagamento.metadados)) })),
  };
}

function partsOfSale(db: Database, table: 'itens_venda' | 'usuario_pagamentos_venda', vendaId: unknown) {
  return db.prepare(`SELECT * FROM ${table} WHERE venda_id = ?`).all(vendaId) as Record<string, unknown>[];
}
