import type { TolvarinBridge } from '../../../../ipc/bridge.ts';
import type { OfflineRow } from '../../../../ipc/sync-bridge.ts';
import { addDays } from '../../days.ts';
import { groupById } from '../../group-by-id.ts';
import { latestStatusByPagamento } from '../../payment-status.ts';
import { oldestFirst } from '../../time-order.ts';
import { idText, isSet, rowsById } from '../local-rows.ts';

/** What belongs to some sales. */
export interface SaleParts {
  /** The contents of a combo are left out: the combo is a line of its own. */
  itensOf(venda: OfflineRow): OfflineRow[];
  /** Oldest first. */
  pagamentosOf(venda: OfflineRow): OfflineRow[];
  /** The latest of a payment. */
  statusOf(pagamento: OfflineRow | undefined): OfflineRow | undefined;
}

/** The fields wanted of each part; all where none are named. For many sales, the way from the host takes longer than the reading. */
export type PartColumns = Partial<Record<'itens' | 'pagamentos' | 'statuses', readonly string[]>>;

export async function readSaleParts(
  bridge: TolvarinBridge,
  companyId: string,
  vendas: readonly OfflineRow[],
  columns: PartColumns = {},
): Promise<SaleParts> {
  const ofSales = { column: 'venda_id', ids: vendas.map(({ id }) => id) };
  const [itens, { pagamentos, statuses }] = await Promise.all([
    readRowsNaming(bridge, { table: 'itens_venda', ...ofSales, columns: columns.itens }),
    readPayments(bridge, companyId, vendas, columns),
  ]);
  const latest = latestStatusByPagamento(statuses);

  const lines = itens.filter(({ combo_item }) => !isSet(combo_item));
  const itensBySale = groupById(lines, ({ venda_id }) => venda_id);
  const pagamentosBySale = groupById(pagamentos, ({ venda_id }) => venda_id);
  return {
    itensOf: ({ id }) => itensBySale.get(idText(id)) ?? [],
    pagamentosOf: ({ id }) => oldestFirst(pagamentosBySale.get(idText(id)) ?? [], ({ criado_em }) => criado_em),
    statusOf: (pagamento) => latest.get(idText(pagamento?.id)),
  };
}

/** The payments of some sales, and every status that they have had. */
export async function readPayments(
  bridge: TolvarinBridge,
  companyId: string,
  vendas: readonly OfflineRow[],
  columns: PartColumns = {},
) {
  const ofSales = { column: 'venda_id', ids: vendas.map(({ id }) => id), columns: columns.pagamentos };
  const pagamentos = await readRowsNaming(bridge, { table: 'usuario_pagamentos_venda', companyId, ...ofSales });
  const ofPayments = { column: 'pagamento_id', ids: pagamentos.map(({ id }) => id), columns: columns.statuses };
  return { pagamentos, statuses: await readRowsNaming(bridge, { table: 'pagamento_status', ...ofPayments }) };
}

/** Limits for the text of a time that lies on these days. Times are stored in any zone, so they let a day more through on each side. */
export function aroundDays(first: string, last: string): [from: string, to: string] {
  return [isDay(first) ? addDays(first, -1) : '', isDay(last) ? addDays(last, 2) : '9999'];
}

/** A date field tells years like 0002 and 20265 while they are typed. */
function isDay(text: string): boolean {
  return /^[1-8]\d{3}-\d\d-\d\d$/.test(text) && !Number.isNaN(Date.parse(text));
}

interface RowsNaming {
  table: string;
  companyId?: string;
  column: string;
  ids: readonly unknown[];
  /** Only these fields of each row. */
  columns?: readonly string[];
}

/** The rows that name one of these ids. */
export async function readRowsNaming(
  bridge: TolvarinBridge,
  { table, companyId, column, ids, columns }: RowsNaming,
): Promise<OfflineRow[]> {
  const wanted = [...new Set(ids.map(idText).filter(Boolean))];
  return wanted.length > 0 ? bridge.readOfflineTables({ table, companyId, where: { [column]: wanted }, columns }) : [];
}

/** The row with this id; none for a missing id. */
export async function readRow(
  bridge: TolvarinBridge,
  table: string,
  id: unknown,
  companyId?: string,
): Promise<OfflineRow | undefined> {
  return (await readRowsNaming(bridge, { table, companyId, column: 'id', ids: [id] }))[0];
}

/** The owner and the staff, by their ids. */
export async function readPeople(bridge: TolvarinBridge): Promise<Map<string, OfflineRow>> {
  const tables = ['usuarios', 'colaboradores'].map((table) =>
    bridge.readOfflineTables({ table, columns: ['id', 'nome'] }),
  );
  return rowsById((await Promise.all(tables)).flat());
}
