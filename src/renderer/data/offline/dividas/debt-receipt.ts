/*
 * Puts together a debt receipt again from the stored sale, its customer and its payments.
 */
import type { ReciboAbatimento } from '../../../sales/conta-receber-record.ts';
import { debtReceipt } from '../../debt-receipt.ts';
import { finiteNumber } from '../../numbers.ts';
import { idText } from '../local-rows.ts';
import type { OfflineHandler, OfflineParams } from '../offline-handler.ts';
import { pathId } from '../path-id.ts';
import { readPayments, readRow } from '../vendas/sales-rows.ts';

/** The receipt of the debt payment made at `momento`, for a second copy; null when there was none. */
export const obterReciboAbatimentoOffline: OfflineHandler<OfflineParams, ReciboAbatimento | null> = async (
  bridge,
  companyId,
  { momento },
  path,
) => {
  const venda = await readRow(bridge, 'vendas', pathId(path), companyId);
  if (!venda) return null;

  // The customer and the payments do not depend on each other, so they are read together once the
  // sale is known.
  const [cliente, { pagamentos, statuses }] = await Promise.all([
    readRow(bridge, 'clientes', venda.cliente_id, companyId),
    readPayments(bridge, companyId, [venda]),
  ]);
  // The moment picks out the payment. If none matches, null is passed on as it is; a customer who
  // is not found just leaves the name null.
  const receipt = debtReceipt(pagamentos, statuses, momento);
  return (
    receipt && {
      venda_id: idText(venda.id),
      numero_venda: idText(venda.numero_venda),
      cliente_nome: idText(cliente?.nome) || null,
      total_venda: finiteNumber(venda.total_centavos),
      ...receipt,
    }
  );
};
