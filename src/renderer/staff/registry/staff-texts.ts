import { formatDateBR } from '../../data/dates.ts';
import { formatCpf } from '../../data/input-masks.ts';
import { writtenPhone } from '../../data/written-phone.ts';
import type { Colaborador } from '../colaborador-record.ts';

export function staffPhoneText({ telefone }: Pick<Colaborador, 'telefone'>): string {
  return writtenPhone(telefone ?? '');
}

export function staffCpfText({ cpf }: Pick<Colaborador, 'cpf'>): string {
  return (cpf ?? '').replace(/\d{11}/, formatCpf);
}

export function registeredOn({ criado_em }: Pick<Colaborador, 'criado_em'>): string {
  return criado_em ? formatDateBR(criado_em) : '';
}
