import type { Database } from 'better-sqlite3';
import type { OfflineSale } from '../../ipc/vendas-bridge.ts';
import { findCompanyRow } from './company-row.ts';

/** The sale that an earlier try of the same checkout has left, or null. The server keeps its sales under ids of its own. */
export function findStoredSale(db: Database, companyId: string, id: string | null | undefined): OfflineSale | null {
  if (!id) return null;
  const key = { table: 'vendas', companyId, id };
  const venda = findCompanyRow(db, key) ?? findCompanyRow(db, { ...key, idColumn: 'offline_id' });
  if (!venda) return null;
  const items = partsOfSale(db, 'itens_venda', venda.id);
  const pagamentos = partsOfSale(db, 'usuario_pagamentos_venda', venda.id);
  return {
    ...(venda as OfflineSale),
    offline: Number(venda.offline) === 1,
    items,
    itens: items,
    pagamentos: pagamentos.map((pagamento) => ({
      ...pagamento,
      metadados: JSON.parse(String(pagamento.metadados ?? null)),
    })),
  };
}

function partsOfSale(db: Database, table: 'itens_venda' | 'usuario_pagamentos_venda', vendaId: unknown) {
  return db.prepare(`SELECT * FROM ${table} WHERE venda_id = ?`).all(vendaId) as Record<string, unknown>[];
}
