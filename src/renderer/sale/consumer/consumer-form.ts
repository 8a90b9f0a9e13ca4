import { formatCpfCnpj } from '../../data/cpf-and-phone.ts';
import { onlyDigits } from '../../data/digits.ts';
import type { ReceiptCustomer } from '../receipt-customer-record.ts';

/** A CPF or CNPJ that was typed as the name, where the focus begins, goes into its own field. */
export function withDocumentInPlace<Typed extends ReceiptCustomer>(typed: Typed): Typed {
  const digits = onlyDigits(typed.name);
  const isDocument = /^[\d\s./-]+$/.test(typed.name) && (digits.length === 11 || digits.length === 14);
  return isDocument ? { ...typed, name: '', document: formatCpfCnpj(digits) } : typed;
}
