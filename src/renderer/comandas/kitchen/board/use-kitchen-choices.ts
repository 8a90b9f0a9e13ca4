import { useQuery } from '@tanstack/react-query';
import { useEffect, useState } from 'react';
import { estacoesPreparoQuery } from '../../../products/estacoes-preparo.ts';

export type KitchenView = 'board' | 'historico';
export type KitchenChoices = ReturnType<typeof useKitchenChoices>;

export const ALL_STATIONS = 'todos';
export const KITCHEN_HISTORY_DAY_OPTIONS = [1, 7, 15, 30];

const STORED_STATION = 'cozinha_filtro_destino';

/** What the cook chose to see. A device remembers its station. */
export function useKitchenChoices() {
  const [view, setView] = useState<KitchenView>('board');
  const [days, setDays] = useState(7);
  const [station, setStation] = useState(() => localStorage.getItem(STORED_STATION) || ALL_STATIONS);
  const stations = useQuery(estacoesPreparoQuery(true)).data;

  const destino = station === ALL_STATIONS ? undefined : station;
  if (destino && stations?.length && !stations.some(({ codigo }) => codigo === destino)) setStation(ALL_STATIONS);
  useEffect(() => localStorage.setItem(STORED_STATION, station), [station]);

  return { view, setView, days, setDays, stations, station, setStation, destino };
}
