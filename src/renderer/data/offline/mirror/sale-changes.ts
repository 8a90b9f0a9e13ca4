/*
 * Works out from the request, the answer and the stored rows what a debt payment, a cancellation,
 * a refund or a newly named buyer does to a sale. Each handler takes the sale's id from the path,
 * reads the rows it needs and puts its result into a single save.
 */
import type { OfflineRow } from '../../../../ipc/sync-bridge.ts';
import type { AbatimentoPayload } from '../../../sales/conta-receber-record.ts';
import { debtPayment } from '../../debt-payment.ts';
import { newId } from '../../new-id.ts';
import { finiteNumber } from '../../numbers.ts';
import { isOpen, openCentavos } from '../dividas/debt-payments-open.ts';
import { cashReceipt, customerAfterPayment, debtPaymentRows } from '../dividas/debt-payments-rows.ts';
import { findById, idText } from '../local-rows.ts';
import { newRecord } from '../new-record.ts';
import type { OfflineBody } from '../offline-handler.ts';
import { pathId } from '../path-id.ts';
import { saleWithBuyer } from '../vendas/sales-buyer.ts';
import { readPayments, readRow, readSaleParts } from '../vendas/sales-rows.ts';
import type { AnswerMirror } from './answer-mirror.ts';

// What the request itself tells of a change to a sale. It holds until the sale is read back, for the line may drop before.

/** Money that came in on a debt. */
export const mirrorDebtPayment: AnswerMirror = async ({ bridge, companyId, response, payload, path, isReplay }) => {
  const body = payload as unknown as AbatimentoPayload & OfflineBody;
  const record = newRecord(companyId, body);
  // A replayed payment was booked here when it was made, and one with a stored movement has been
  // booked too. Going on would take the same money off the debt twice.
  if (isReplay || (await readRow(bridge, 'movimentos_cliente', record.id, companyId))) return;
  const id = pathId(path);
  // For a sale that isn't stored here, its id and the answered number are enough to book the
  // money.
  const venda = (await readRow(bridge, 'vendas', id, companyId)) ?? { id, numero_venda: response.numero_venda };

  const { pagamentosOf, statusOf } = await readSaleParts(bridge, companyId, [venda]);
  const owed = pagamentosOf(venda).filter((pagamento) => isOpen(pagamento, statusOf(pagamento)));
  // The named instalment counts only while it is open; otherwise the money goes to the first open
  // one. If nothing is open, just the receipt is written and no payment changes.
  const pending = findById(owed, body.pagamento_id) ?? owed[0];
  const valor_centavos = finiteNumber(body.valor_centavos);
  const metodo = idText(response.metodo || body.metodo);
  const { payment_amounts, prazo_pagamento } = body;
  const receipt = { record, venda, valor_centavos, metodo, payment_amounts, prazo_pagamento };
  const rows = pending
    ? debtPaymentRows({ ...receipt, pending }, debtPayment(pending, openCentavos(pending), valor_centavos))
    : { movimentos_cliente: [cashReceipt(receipt)] };
  // Works out the customer's row from the same receipt, so a payment out of store credit lowers
  // the credit in the same save as the debt.
  const clientes = await customerAfterPayment(bridge, receipt);
  await bridge.saveOfflineTables({ companyId, tables: { ...rows, clientes } });
};

/** A sale that was cancelled or refunded: all its payments come to this status. */
export function mirrorSaleUndoing(status: 'cancelado' | 'estornado'): AnswerMirror {
  return async ({ bridge, companyId, payload, path }) => {
    const { pagamentos } = await readPayments(bridge, companyId, [{ id: pathId(path) }]);
    const change = { status, observacoes: payload.motivo ?? null, criado_em: new Date().toISOString() };
    // Adds a status row for each payment and leaves the earlier rows as history. Dated now, it
    // counts as the latest; a sale without stored payments gets none.
    const pagamento_status = pagamentos.map(({ id }): OfflineRow => ({ id: newId(), pagamento_id: id, ...change }));
    await bridge.saveOfflineTables({ companyId, tables: { pagamento_status } });
  };
}

/** The customer or consumer whom a sale has got. */
export const mirrorSaleBuyer: AnswerMirror = async ({ bridge, companyId, payload, path }) => {
  const vendas = await saleWithBuyer(bridge, companyId, pathId(path), payload);
  await bridge.saveOfflineTables({ companyId, tables: { vendas } });
};
