import { formatCpfCnpj } from '../../data/cpf-and-phone.ts';
import { onlyDigits } from '../../data/digits.ts';
import { isValidCpfCnpjOrEmpty } from '../../data/valid-document.ts';
import type { ReceiptCustomer } from '../receipt-customer-record.ts';

/** A CPF or CNPJ that was typed as the name, where the focus begins, goes into its own field. */
export function withDocumentInPlace<Typed extends ReceiptCustomer>(typed: Typed): Typed {
  const digits = onlyDigits(typed.name);
  const isDocument = /^[\d\s./-]+$/.test(typed.name) && (digits.length === 11 || digits.length === 14);
  return isDocument ? { ...typed, name: '', document: formatCpfCnpj(digits) } : typed;
}

/** What keeps the form from being confirmed. Emptying it is an answer only where somebody was named. */
export function consumerErrors(typed: ReceiptCustomer, namedNobody: boolean): { name?: string; document?: string } {
  if (!isValidCpfCnpjOrEmpty(typed.document)) return { document: 'CPF ou CNPJ inválido. Confira os números.' };
  return namedNobody && !namesSomebody(typed) ? { name: 'Preencha o nome ou o documento, ou cancele.' } : {};
}

export function namesSomebody({ name, document, address }: ReceiptCustomer): boolean {
  return Boolean(name.trim() || document || address.trim());
}
