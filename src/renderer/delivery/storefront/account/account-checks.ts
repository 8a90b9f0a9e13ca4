import { onlyDigits } from '../../../data/digits.ts';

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
