import type { Empresa } from '../../data/company/empresa-record.ts';
import { formatCpfCnpj } from '../../data/cpf-and-phone.ts';
import { onlyDigits } from '../../data/digits.ts';

/** By name in any case, or by the CNPJ, as it is shown or by its digits alone. */
export function matchingCompanies(companies: Empresa[], typed: string): Empresa[] {
  const search = typed.trim().toLowerCase();
  return companies.filter(
    ({ nome, nome_fantasia, cnpj }) =>
      nome.toLowerCase().includes(search) ||
      nome_fantasia?.toLowerCase().includes(search) ||
      (cnpj && [onlyDigits(cnpj), formatCpfCnpj(cnpj)].some((written) => written.includes(search))),
  );
}
