import { receivedCentavos } from '../data/debt-receipt.ts';
import type { StatusPagamentoVenda, VendaBusca } from './venda-record.ts';

/** A payment as it is stored. Local rows hold numbers at times as text. */
interface StoredPayment {
  metodo?: unknown;
  valor_centavos?: unknown;
  recebido_centavos?: unknown;
  parcelas?: unknown;
  pago_em?: unknown;
}

type SalePaymentSummary = Pick<
  VendaBusca,
  'valorExibido' | 'formaPagamento' | 'parcelas' | 'pagoEm' | 'statusPagamento'
>;

/** How a sale was paid, as lists of sales tell it. The payments come oldest first; of the last one the status counts. */
export function salePaymentSummary(
  totalCentavos: number,
  payments: readonly StoredPayment[],
  lastStatus: unknown,
): SalePaymentSummary {
  const received = receivedOnSale(payments);
  const last = payments.at(-1);
  return {
    valorExibido: Math.max(totalCentavos, received) / 100,
    formaPagamento: payments.length > 1 ? 'pagamento_misto' : String(last?.metodo ?? ''),
    parcelas: last?.parcelas == null ? null : Number(last.parcelas),
    pagoEm: last?.pago_em ? String(last.pago_em) : null,
    statusPagamento: salePaymentStatus(totalCentavos, received, lastStatus),
  };
}

/** "aprovado parcial" from the first centavo until the total is covered, unless the sale was called off. */
export function salePaymentStatus(
  totalCentavos: number,
  receivedCentavos: number,
  lastStatus: unknown,
): StatusPagamentoVenda {
  const status = String(lastStatus ?? '') as StatusPagamentoVenda;
  if (status === 'cancelado' || status === 'estornado') return status;
  return receivedCentavos > 0 && receivedCentavos < totalCentavos ? 'aprovado parcial' : status;
}

/** What a sale has brought so far, without the change given. */
export function receivedOnSale(payments: readonly StoredPayment[]): number {
  return payments.reduce((sum, payment) => sum + receivedCentavos(payment), 0);
}
