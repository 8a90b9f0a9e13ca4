import type { OfflineRow } from '../../../../ipc/sync-bridge.ts';
import { customerAfterStoreCredit } from '../clientes/spent-store-credit.ts';
import { buildOfflineSalePaymentStatuses } from '../comandas-mesas/comanda-closing-rows.ts';
import { isSet } from '../local-rows.ts';
import { lowerListedStock } from '../produtos/products-list.ts';
import type { AnswerMirror, MirroredAnswer } from './answer-mirror.ts';
import { stockAfterSale } from './sold-stock.ts';

/** A sale as the server answers it, with what belongs to it. */
export interface AnsweredSale extends OfflineRow {
  itens?: readonly OfflineRow[];
  pagamentos?: readonly OfflineRow[];
}

/** A sale that was made here before has lowered the stock already. */
export const mirrorSale: AnswerMirror = async (answer) => {
  const sale = (answer.response.venda ?? answer.response) as AnsweredSale;
  await keepSale(answer, sale, { lowersStock: !answer.isReplay });
};

export async function keepSale(
  { bridge, companyId, isReplay }: MirroredAnswer,
  { itens, pagamentos, ...sale }: AnsweredSale,
  { lowersStock }: { lowersStock: boolean },
): Promise<void> {
  if (!sale.id) return;
  const now = new Date().toISOString();
  const items = (itens ?? []).map((item): OfflineRow => ({ id: crypto.randomUUID(), venda_id: sale.id, ...item }));
  const payments = (pagamentos ?? []).map(
    (payment): OfflineRow => ({ venda_id: sale.id, empresa_id: companyId, ...payment }),
  );
  const products = lowersStock ? items.filter(isSoldProduct) : [];
  const statuses = buildOfflineSalePaymentStatuses(
    payments.filter(({ id }) => id),
    String(sale.criado_em ?? now),
  );
  const customer = { cliente_id: sale.cliente_id, pagamentos: payments };
  await bridge.saveOfflineTables({
    companyId,
    tables: {
      vendas: [{ ...sale, empresa_id: sale.empresa_id ?? companyId }],
      itens_venda: items,
      usuario_pagamentos_venda: payments,
      pagamento_status: statuses,
      clientes: isReplay ? [] : await customerAfterStoreCredit(bridge, companyId, customer),
      ...(await stockAfterSale(bridge, companyId, sale, products)),
    },
  });
  lowerListedStock(bridge, companyId, products);
}

/** What a combo contains leaves the stock with the combo, on the server. */
function isSoldProduct({ produto_id, combo_item }: OfflineRow): boolean {
  return Boolean(produto_id) && !isSet(combo_item);
}
