import { Refusal } from '../frame/refusal.ts';
import type { LoggedInCall } from '../frame/resource.ts';
import type { Empresa } from './records/empresas.ts';

/** The record of the company that a call is made for: its settings and terms. */
export function ownCompany({ caller, company }: Pick<LoggedInCall, 'caller' | 'company'>): Empresa {
  const own = caller.companies.find(({ id }) => id === company.companyId);
  if (!own) throw new Refusal(404, 'NAO_ENCONTRADO', 'Empresa não encontrada.');
  return own;
}
