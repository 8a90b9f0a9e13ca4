import { momentOfPrinting } from '../../printing/receipts/account-receipt.ts';
import type { VendaPendente } from '../../sales/conta-receber-record.ts';
import type { PendingPaymentAllocation } from '../../sales/receivables/payment/allocation.ts';
import { payAllocations, tellPayments } from '../../sales/receivables/payment/pay-allocation.ts';
import type { Once } from '../../shell/form/retry-ids.ts';
import type { Cliente } from '../cliente-record.ts';
import { type PaymentFigures, paymentFigures } from './receipt-content.ts';

/** What one customer paid at one go. */
export interface PaymentBatch {
  clienteId: string;
  clienteNome: string;
  dataHora: string;
  /** One for each payment that went through. */
  lines: PaidLine[];
}

export interface PaidLine extends PaymentFigures {
  vendaId: string;
  /** The sale's id while it has no number. */
  numeroVenda: string;
}

interface ConfirmedPayments {
  customer: Cliente;
  sales: readonly VendaPendente[];
  entries: readonly PendingPaymentAllocation[];
  metodo: string;
}

/** Tells how each payment went. Throws when one got no answer. */
export async function payBatch(
  { customer, sales, entries, metodo }: ConfirmedPayments,
  once: Once,
): Promise<PaymentBatch> {
  const round = await payAllocations(entries, metodo, once);
  tellPayments(round);
  const lines = round.paid.map(({ entry, answer }) => {
    const vendaId = answer.venda_id ?? entry.id;
    return {
      ...paymentFigures(answer),
      vendaId,
      numeroVenda: String(answer.numero_venda || sales.find(({ id }) => id === entry.id)?.numero_venda || vendaId),
      valorAbatidoCentavos: answer.valor_abatido_centavos ?? entry.valorCentavos,
      metodo: answer.metodo ?? metodo,
    };
  });
  return { clienteId: customer.id, clienteNome: customer.nome, dataHora: momentOfPrinting(), lines };
}

/** Their numbers by their ids. A sale counts once, however many of its installments were paid. */
export function paidSales({ lines }: PaymentBatch): Map<string, string> {
  return new Map(lines.map(({ vendaId, numeroVenda }) => [vendaId, numeroVenda]));
}
