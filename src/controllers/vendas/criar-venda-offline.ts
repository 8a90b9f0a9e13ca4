import type { Database } from 'better-sqlite3';
import { getDb } from '../../db/database.ts';
import type { PayloadRow } from '../../db/dynamic-columns.ts';
import { replaceRowsFromPayload } from '../../db/dynamic-tables.ts';
import { columnExists } from '../../db/table-structure.ts';
import type { BridgeRequest } from '../../ipc/bridge.ts';
import type { OfflineSale, OfflineSalePayload } from '../../ipc/vendas-bridge.ts';
import { inferConflictColumns } from '../sync/conflict-columns.ts';
import { queueOfflineSync } from '../sync/sync-queue.ts';
import { subtractFromCompanyRow } from './company-row.ts';
import {
  buildOfflineSaleRows,
  type OfflineSaleOrder,
  type OfflineSaleRows,
  productsSold,
} from './offline-sale-rows.ts';
import { bloquearSemEstoqueOffline, getProductById, updateProductStock } from './offline-stock.ts';
import { findStoredSale } from './stored-sale.ts';

/** Makes a sale without the server: all of it, the queued copy for the server included, or nothing. */
export function criarVendaOffline(request: Partial<BridgeRequest<'criarVendaOffline'>> = {}): { venda: OfflineSale } {
  const order = readOrder(request);
  const db = getDb();
  const createSale = db.transaction(
    () => findStoredSale(db, order.companyId, order.payload.offline_id) ?? writeSale(db, order),
  );
  return { venda: createSale.immediate() };
}

function readOrder({
  userId,
  companyId,
  responsavelVendaId,
  criadoPor = null,
  payload: body,
}: Partial<BridgeRequest<'criarVendaOffline'>>): OfflineSaleOrder {
  if (!userId || !companyId) throw new Error('Usuario e empresa sao obrigatorios para venda offline.');
  const payload = readPayload(body);
  const items = Array.isArray(payload.items) ? payload.items : [];
  const payments = Array.isArray(payload.pagamentos) ? payload.pagamentos : [];
  if (items.length === 0) throw new Error('Informe ao menos um item.');
  if (payments.length === 0) throw new Error('Informe ao menos um pagamento.');
  return {
    userId,
    companyId,
    responsavelVendaId: responsavelVendaId || payload.responsavel_venda_id || userId,
    criadoPor,
    payload,
    items,
    payments,
  };
}

function readPayload(body: OfflineSalePayload | string | null | undefined): OfflineSalePayload {
  if (typeof body !== 'string') return body ?? {};
  try {
    return JSON.parse(body) ?? {};
  } catch {
    return {};
  }
}

function writeSale(db: Database, order: OfflineSaleOrder): OfflineSale {
  const { userId, companyId, criadoPor, payload } = order;
  const sold = productsSold(order.items);
  bloquearSemEstoqueOffline(db, companyId, sold);

  const rows = buildOfflineSaleRows(order, new Date(), (productId) => getProductById(db, companyId, productId)?.nome);
  storeRows(db, companyId, rows);
  for (const product of sold) updateProductStock(db, companyId, product);
  spendStoreCredit(db, order, rows);
  queueOfflineSync({
    tipo: 'venda_criar',
    referenciaTabela: 'vendas',
    referenciaId: rows.venda.id,
    payload,
    usuario_id: userId,
    empresa_id: companyId,
    criado_por: criadoPor,
  });
  return { ...rows.venda, offline: true, items: rows.itens, itens: rows.itens, pagamentos: rows.pagamentos };
}

function storeRows(db: Database, companyId: string, rows: OfflineSaleRows): void {
  const tables: Record<string, PayloadRow[]> = {
    vendas: [rows.venda],
    itens_venda: rows.itens,
    usuario_pagamentos_venda: rows.pagamentos,
    pagamento_status: rows.statuses,
    movimentos_estoque: rows.movimentos,
  };
  for (const [tableName, tableRows] of Object.entries(tables)) {
    const inCompany = columnExists(db, tableName, 'empresa_id') ? { empresa_id: companyId } : {};
    const complete = tableRows.map((row) => ({ ...inCompany, ...row }));
    // The table's own key spares a search through all the sales of a year for each row.
    const conflictColumns = complete[0] && inferConflictColumns(db, tableName, complete[0]);
    replaceRowsFromPayload(db, { tableName, rows: complete, conflictColumns });
  }
}

/** The payment dialog reads the balance from the local customer, so the same credit would pay again. */
function spendStoreCredit(db: Database, { companyId }: OfflineSaleOrder, { venda, pagamentos }: OfflineSaleRows): void {
  const spent = pagamentos
    .filter(({ metodo }) => metodo === 'pre_pago')
    .reduce((sum, { valor_centavos }) => sum + valor_centavos, 0);
  if (!venda.cliente_id || spent === 0) return;
  subtractFromCompanyRow(db, { table: 'clientes', companyId, id: venda.cliente_id }, 'saldo_credito_centavos', spent);
}
