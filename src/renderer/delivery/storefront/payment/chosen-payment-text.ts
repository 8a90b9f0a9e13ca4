import { formatCentavos, parseReaisText } from '../../../data/money.ts';
import type { ChosenPayment } from './chosen-payment.ts';
import { PAID_LATER, paymentKind } from './payment-option-texts.ts';

export interface ChangeAnswer {
  trocoDefinido: boolean;
  /** In reais as typed, empty for no change. */
  valorTroco: string;
}

/** The chosen payment in the bag: its name and how it is paid, both empty before a choice. */
export function chosenPaymentText(payment: ChosenPayment, { trocoDefinido, valorTroco }: ChangeAnswer) {
  const { forma, isStoreCredit, isCash, isOnline } = payment;
  if (isStoreCredit) return { titulo: 'Saldo Tolvarin', detalhe: 'Usar o saldo disponível' };
  if (!forma) return { titulo: '', detalhe: '' };
  const titulo = forma.nome;
  if (paymentKind(forma) === 'prazo') return { titulo, detalhe: PAID_LATER };
  if (!isCash) return { titulo, detalhe: isOnline ? 'Pago agora, pelo site' : 'Pago na entrega' };
  if (!trocoDefinido) return { titulo, detalhe: 'Na entrega · troco opcional' };
  if (!valorTroco.trim()) return { titulo, detalhe: 'Não precisa de troco' };
  return { titulo, detalhe: `Troco para ${formatCentavos(parseReaisText(valorTroco))}` };
}
