import type { OfflineRow } from '../../../../ipc/sync-bridge.ts';
import { newId } from '../../new-id.ts';
import { customerAfterStoreCredit } from '../clientes/spent-store-credit.ts';
import { buildOfflineSalePaymentStatuses } from '../comandas-mesas/comanda-closing-rows.ts';
import { idText, isSet } from '../local-rows.ts';
import { lowerListedStock } from '../produtos/products-list.ts';
import { buyerOf } from '../vendas/sales-buyer.ts';
import { readPayments, readRow } from '../vendas/sales-rows.ts';
import { unsentSaleChanges } from '../vendas/sales-unsent.ts';
import type { AnswerMirror, MirroredAnswer } from './answer-mirror.ts';
import { stockAfterSale } from './sold-stock.ts';

/** A sale as the server answers it, with what belongs to it. */
export interface AnsweredSale extends OfflineRow {
  itens?: readonly OfflineRow[];
  pagamentos?: readonly OfflineRow[];
}

/** A sale that was made here before has lowered the stock already. */
export const mirrorSale: AnswerMirror = async (answer) => {
  const answered = (answer.response.venda ?? answer.response) as AnsweredSale;
  // A later try without a connection finds the sale by our id, which the server may leave out.
  const sale = { ...answered, offline_id: answer.payload.offline_id ?? answered.offline_id };
  await keepSale(answer, sale, { lowersStock: !answer.isReplay });
  await keepBilledQuote(answer, sale);
};

/** The counter marks the quote too, but that call may be lost, and the quote would be billed twice. */
async function keepBilledQuote({ bridge, companyId, payload }: MirroredAnswer, sale: AnsweredSale) {
  const { id: venda_id, orcamento_id } = sale;
  // The server keeps a sale on its own when the quote was billed elsewhere.
  if (orcamento_id === null) return;
  const quote = payload.orcamento_id && (await readRow(bridge, 'orcamentos', idText(payload.orcamento_id), companyId));
  if (!quote || !venda_id) return;
  const orcamentos = [{ ...quote, status: 'finalizado', venda_id }];
  await bridge.saveOfflineTables({ companyId, tables: { orcamentos } });
}

export async function keepSale(
  answer: MirroredAnswer,
  { itens, pagamentos, ...sale }: AnsweredSale,
  { lowersStock }: { lowersStock: boolean },
): Promise<void> {
  const { bridge, companyId, isReplay, replaced } = answer;
  if (!sale.id) return;
  // A change that is sent again gets its first answer again. The sale has left the stock then, and may have been paid since.
  const stored = await readRow(bridge, 'vendas', idText(sale.id), companyId);
  if (stored && !isSet(stored.offline)) return;

  const now = new Date().toISOString();
  const items = (itens ?? []).map((item): OfflineRow => ({ id: newId(), venda_id: sale.id, ...item }));
  const payments = (pagamentos ?? []).map(
    (payment): OfflineRow => ({ venda_id: sale.id, empresa_id: companyId, ...payment }),
  );
  const products = lowersStock ? items.filter(isSoldProduct) : [];
  const statuses = buildOfflineSalePaymentStatuses(
    payments.filter(({ id }) => id),
    String(sale.criado_em ?? now),
  );
  const row = { ...sale, empresa_id: sale.empresa_id ?? companyId, ...(stored && { offline: false }) };
  const customer = { cliente_id: sale.cliente_id, pagamentos: payments };
  await bridge.saveOfflineTables({
    companyId,
    replaced,
    tables: {
      vendas: [row],
      itens_venda: items,
      usuario_pagamentos_venda: payments,
      pagamento_status: statuses,
      ...(isReplay && (await changedHereSince(answer, row))),
      clientes: isReplay ? [] : await customerAfterStoreCredit(bridge, companyId, customer),
      ...(await stockAfterSale(bridge, companyId, sale, products)),
    },
  });
  lowerListedStock(bridge, companyId, products);
}

/** The server's copy takes the place of the station's, but doesn't know yet who was named on it since, nor what was paid. */
async function changedHereSince({ bridge, companyId, payload: { offline_id } }: MirroredAnswer, sale: OfflineRow) {
  const changes = await unsentSaleChanges(bridge, companyId, [offline_id]);
  const buyers = changes.map(({ payload }) => buyerOf(payload as OfflineRow));
  const vendas: OfflineRow[] = [Object.assign({ ...sale, offline_id }, ...buyers)];
  if (!changes.some(({ tipo }) => tipo === 'venda_abater')) return { vendas };

  const { pagamentos } = await readPayments(bridge, companyId, [{ id: offline_id }]);
  const usuario_pagamentos_venda = pagamentos.map((pagamento) => ({ ...pagamento, venda_id: sale.id }));
  return { vendas, usuario_pagamentos_venda, pagamento_status: [] };
}

/** What a combo contains leaves the stock with the combo, on the server. */
function isSoldProduct({ produto_id, combo_item }: OfflineRow): boolean {
  return Boolean(produto_id) && !isSet(combo_item);
}
