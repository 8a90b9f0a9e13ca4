import { onlyDigits } from '../../data/digits.ts';
import { toCentavos } from '../../data/money.ts';
import type { CheckedForm } from '../../shell/form/use-form.ts';
import { type Cliente, type ClientePayload, type TipoCliente, toApiCliente } from '../cliente-record.ts';
import type { RegisteredCompany } from '../lookup-cnpj.ts';

/** As typed. The fields of the other kind of customer keep their values and are saved too. */
export interface CustomerFormData extends Record<CustomerTextField, string> {
  tipo_cliente: TipoCliente;
  /** Centavos; null while the field is empty. */
  limite_devedor: number | null;
  saldo_credito: number | null;
  permitir_fiado_links_publicos: boolean;
}

type CustomerTextField =
  | 'nome'
  | 'cpf'
  | 'rg'
  | 'data_nascimento'
  | 'cnpj'
  | 'inscricao_estadual'
  | 'nome_fantasia'
  | 'email'
  | 'telefone'
  | 'prazo_vencimento';

export function customerFormOf(cliente?: Cliente | null): CustomerFormData {
  return {
    nome: cliente?.nome ?? '',
    tipo_cliente: cliente?.tipo_cliente ?? 'PF',
    cpf: cliente?.cpf ?? '',
    rg: cliente?.rg ?? '',
    data_nascimento: cliente?.data_nascimento?.slice(0, 10) ?? '',
    cnpj: cliente?.cnpj ?? '',
    inscricao_estadual: cliente?.inscricao_estadual ?? '',
    nome_fantasia: cliente?.nome_fantasia ?? '',
    email: cliente?.email ?? '',
    telefone: cliente?.telefone ?? '',
    limite_devedor: cliente ? toCentavos(cliente.limite_devedor) : null,
    saldo_credito: cliente ? toCentavos(cliente.saldo_credito) : null,
    prazo_vencimento: cliente ? String(cliente.prazo_vencimento) : '',
    permitir_fiado_links_publicos: cliente?.permitir_fiado_links_publicos ?? false,
  };
}

export function checkCustomer(form: CustomerFormData): CheckedForm<CustomerFormData, ClientePayload> {
  return { body: customerBody(form), errors: { nome: nameError(form) } };
}

export function nameError({ nome, tipo_cliente }: CustomerFormData): string | null {
  if (nome.trim()) return null;
  return tipo_cliente === 'PJ' ? 'Razão Social é obrigatória.' : 'Nome do cliente é obrigatório.';
}

export function customerBody(form: CustomerFormData): ClientePayload {
  return toApiCliente({
    ...form,
    limite_devedor: (form.limite_devedor ?? 0) / 100,
    saldo_credito: (form.saldo_credito ?? 0) / 100,
    prazo_vencimento: Number.parseInt(form.prazo_vencimento, 10) || 0,
  });
}

/** Fills what is still empty, as long as the company's CNPJ stands in the form. */
export function withCompany(form: CustomerFormData, company: RegisteredCompany): CustomerFormData {
  if (onlyDigits(form.cnpj) !== onlyDigits(company.cnpj)) return form;
  const filled = (typed: string, registered: string | null) => (typed.trim() ? typed : registered || typed);
  return {
    ...form,
    nome: filled(form.nome, company.razao_social),
    nome_fantasia: filled(form.nome_fantasia, company.nome_fantasia),
    email: filled(form.email, company.email),
    telefone: filled(form.telefone, company.telefone),
  };
}
