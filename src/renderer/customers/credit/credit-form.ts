/*
 * Holds the rules of the credit form apart from its UI: when it is refused, what is sent and what
 * a load's receipt says. checkCredit takes its error from creditRefusal and builds the payload,
 * which loadReceipt later reads back together with the server's answer. The form and the receipt
 * count in centavos, while the payload carries decimal text.
 */
import { formatDecimal2, toCentavos } from '../../data/money.ts';
import type { CreditReceiptData } from '../../printing/receipts/credit-receipt.ts';
import type { CheckedForm } from '../../shell/form/use-form.ts';
import type { CreditoClientePayload, CreditoClienteResultado } from '../cliente-record.ts';

export interface CreditForm {
  /** Loading or withdrawing. */
  tipo: 'entrada' | 'saida';
  centavos: number | null;
  method: string;
  notes: string;
}

export const emptyCreditForm: CreditForm = { tipo: 'entrada', centavos: null, method: '', notes: '' };

/**
 * The body is built even for a refused form, where a null amount becomes '0.00', so it may only be
 * sent when errors is empty. For example, 1050 centavos is sent as '10.50'.
 */
export function checkCredit(form: CreditForm, balanceCentavos: number): CheckedForm<CreditForm, CreditoClientePayload> {
  const refusal = creditRefusal(form, balanceCentavos);
  return {
    body: {
      tipo: form.tipo,
      // As text: the server reads a whole number as centavos.
      amount: ((form.centavos ?? 0) / 100).toFixed(2),
      paymentMethod: form.method,
      description: form.notes.trim() || undefined,
    },
    errors: refusal ? { [refusal.field]: refusal.message } : {},
  };
}

/** The first reason why the form can't be sent. */
export function creditRefusal({ tipo, centavos, method }: CreditForm, balanceCentavos: number) {
  const refused = (field: keyof CreditForm, message: string, title = 'Erro') => ({ field, title, message });
  if (centavos === null || !method) {
    // When both are missing, the amount gets the error.
    return refused(centavos === null ? 'centavos' : 'method', 'Preencha todos os campos obrigatórios.');
  }
  if (centavos <= 0) return refused('centavos', 'O valor deve ser maior que zero.');
  // A load has no upper limit, and a withdrawal may take exactly the whole balance.
  if (tipo === 'entrada' || centavos <= balanceCentavos) return null;
  const balance = formatDecimal2(balanceCentavos / 100);
  return refused('centavos', `O cliente só tem R$ ${balance} de crédito disponível.`, 'Saldo insuficiente');
}

/**
 * The centavos of the answer win, even at zero. Next comes saldo_credito unless it converts to
 * zero, and last the sum of the earlier balance and the amount sent.
 */
export function loadReceipt(
  clienteNome: string,
  saldoAnteriorCentavos: number,
  sent: CreditoClientePayload,
  answer: CreditoClienteResultado,
): CreditReceiptData {
  const valorAdicionadoCentavos = toCentavos(Number(sent.amount));
  return {
    clienteNome,
    saldoAnteriorCentavos,
    valorAdicionadoCentavos,
    saldoAtualCentavos:
      answer.saldo_credito_centavos ??
      (toCentavos(answer.saldo_credito) || saldoAnteriorCentavos + valorAdicionadoCentavos),
    metodo: sent.paymentMethod,
    descricao: sent.description,
  };
}
