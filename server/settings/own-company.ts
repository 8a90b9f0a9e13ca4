import type { Records } from '../frame/records.ts';
import { Refusal } from '../frame/refusal.ts';
import type { Empresa } from './records/empresas.ts';

/** A call of the company's staff, or one of a public page that has found its company. */
export interface CompanyCall {
  caller: { companies: Empresa[] };
  company: Records;
}

/** The record of the company that a call is made for: its settings and terms. */
export function ownCompany({ caller, company }: CompanyCall): Empresa {
  const own = caller.companies.find(({ id }) => id === company.companyId);
  if (!own) throw new Refusal(404, 'NAO_ENCONTRADO', 'Empresa não encontrada.');
  return own;
}
