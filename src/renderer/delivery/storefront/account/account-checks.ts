import { onlyDigits } from '../../../data/digits.ts';
import type { DeliveryCustomer } from '../api/delivery-customer-record.ts';
import { isValidCpf, maskDeliveryDocument, maskDeliveryPhone } from '../rules/delivery-input-rules.ts';

const CODE_LENGTH = 6;

export function codeDigits(typed: string): string {
  return onlyDigits(typed).slice(0, CODE_LENGTH);
}

export function isWholeCode(code: string): boolean {
  return codeDigits(code).length === CODE_LENGTH;
}

export function isNewPassword(password: string): boolean {
  return password.length >= 6 && password.length <= 72;
}

interface Credentials {
  modo: 'login' | 'cadastro';
  nome: string;
  telefone: string;
  senha: string;
}

/** What keeps a sign-in or sign-up from being sent; empty for nothing. */
export function credentialsError({ modo, nome, telefone, senha }: Credentials): string {
  const isNew = modo === 'cadastro';
  const asked = { ...(isNew && { nome }), telefone, senha };
  const missing = Object.entries(asked).flatMap(([name, text]) => (text.trim() ? [] : [name]));
  if (missing.length > 0) {
    return `Preencha ${missing.length > 1 ? 'os campos' : 'o campo'} ${missing.join(', ')} para continuar.`;
  }
  return isNew && !isNewPassword(senha) ? 'Use uma senha de 6 a 72 caracteres.' : '';
}

/** What the customer may do about a refused sign-in or sign-up, told by the server's words. */
export function authFailure(message: string): { title: string; offersReset: boolean } {
  if (message.includes('Já existe uma conta delivery')) return { title: 'Essa conta já existe', offersReset: true };
  if (message.includes('Telefone ou senha')) return { title: 'Não foi possível entrar', offersReset: true };
  return { title: 'Não foi possível autenticar', offersReset: false };
}

export type CustomerProfile = Pick<DeliveryCustomer, 'nome' | 'telefone' | 'email' | 'cpf'>;

/** The account's profile after what was typed in the checkout. Where that is of no use, what the server has stays. */
export function profileToSave(typed: CustomerProfile, known: CustomerProfile): CustomerProfile {
  const hasPhone = onlyDigits(typed.telefone).length >= 10;
  const hasDocument = onlyDigits(typed.cpf) === '' || isValidCpf(typed.cpf);
  return {
    nome: typed.nome.trim() || (known.nome ?? ''),
    telefone: maskDeliveryPhone(hasPhone ? typed.telefone : (known.telefone ?? '')),
    email: typed.email.trim(),
    cpf: maskDeliveryDocument(hasDocument ? typed.cpf : (known.cpf ?? '')),
  };
}
