import type { Empresa } from '../../data/company/empresa-record.ts';
import { formatCpfCnpj } from '../../data/cpf-and-phone.ts';
import { onlyDigits } from '../../data/digits.ts';
import { matchesSearch } from '../../data/search-text.ts';

/** By name, or by the CNPJ, as it is shown or by its digits alone. */
export function matchingCompanies(companies: Empresa[], typed: string): Empresa[] {
  const search = typed.trim();
  return companies.filter(
    ({ nome, nome_fantasia, cnpj }) =>
      matchesSearch(search, nome, nome_fantasia) ||
      (cnpj && [onlyDigits(cnpj), formatCpfCnpj(cnpj)].some((written) => written.includes(search))),
  );
}
