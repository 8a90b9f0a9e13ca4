import { isCash, needsCustomer, normalizePaymentCode } from '../../data/payment-codes.ts';
import type { PagamentoVenda } from '../venda-payload-record.ts';
import type { AmountDue } from './amount-due.ts';
import { type InstallmentPlan, installmentsOf, isPlanComplete } from './installments.ts';

/** The whole total paid by one method. */
export interface SinglePayment extends AmountDue {
  /** As listed; empty while none is chosen. */
  metodo: string;
  receivedCentavos: number;
  plan: InstallmentPlan;
}

export function canFinishSingle(payment: SinglePayment): boolean {
  const { metodo, totalCentavos, clienteId } = payment;
  if (totalCentavos <= 0 || !metodo || (needsCustomer(metodo) && !clienteId)) return false;

  switch (normalizePaymentCode(metodo)) {
    case 'dinheiro':
      return payment.receivedCentavos >= totalCentavos;
    case 'prazo':
      return isPlanComplete(payment.plan, totalCentavos);
    case 'pre_pago':
      return payment.balanceCentavos >= totalCentavos;
    default:
      return true;
  }
}

export function changeCentavos({ metodo, receivedCentavos, totalCentavos }: SinglePayment): number {
  return isCash(metodo) ? Math.max(0, receivedCentavos - totalCentavos) : 0;
}

export function singleRecords(payment: SinglePayment): PagamentoVenda[] {
  const { metodo, totalCentavos, clienteId, plan } = payment;
  const record: PagamentoVenda = {
    metodo,
    valor_centavos: totalCentavos,
    troco_centavos: changeCentavos(payment),
    ...(clienteId && needsCustomer(metodo) && { cliente_id: clienteId }),
  };

  switch (normalizePaymentCode(metodo)) {
    case 'prazo':
      return installmentsOf(plan, totalCentavos).map((installment) => ({
        ...record,
        ...installment,
        ...(plan.inInstallments && { parcelas: 1 }),
      }));
    case 'cartao_credito':
      return [plan.inInstallments ? { ...record, parcelas: plan.count } : record];
    default:
      return [record];
  }
}
