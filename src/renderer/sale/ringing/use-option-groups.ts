import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { isOfflineMode } from '../../data/offline-mode.ts';
import type { ProdutoGrupoComponentes } from '../../products/grupo-componentes-record.ts';
import { componentesProdutoQuery, listarComponentesProduto } from '../../products/grupos-componentes.ts';
import type { Article } from '../cart/cart-item-record.ts';
import { inCounterTime } from '../search/look-up-code.ts';
import { offeredGroups } from './option-choices.ts';

interface OptionGroups {
  state: 'loading' | 'failed' | 'loaded';
  groups: ProdutoGrupoComponentes[];
  retry: () => void;
}

/** The server's groups for the counter; when it can't be asked, those that the product brought along. */
export function useOptionGroups({ id, grupos_componentes }: Article): OptionGroups {
  const own = grupos_componentes?.length ? grupos_componentes : undefined;
  const [asksServer] = useState(() => !own || !isOfflineMode());
  const { data, isError, isFetching, refetch } = useQuery({
    ...componentesProdutoQuery(id, 'pdv'),
    queryFn: () => inCounterTime(listarComponentesProduto(id, 'pdv')),
    enabled: asksServer,
    retry: false,
    refetchOnWindowFocus: false,
    refetchOnReconnect: false,
  });

  const hasFailed = isError && !isFetching;
  const groups = asksServer ? (data ?? (hasFailed ? own : undefined)) : own;
  const state = groups ? 'loaded' : hasFailed ? 'failed' : 'loading';
  return { state, groups: offeredGroups(groups ?? []), retry: () => void refetch() };
}
