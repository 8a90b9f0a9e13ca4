import { useQuery } from '@tanstack/react-query';
import { useEffect, useMemo } from 'react';
import type { ListQuery } from '../../shell/page/list-states.tsx';
import { usePagedRows } from '../../shell/page/paging.ts';
import { comandasAbertasQuery, comandasTodasQuery } from '../comandas.ts';
import { mesasQuery } from '../mesas.ts';
import { filterComandas } from './comanda-filter.ts';
import { filterMesas, seatComandas } from './mesa-filter.ts';
import type { ScreenFilters } from './use-screen-filters.ts';

const COMANDAS_PAGE_SIZE = 30;

export type ScreenLists = ReturnType<typeof useScreenLists>;

/** The tables and comandas as the server has them, and the page of each that passes the filters. */
export function useScreenLists(filters: ScreenFilters, isLodging: boolean) {
  const { search, status, from, to } = filters.comandas;
  const isComandaTab = filters.tab === 'comanda';
  const mesas = useQuery(mesasQuery());
  const open = useQuery(comandasAbertasQuery());
  // With none open, the whole list tells whether there ever was a comanda.
  const needsAll = isComandaTab && (status !== 'aberta' || open.data?.length === 0);
  const all = useQuery({ ...comandasTodasQuery(), enabled: needsAll });

  const source = status === 'aberta' ? open : all;
  const listed = isComandaTab ? source.data : undefined;
  const comandas = useMemo(
    () => listed && filterComandas(listed, { search, status, from, to }, isLodging),
    [listed, search, status, from, to, isLodging],
  );
  const seated = mesas.data && open.data && seatComandas(mesas.data, open.data);
  const tables = seated && filterMesas(seated, filters.mesas);

  // The live channel tells of comandas only: a table that another device took or freed would wait for the next poll.
  const areTablesBehind = seated?.some(({ mesa, comandas }) => mesa.comandas_abertas !== comandas.length);
  useEffect(() => {
    if (areTablesBehind) void mesas.refetch({ cancelRefetch: false });
  }, [areTablesBehind, mesas.refetch]);

  return {
    mesas: mesas.data ?? [],
    open: open.data ?? [],
    isFetching: mesas.isFetching,
    mesaTab: {
      ...usePagedRows(tables, COMANDAS_PAGE_SIZE, filters.mesas),
      query: (mesas.isError ? mesas : open) as ListQuery,
      hasNone: mesas.data?.length === 0,
    },
    comandaTab: {
      ...usePagedRows(comandas, COMANDAS_PAGE_SIZE, filters.comandas),
      query: source as ListQuery,
      hasNone: all.data?.length === 0 && !open.data?.length,
    },
  };
}
