/*
 * Loads and changes companies, making logo addresses absolute on the way in and relative on the
 * way out. The list from `listarEmpresas` serves both queries and `buscarEmpresaAtual`, which pick
 * the current company from it by the session's id. Loading a single company by its id also brings
 * its opening hours to one set of names.
 */
import { queryOptions } from '@tanstack/react-query';
import { apiClient } from '../api-client.ts';
import { deleteRecord } from '../delete-record.ts';
import { pathSegment } from '../path-segment.ts';
import { getCompanyId } from '../session/session.ts';
import {
  currentCompany,
  type Empresa,
  type TipoCupom,
  withAbsoluteLogoUrl,
  withRelativeLogoUrl,
} from './empresa-record.ts';
import { normalizeHorarioFuncionamento } from './horarios-funcionamento-record.ts';

/**
 * The key holds no company id, because the choice among the companies is made afterwards, in
 * `select`.
 */
export const empresasQuery = () => queryOptions({ queryKey: ['empresas'], queryFn: listarEmpresas });

/** Shares its answer with the list of companies. */
export const empresaAtualQuery = () =>
  queryOptions({ ...empresasQuery(), select: (companies) => currentCompany(companies, getCompanyId()) });

export async function listarEmpresas(): Promise<Empresa[]> {
  return (await apiClient.get<Empresa[]>('/empresa')).data.map(withAbsoluteLogoUrl);
}

/**
 * Loads the list anew, past the query cache. An unknown id gives the first company, and an empty
 * list makes it reject.
 */
export async function buscarEmpresaAtual(): Promise<Empresa> {
  return currentCompany(await listarEmpresas(), getCompanyId());
}

export async function buscarEmpresaPorId(id: string): Promise<Empresa> {
  const company = withAbsoluteLogoUrl((await apiClient.get<Empresa>(companyPath(id))).data);
  const { horarios_funcionamento: hours } = company;
  // Hours are optional in an answer, so a company without a list of them is returned as it came,
  // not with an empty list.
  return Array.isArray(hours)
    ? { ...company, horarios_funcionamento: hours.map(normalizeHorarioFuncionamento) }
    : company;
}

export async function criarEmpresa(company: Partial<Empresa>): Promise<Empresa> {
  return withAbsoluteLogoUrl((await apiClient.post<Empresa>('/empresa', withRelativeLogoUrl(company))).data);
}

/** Changes the given fields. */
export async function editarEmpresa(id: string, changes: Partial<Empresa>): Promise<Empresa> {
  // An empty or null `url_logo` is sent unchanged, and one that is left out stays out of the
  // patch, so a change of name alone does not touch the logo.
  return withAbsoluteLogoUrl((await apiClient.patch<Empresa>(companyPath(id), withRelativeLogoUrl(changes))).data);
}

export async function excluirEmpresa(id: string): Promise<void> {
  await deleteRecord(companyPath(id));
}

/**
 * Both settings go out together, and neither path nor body names a company, unlike the other
 * changes here.
 */
export async function atualizarTipoCupom(
  tipo_cupom: TipoCupom,
  emite_nfse_venda_mista: boolean,
): Promise<{ mensagem?: string; tipo_cupom?: TipoCupom }> {
  return (await apiClient.patch('/empresa/tipo-cupom', { tipo_cupom, emite_nfse_venda_mista })).data;
}

function companyPath(id: string): string {
  return `/empresa/${pathSegment(id)}`;
}
