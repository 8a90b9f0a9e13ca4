import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { isOfflineMode } from '../../data/offline-mode.ts';
import { stationPatienceMs } from '../../data/request-limits.ts';
import { groupsThatPrice, type ProdutoGrupoComponentes } from '../../products/grupo-componentes-record.ts';
import {
  type CanalComponentes,
  componentesProdutoQuery,
  listarComponentesProduto,
} from '../../products/grupos-componentes.ts';
import type { Article } from '../cart/cart-item-record.ts';
import { inCounterTime } from '../search/look-up-code.ts';
import { offeredGroups } from './option-choices.ts';

interface OptionGroups {
  state: 'loading' | 'failed' | 'loaded';
  groups: ProdutoGrupoComponentes[];
  retry: () => void;
}

interface OptionGroupsOptions {
  canal: CanalComponentes;
  /** The company offers options on this channel. Otherwise only those that give the product its price are asked for. */
  offersOptions: boolean;
  /** Of the product without any option. */
  baseCentavos: number;
}

/** The server's groups for a channel; when it can't be asked, those that the product brought along. */
export function useOptionGroups(
  { id, grupos_componentes }: Article,
  { canal, offersOptions, baseCentavos }: OptionGroupsOptions,
): OptionGroups {
  const enabled = offersOptions || baseCentavos <= 0;
  const askedChannel = offersOptions ? canal : undefined;
  // The counter asks only for products that are known to have options: there an empty list is no answer.
  const own = canal === 'pdv' && !grupos_componentes?.length ? undefined : grupos_componentes;
  const [asksServer] = useState(() => !own || !isOfflineMode());
  const { data, isError, isFetching, refetch } = useQuery({
    ...componentesProdutoQuery(id, askedChannel),
    queryFn: () => inCounterTime(listarComponentesProduto(id, askedChannel), own && stationPatienceMs()),
    enabled: enabled && asksServer,
    retry: false,
    refetchOnWindowFocus: false,
    refetchOnReconnect: false,
  });

  const hasFailed = isError && !isFetching;
  const known = asksServer ? (data ?? (hasFailed ? own : undefined)) : own;
  const groups = enabled ? known : [];
  const state = groups ? 'loaded' : hasFailed ? 'failed' : 'loading';
  const offered = offeredGroups(groups ?? []);
  return {
    state,
    groups: offersOptions ? offered : groupsThatPrice(baseCentavos, offered),
    retry: () => void refetch(),
  };
}
