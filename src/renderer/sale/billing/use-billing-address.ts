import { useEffect, useEffectEvent, useRef } from 'react';
import { useLocation, useSearch } from 'wouter';
import { toastApiError } from '../../data/api-error.ts';
import { toast } from '../../shell/ui/toast.ts';
import type { LoadedSale } from '../sale-in-progress.ts';
import { readOrderToBill, readQuoteToBill } from './read-billed.ts';

/** Reads what /pos?orcamento=id or /pos?os=id asks to bill, and hands over its sale. */
export function useBillingAddress(onRead: (sale: LoadedSale) => void): void {
  const search = useSearch();
  const [path, navigate] = useLocation();
  const asked = useRef(new Set<string>());
  const handOver = useEffectEvent(onRead);

  useEffect(() => {
    const query = new URLSearchParams(search);
    if (!billables.some(({ parameter }) => query.has(parameter))) return;
    // Left in the address, a reload or the back button would bill it once more.
    navigate(path, { replace: true });

    for (const { parameter, read, failure } of billables) {
      const id = query.get(parameter);
      const name = `${parameter} ${id}`;
      if (!id || asked.current.has(name)) continue;
      asked.current.add(name);
      read(id).then(
        (sale) => handOver(sale),
        (error) => {
          asked.current.delete(name);
          toastApiError(toast.error, error, failure);
        },
      );
    }
  }, [search]);
}

const billables = [
  {
    parameter: 'orcamento',
    read: readQuoteToBill,
    failure: 'Erro ao carregar orçamento',
  },
  {
    parameter: 'os',
    read: readOrderToBill,
    failure: 'Erro ao carregar ordem de serviço',
  },
];
