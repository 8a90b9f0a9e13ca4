import { useState } from 'react';
import type { ComandaFilter } from './comanda-filter.ts';
import type { MesaFilter } from './mesa-filter.ts';

export type Tab = 'mesa' | 'comanda';

export type ScreenFilters = ReturnType<typeof useScreenFilters>;

/** The tab in sight and what narrows it. Each tab keeps its own status; the search ends with its tab. */
export function useScreenFilters() {
  const [firstTab, setFirstTab] = useState(storedFirstTab);
  const [tab, setTab] = useState(firstTab);
  const [search, setSearch] = useState('');
  const [mesaStatus, setMesaStatus] = useState<MesaFilter['status']>('all');
  const [comandaStatus, setComandaStatus] = useState<ComandaFilter['status']>('aberta');
  const [period, setPeriod] = useState({ from: '', to: '' });
  const secondTab: Tab = firstTab === 'mesa' ? 'comanda' : 'mesa';

  function chooseTab(chosen: Tab) {
    if (chosen !== tab) setSearch('');
    setTab(chosen);
  }

  function swapTabs() {
    setFirstTab(secondTab);
    storeFirstTab(secondTab);
    chooseTab(secondTab);
  }

  return {
    tab,
    firstTab,
    secondTab,
    chooseTab,
    swapTabs,
    search,
    setSearch,
    mesas: { search, status: mesaStatus } satisfies MesaFilter,
    setMesaStatus,
    comandas: { search, status: comandaStatus, ...period } satisfies ComandaFilter,
    setComandaStatus,
    setPeriod,
  };
}

const COMANDA_FIRST = 'comandas_comanda_primeiro';

function storedFirstTab(): Tab {
  try {
    return localStorage.getItem(COMANDA_FIRST) === '1' ? 'comanda' : 'mesa';
  } catch {
    return 'mesa';
  }
}

function storeFirstTab(tab: Tab): void {
  try {
    localStorage.setItem(COMANDA_FIRST, tab === 'comanda' ? '1' : '0');
  } catch {
    // The order then holds for this visit only.
  }
}
