import { onlyDigits } from '../data/digits.ts';

/** Companies have longer numbers than people. */
export function documentTypeLabel(document: string | null | undefined): 'CPF' | 'CNPJ' {
  return onlyDigits(document).length > 11 ? 'CNPJ' : 'CPF';
}
