import { queryOptions, useQuery } from '@tanstack/react-query';
import { useEffect, useState } from 'react';
import { apiClient } from '../../data/api-client.ts';
import { empresasQuery, listarEmpresas } from '../../data/company/empresa.ts';
import type { Empresa } from '../../data/company/empresa-record.ts';
import { withinTime } from '../../data/time-limit.ts';
import type { OwnCompanies } from './start-up-screen.ts';

const LONGEST_WAIT_MS = 7000;
const LONG_WAIT_MS = 250;

/** How an owner stands with the server. While `awaited` is false nobody asks, and the answer is null. */
export function useOwnCompanies(awaited: boolean): { companies: OwnCompanies | null; isWaitLong: boolean } {
  const list = useQuery({
    ...empresasQuery(),
    queryFn: () => listarEmpresasComTimeout(),
    retry: false,
    enabled: awaited,
  });
  const seemsWithout = list.data?.length === 0;
  const server = useQuery({ ...companyCountQuery(list.dataUpdatedAt), enabled: awaited && seemsWithout });

  let companies: OwnCompanies | null = null;
  if (awaited) {
    if (list.data && !seemsWithout) companies = 'some';
    else if (list.isError || server.isError) companies = 'failed';
    else if (server.data === undefined) companies = 'pending';
    else companies = server.data === 0 ? 'none' : 'some';
  }

  useEffect(() => {
    if (!list.error) return;
    console.warn('Falha ao carregar empresas no bootstrap inicial:', list.error);
    if (!awaited) console.warn('Bootstrap inicial seguindo em modo offline do desktop.');
  }, [list.error, awaited]);
  return { companies, isWaitLong: useLongWait(companies === 'pending') };
}

export async function listarEmpresasComTimeout(limitMs = LONGEST_WAIT_MS): Promise<Empresa[]> {
  return withinTime(listarEmpresas(), limitMs, 'Tempo limite ao carregar empresas.');
}

/** The list may also come from this machine, which knows of no company before its first synchronisation. */
const companyCountQuery = (listReadAt: number) =>
  queryOptions({
    queryKey: [...empresasQuery().queryKey, 'quantidade no servidor', listReadAt],
    queryFn: async () => {
      const onlyFromServer = { headers: { 'x-bypass-offline': '1' }, timeout: LONGEST_WAIT_MS };
      return (await apiClient.get<unknown[]>('/empresa', onlyFromServer)).data.length;
    },
    retry: false,
  });

function useLongWait(waiting: boolean): boolean {
  const [isLong, setIsLong] = useState(false);
  useEffect(() => {
    if (!waiting) return;
    const timer = setTimeout(() => setIsLong(true), LONG_WAIT_MS);
    return () => {
      clearTimeout(timer);
      setIsLong(false);
    };
  }, [waiting]);
  return isLong;
}
