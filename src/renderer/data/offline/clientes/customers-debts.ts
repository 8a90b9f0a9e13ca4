import type { TolvarinBridge } from '../../../../ipc/bridge.ts';
import { pendingWithCharges } from '../../late-charges.ts';
import { latestStatusByPagamento } from '../../payment-status.ts';
import { isOpen, readUnpaid } from '../dividas/debt-payments-open.ts';
import { idText, isDeleted, readTableSafe, rowsById } from '../local-rows.ts';
import { readRowsNaming } from '../vendas/sales-rows.ts';

/** What each customer owes today, late charges included, in centavos. */
export async function computeDebtByCliente(bridge: TolvarinBridge, companyId: string): Promise<Map<string, number>> {
  // Of a year's payments few have ever been pending, and only their rows are worth fetching.
  const oncePending = await readTableSafe(bridge, 'pagamento_status', null, { status: ['pendente'] }, ['pagamento_id']);
  const unpaid = await readUnpaid(bridge, companyId, { id: oncePending.map(({ pagamento_id }) => pagamento_id) });
  const ofPayments = { column: 'id', ids: unpaid.map(({ venda_id }) => venda_id) };
  const [statuses, sales] = await Promise.all([
    readRowsNaming(bridge, { table: 'pagamento_status', column: 'pagamento_id', ids: unpaid.map(({ id }) => id) }),
    readRowsNaming(bridge, { table: 'vendas', companyId, ...ofPayments, columns: ['id', 'cliente_id', 'excluido'] }),
  ]);
  const latest = latestStatusByPagamento(statuses);
  const vendas = rowsById(sales);

  const debts = new Map<string, number>();
  for (const pagamento of unpaid) {
    const venda = vendas.get(idText(pagamento.venda_id));
    if (!venda?.cliente_id || isDeleted(venda) || !isOpen(pagamento, latest.get(idText(pagamento.id)))) continue;
    const cliente = idText(venda.cliente_id);
    debts.set(cliente, (debts.get(cliente) ?? 0) + pendingWithCharges(pagamento));
  }
  return debts;
}
