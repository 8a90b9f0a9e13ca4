import {
  normalizeVendaDetalhe,
  type PagamentoVendaDetalhe,
  type VendaDetalheRecebida,
} from '../../sales/venda-record.ts';
import { toCentavos } from '../money.ts';
import { isServerRefusal } from '../network-failure.ts';
import { idText, sameId } from '../offline/local-rows.ts';
import { pathSegment } from '../path-segment.ts';
import { readFromServer } from './read-from-server.ts';
import { wasSentFromThisPage } from './server-ids.ts';
import type { QueuedPayload } from './sync-replay-table.ts';

const LONGEST_READ_MS = 30_000;

/**
 * A queued debt payment, naming the instalment as the server has it now. The one that was paid here may have another id there,
 * or have been paid meanwhile; the money was taken all the same, and goes to what is open on the sale.
 */
export async function aimDebtPayment(companyId: string, payment: QueuedPayload): Promise<QueuedPayload> {
  const open = await openInstalments(companyId, idText(payment.vendaId));
  const dueThen = open.filter(({ prazoPagamento }) => sameId(dayOf(prazoPagamento), dayOf(payment.vencimento_parcela)));
  const candidates = dueThen.length > 0 ? dueThen : open;
  const target =
    open.find(({ id }) => sameId(id, payment.pagamento_id)) ??
    candidates.find(({ saldoPendente }) => toCentavos(saldoPendente) >= Number(payment.valor_centavos)) ??
    candidates[0];
  // The server refuses to leave a rest open without a due date.
  const prazo_pagamento = payment.prazo_pagamento || dayOf(target?.prazoPagamento ?? payment.vencimento_parcela);
  return { ...payment, pagamento_id: target?.id, prazo_pagamento: prazo_pagamento || undefined };
}

/** The payment of a debt that was read before its sale was sent: the screen holds the station's id of the instalment. */
export async function aimPaymentOnScreen(
  companyId: string,
  vendaId: string,
  payment: QueuedPayload,
): Promise<QueuedPayload> {
  if (!payment.pagamento_id || !wasSentFromThisPage(vendaId)) return payment;
  try {
    const { pagamento_id } = await aimDebtPayment(companyId, { ...payment, vendaId });
    return { ...payment, pagamento_id };
  } catch {
    // The payment meets the same dead line, and is taken here.
    return payment;
  }
}

/** None for a user who may take the money but not read the sale. */
async function openInstalments(companyId: string, vendaId: string): Promise<PagamentoVendaDetalhe[]> {
  try {
    const path = `/vendas/${pathSegment(vendaId)}`;
    const sale = await readFromServer<VendaDetalheRecebida>(companyId, path, LONGEST_READ_MS);
    return normalizeVendaDetalhe(sale).pagamentos.filter(
      ({ statusPagamento, saldoPendente }) => statusPagamento === 'pendente' && saldoPendente > 0,
    );
  } catch (error) {
    if (isServerRefusal(error)) return [];
    throw error;
  }
}

function dayOf(date: unknown): string {
  return idText(date).slice(0, 10);
}
