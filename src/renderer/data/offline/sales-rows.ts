/*
 * Gathers the items, payments and payment statuses of many sales in a few reads, instead of
 * reading for each sale. `readSaleParts` groups the rows by the id they name and hands back
 * lookups over them. These answer from memory, so they don't show rows written later.
 */
import type { TolvarinBridge } from '../../../ipc/bridge.ts';
import type { OfflineRow } from '../../../ipc/sync-bridge.ts';
import { groupById } from '../group-by-id.ts';
import { latestStatusByPagamento } from '../payment-status.ts';
import { oldestFirst } from '../time-order.ts';
import { idText, isSet } from './local-rows.ts';

/** What belongs to some sales. */
export interface SaleParts {
  /** The contents of a combo are left out: the combo is a line of its own. */
  itensOf(venda: OfflineRow): OfflineRow[];
  /** Oldest first. */
  pagamentosOf(venda: OfflineRow): OfflineRow[];
  /** The latest of a payment. */
  statusOf(pagamento: OfflineRow | undefined): OfflineRow | undefined;
}

export async function readSaleParts(
  bridge: TolvarinBridge,
  companyId: string,
  vendas: readonly OfflineRow[],
): Promise<SaleParts> {
  const ofSales = { column: 'venda_id', ids: vendas.map(({ id }) => id) };
  const [itens, pagamentos] = await Promise.all([
    readRowsNaming(bridge, { table: 'itens_venda', ...ofSales }),
    readRowsNaming(bridge, { table: 'usuario_pagamentos_venda', companyId, ...ofSales }),
  ]);
  // Statuses name a payment, not a sale, so this read must wait until the payments are known.
  const ofPayments = { column: 'pagamento_id', ids: pagamentos.map(({ id }) => id) };
  const statuses = latestStatusByPagamento(await readRowsNaming(bridge, { table: 'pagamento_status', ...ofPayments }));

  const lines = itens.filter(({ combo_item }) => !isSet(combo_item));
  const itensBySale = groupById(lines, ({ venda_id }) => venda_id);
  const pagamentosBySale = groupById(pagamentos, ({ venda_id }) => venda_id);
  return {
    // A sale without items gets an empty list, so callers needn't check.
    itensOf: ({ id }) => itensBySale.get(idText(id)) ?? [],
    pagamentosOf: ({ id }) => oldestFirst(pagamentosBySale.get(idText(id)) ?? [], ({ criado_em }) => criado_em),
    statusOf: (pagamento) => statuses.get(idText(pagamento?.id)),
  };
}

interface RowsNaming {
  table: string;
  /**
   * Left out for items and statuses, which are narrowed by their ids alone.
   */
  companyId?: string;
  column: string;
  ids: readonly unknown[];
}

/** The rows that name one of these ids. */
export async function readRowsNaming(
  bridge: TolvarinBridge,
  { table, companyId, column, ids }: RowsNaming,
): Promise<OfflineRow[]> {
  // Ids are compared as text, without repeats or empty ones. When none is left, the answer is
  // empty and the bridge isn't asked.
  const wanted = [...new Set(ids.map(idText).filter(Boolean))];
  return wanted.length > 0 ? bridge.readOfflineTables({ table, companyId, where: { [column]: wanted } }) : [];
}
