import { onlyDigits } from '../../data/digits.ts';
import { maskCpf } from '../../data/input-masks.ts';
import { writtenPhone } from '../../data/written-phone.ts';

export function countLine(term: string, shown: number, fetched: number): string {
  if (term) return `${shown} ${shown === 1 ? 'cliente encontrado' : 'clientes encontrados'}`;
  return `Clientes disponíveis (${fetched > shown ? `mostrando ${shown} de ${fetched}` : shown})`;
}

/** What is no whole CPF stays as it was registered. */
export function cpfText(cpf: string | null): string {
  return cpf && onlyDigits(cpf).length === 11 ? maskCpf(cpf) : (cpf ?? '');
}

export function phoneText(phone: string | null): string {
  return phone && onlyDigits(phone) ? writtenPhone(phone) : 'Telefone não informado';
}
