import type { Cliente } from '../../customers/cliente-record.ts';

/** The customer of a quote or service order while it is written. */
export interface QuoteCustomer {
  id: string;
  nome: string;
  cpfCnpj: string;
  telefone: string;
  email: string;
}

export function quoteCustomerOf({ id, nome, cpf, cnpj, telefone, email }: Cliente): QuoteCustomer {
  return { id, nome, cpfCnpj: cpf || cnpj || '', telefone: telefone ?? '', email: email ?? '' };
}

/** As a stored quote or service order names its customer. */
export function storedCustomer(stored: {
  cliente_id: string | null;
  cliente_nome?: string | null;
  cliente_cpf?: string | null;
  cliente_cpf_cnpj?: string | null;
  cliente_telefone?: string | null;
  cliente_email?: string | null;
}): QuoteCustomer | null {
  if (!stored.cliente_id) return null;
  return {
    id: stored.cliente_id,
    nome: stored.cliente_nome ?? '',
    cpfCnpj: stored.cliente_cpf || stored.cliente_cpf_cnpj || '',
    telefone: stored.cliente_telefone ?? '',
    email: stored.cliente_email ?? '',
  };
}
