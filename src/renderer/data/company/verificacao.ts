/*
 * Reads how far the company's verification is, and starts it. Both requests answer with the same
 * type, but only the reading one is tied to the query; the answer to `iniciarVerificacao` goes to
 * its caller alone.
 */
import { queryOptions } from '@tanstack/react-query';
import { apiClient } from '../api-client.ts';
import { getCompanyId } from '../session/session.ts';
import type { VerificacaoEmpresa } from './verificacao-record.ts';

export const verificacaoQuery = () =>
  queryOptions({ queryKey: ['empresa-verificacao-status', getCompanyId()], queryFn: buscarStatusVerificacao });

export async function buscarStatusVerificacao(): Promise<VerificacaoEmpresa> {
  return (await apiClient.get<VerificacaoEmpresa>('/empresa/verificacao/status')).data;
}

/** Also tries again, and asks the gateway anew for the links of the documents. */
export async function iniciarVerificacao(): Promise<VerificacaoEmpresa> {
  return (await apiClient.post<VerificacaoEmpresa>('/empresa/verificacao/iniciar')).data;
}
