/*
 * Reads and writes the company's fiscal configuration through `apiClient`, and offers the read as
 * a query under one fixed key. Failures reach the caller, except a 404 on the read.
 */
import { queryOptions } from '@tanstack/react-query';
import { isAxiosError } from 'axios';
import { apiClient } from '../../data/api-client.ts';
import type { CertificadoFiscalUpload, ConfiguracaoFiscal } from './configuracao-fiscal-record.ts';

export const configuracaoFiscalQuery = () =>
  queryOptions({ queryKey: ['configuracao-fiscal'], queryFn: obterConfiguracaoFiscal });

/** Null for a company that has never saved one. */
export async function obterConfiguracaoFiscal(): Promise<ConfiguracaoFiscal | null> {
  try {
    return (await apiClient.get<ConfiguracaoFiscal>('/fiscal')).data;
  } catch (error) {
    // The 404 becomes data, not an error, so first use can open a wizard: `ChosenWizard` turns the
    // null into `{}`.
    if (isAxiosError(error) && error.response?.status === 404) return null;
    throw error;
  }
}

export async function salvarConfiguracaoFiscal(fields: ConfiguracaoFiscal): Promise<ConfiguracaoFiscal> {
  return (await apiClient.post<ConfiguracaoFiscal>('/fiscal', fields)).data;
}

export async function enviarCertificadoFiscal(upload: CertificadoFiscalUpload): Promise<void> {
  await apiClient.post('/fiscal/certificado', upload);
}
