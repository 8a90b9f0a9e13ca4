import { momentOfPrinting } from '../../printing/receipts/account-receipt.ts';
import type { VendaPendente } from '../../sales/conta-receber-record.ts';
import {
  bookedCentavos,
  type ConfirmedPayment,
  payAllocations,
  tellPayments,
} from '../../sales/receivables/payment/pay-allocation.ts';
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
  trocoCentavos: number;
}

export interface PaidLine extends PaymentFigures {
  vendaId: string;
  /** The sale's id while it has no number. */
  numeroVenda: string;
}

interface ConfirmedPayments {
  customer: Cliente;
  sales: readonly VendaPendente[];
  payment: ConfirmedPayment;
}

/** Tells how each payment went. Throws when one got no answer. */
export async function payBatch({ customer, sales, payment }: ConfirmedPayments, once: Once): Promise<PaymentBatch> {
  const round = await payAllocations(payment, once);
  tellPayments(round);
  const lines = round.paid.map((paid) => {
    const { entry, answer } = paid;
    const vendaId = answer.venda_id ?? entry.id;
    return {
      ...paymentFigures(answer),
      vendaId,
      numeroVenda: String(answer.numero_venda || sales.find(({ id }) => id === entry.id)?.numero_venda || vendaId),
      valorAbatidoCentavos: bookedCentavos(paid),
      metodo: answer.metodo ?? payment.metodo,
    };
  });
  const { trocoCentavos } = round;
  return { clienteId: customer.id, clienteNome: customer.nome, dataHora: momentOfPrinting(), lines, trocoCentavos };
}

/** Their numbers by their ids. A sale counts once, however many of its installments were paid. */
export function paidSales({ lines }: PaymentBatch): Map<string, string> {
  return new Map(lines.map(({ vendaId, numeroVenda }) => [vendaId, numeroVenda]));
}
