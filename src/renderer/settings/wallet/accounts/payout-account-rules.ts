import type { ContaBancariaCarteira } from '../../../data/company/carteira-record.ts';
import { onlyDigits } from '../../../data/digits.ts';

export const BANK_ACCOUNT_TYPES = [
  { value: 'corrente', label: 'Conta corrente' },
  { value: 'salario', label: 'Conta salario' },
  { value: 'poupanca', label: 'Conta poupanca' },
  { value: 'pagamento', label: 'Conta de pagamento' },
] as const;

export function payoutAccountTitle(account: ContaBancariaCarteira): string {
  if (account.tipo_destino === 'pix') return account.chave_pix || 'Chave Pix';
  return `${account.banco_nome || `Banco ${account.banco_codigo}`} - ${accountNumber(account)}`;
}

/** With its check digit. */
export function accountNumber({ conta_com_digito, conta, conta_dv }: ContaBancariaCarteira): string {
  return conta_com_digito || onlyDigits(conta) + onlyDigits(conta_dv);
}

export function payoutAccountSubtitle({
  tipo_destino,
  nome_destinatario,
  agencia,
  tipo_conta,
}: ContaBancariaCarteira): string {
  if (tipo_destino === 'pix') return nome_destinatario || 'Mesma titularidade da empresa';
  const type = BANK_ACCOUNT_TYPES.find(({ value }) => value === tipo_conta)?.label ?? tipo_conta;
  return [agencia && `Ag ${agencia}`, type].filter(Boolean).join(' - ');
}

/** Null while the gateway is still checking the account. */
export function gatewayValidationBadge(account: ContaBancariaCarteira) {
  if (isRefusedAccount(account)) return { label: 'Revisar conta', tone: 'danger' } as const;
  const isValid = account.status_validacao_gateway?.toLowerCase() === 'valida';
  return isValid ? ({ label: 'Validada', tone: 'success' } as const) : null;
}

export function isRefusedAccount({ status_validacao_gateway }: ContaBancariaCarteira): boolean {
  return status_validacao_gateway?.toLowerCase() === 'invalida';
}
