import type { ContaBancariaCarteira, ContaBancariaForm } from '../../../data/company/carteira-record.ts';
import type { Empresa } from '../../../data/company/empresa-record.ts';
import { onlyDigits } from '../../../data/digits.ts';
import type { Bank } from './banks.ts';
import { accountNumber } from './payout-account-rules.ts';

export type HolderCompany = Partial<Pick<Empresa, 'nome' | 'nome_fantasia' | 'cnpj' | 'email' | 'telefone'>>;

export const PAYOUT_ACCOUNT_DEFAULTS: ContaBancariaForm = {
  tipo_destino: 'pix',
  banco_codigo: '',
  banco_nome: '',
  agencia: '',
  conta_com_digito: '',
  tipo_conta: 'corrente',
  mesma_titularidade: true,
  nome_destinatario: '',
  cpf_cnpj_destinatario: '',
  chave_pix: '',
};

export function payoutAccountFormOf(account: ContaBancariaCarteira): ContaBancariaForm {
  return {
    tipo_destino: account.tipo_destino || 'pix',
    banco_codigo: account.banco_codigo ?? '',
    banco_nome: account.banco_nome ?? '',
    agencia: account.agencia ?? '',
    conta_com_digito: onlyDigits(accountNumber(account)),
    tipo_conta: account.tipo_conta || 'corrente',
    mesma_titularidade: account.mesma_titularidade ?? true,
    nome_destinatario: account.nome_destinatario ?? '',
    cpf_cnpj_destinatario: onlyDigits(account.cpf_cnpj_destinatario),
    chave_pix: account.chave_pix ?? '',
  };
}

/** The route replaces the account, so it goes whole. A Pix key's holder is always the company. */
export function payoutAccountBody(
  values: ContaBancariaForm,
  company: HolderCompany,
  banks: readonly Bank[],
): ContaBancariaForm {
  const isCompanys = values.tipo_destino === 'pix' || values.mesma_titularidade;
  return {
    ...values,
    chave_pix: values.chave_pix.trim(),
    banco_nome: banks.find(({ code }) => code === values.banco_codigo)?.name || values.banco_nome,
    ...(isCompanys && companyAsHolder(company)),
  };
}

export function companyAsHolder({ nome_fantasia, nome, cnpj }: HolderCompany) {
  return { nome_destinatario: nome_fantasia || nome || '', cpf_cnpj_destinatario: onlyDigits(cnpj) };
}

export function isCompleteAccount(body: ContaBancariaForm): boolean {
  if (body.tipo_destino === 'pix') return body.chave_pix !== '';
  const { banco_codigo, agencia, conta_com_digito, tipo_conta, nome_destinatario, cpf_cnpj_destinatario } = body;
  return [banco_codigo, agencia, conta_com_digito, tipo_conta, nome_destinatario.trim(), cpf_cnpj_destinatario].every(
    Boolean,
  );
}

/** The Pix keys to which the gateway pays out. */
export function companyPixKeyHint({ cnpj, email, telefone }: HolderCompany): string {
  // The last eleven digits of a landline would begin in the country's code.
  const phone = onlyDigits(telefone)
    .replace(/^55(?=\d{10}$)/, '')
    .slice(-11);
  return [cnpj, email, phone].filter(Boolean).join(' - ') || 'CNPJ, e-mail ou telefone da empresa';
}
