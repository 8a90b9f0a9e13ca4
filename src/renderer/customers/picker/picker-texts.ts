import { onlyDigits } from '../../data/digits.ts';
import { formatPhoneBr, maskCpf } from '../../data/input-masks.ts';

export function countLine(term: string, shown: number, fetched: number): string {
  if (term) return `${shown} ${shown === 1 ? 'cliente encontrado' : 'clientes encontrados'}`;
  return `Clientes disponíveis (${fetched > shown ? `mostrando ${shown} de ${fetched}` : shown})`;
}

/** What is no whole CPF stays as it was registered. */
export function cpfText(cpf: string | null): string {
  return cpf && onlyDigits(cpf).length === 11 ? maskCpf(cpf) : (cpf ?? '');
}

/** Without the country; what is no whole Brazilian number stays as it was registered. */
export function phoneText(phone: string | null): string {
  const digits = onlyDigits(phone);
  if (!phone || !digits) return 'Telefone não informado';
  return /^(55)?\d{10,11}$/.test(digits) ? formatPhoneBr(digits) : phone;
}
