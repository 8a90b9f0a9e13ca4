import type { Empresa } from '../../data/company/empresa-record.ts';

/** By name in any case, or by the CNPJ as it is written. */
export function matchingCompanies(companies: Empresa[], typed: string): Empresa[] {
  const search = typed.trim().toLowerCase();
  return companies.filter(
    ({ nome, nome_fantasia, cnpj }) =>
      nome.toLowerCase().includes(search) || nome_fantasia?.toLowerCase().includes(search) || cnpj?.includes(search),
  );
}
