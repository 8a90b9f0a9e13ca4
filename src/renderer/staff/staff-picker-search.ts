import { matchesSearch } from '../data/search-text.ts';
import type { Colaborador } from './colaborador-record.ts';

/** The CPF is compared as it was registered, with or without its points. */
export function findStaff(staff: readonly Colaborador[], search: string): readonly Colaborador[] {
  if (!search) return staff;
  return staff.filter(({ nome, email, cpf }) => matchesSearch(search, nome, email, cpf));
}

/** "1 colaborador encontrado", "3 colaboradores disponíveis". */
export function staffCountText(count: number, search: string): string {
  const isOne = count === 1;
  const state = search ? (isOne ? 'encontrado' : 'encontrados') : isOne ? 'disponível' : 'disponíveis';
  return `${count} ${isOne ? 'colaborador' : 'colaboradores'} ${state}`;
}
