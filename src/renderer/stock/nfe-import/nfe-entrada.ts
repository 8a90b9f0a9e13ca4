import { queryOptions } from '@tanstack/react-query';
import { apiClient } from '../../data/api-client.ts';
import { onlyDigits } from '../../data/digits.ts';
import { getCompanyId } from '../../data/session/session.ts';
import type { NfeEntradaConsulta, StatusNfeEntrada } from './nota-entrada-record.ts';

/** Not kept between uses: the certificate may have come or run out meanwhile. */
export const statusNfeEntradaQuery = () =>
  queryOptions({
    queryKey: ['nfe-entrada-status', getCompanyId()],
    queryFn: obterStatusNfeEntrada,
    staleTime: 0,
    gcTime: 0,
    retry: false,
  });

export async function obterStatusNfeEntrada(): Promise<StatusNfeEntrada> {
  return (await apiClient.get<StatusNfeEntrada>('/fiscal/nfe-entrada/status')).data;
}

export async function consultarNfeEntrada(chave: string): Promise<NfeEntradaConsulta> {
  return (await apiClient.get<NfeEntradaConsulta>(`/fiscal/nfe-entrada/${onlyDigits(chave)}`)).data;
}
