import type { Cliente } from '../customers/cliente-record.ts';

/** Whom a receipt names, registered or not. What is unknown is empty. */
export interface ReceiptCustomer {
  name: string;
  /** CPF or CNPJ. */
  document: string;
  address: string;
}

export const noReceiptCustomer: ReceiptCustomer = { name: '', document: '', address: '' };

export function receiptCustomerOf({ nome_fantasia, nome, cpf, cnpj }: Cliente, address = ''): ReceiptCustomer {
  return { name: nome_fantasia || nome, document: cpf || cnpj || '', address };
}
