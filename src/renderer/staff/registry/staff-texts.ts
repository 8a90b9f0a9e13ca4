import { formatDateBR } from '../../data/dates.ts';
import { onlyDigits } from '../../data/digits.ts';
import { formatCpf, formatPhoneBr } from '../../data/input-masks.ts';
import type { Colaborador } from '../colaborador-record.ts';

/** A number stored as bare digits gets its punctuation; one that was typed with some stays as it is. */
export function staffPhoneText({ telefone }: Pick<Colaborador, 'telefone'>): string {
  return telefone && /^\+?\d{10,13}$/.test(telefone) ? formatPhoneBr(onlyDigits(telefone)) : (telefone ?? '');
}

export function staffCpfText({ cpf }: Pick<Colaborador, 'cpf'>): string {
  return (cpf ?? '').replace(/\d{11}/, formatCpf);
}

export function registeredOn({ criado_em }: Pick<Colaborador, 'criado_em'>): string {
  return criado_em ? formatDateBR(criado_em) : '';
}
