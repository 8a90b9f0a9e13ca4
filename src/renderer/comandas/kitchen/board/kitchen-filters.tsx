import type { ReactNode } from 'react';
import { PillFilter } from '../../../shell/ui/pill-filter.tsx';
import { type Choice, ViewSwitch } from '../../../shell/ui/view-switch.tsx';
import { StationIcon } from '../cards/station-icon.tsx';
import {
  ALL_STATIONS,
  KITCHEN_HISTORY_DAY_OPTIONS,
  type KitchenChoices,
  type KitchenView,
} from './use-kitchen-choices.ts';

/** The children are the board's buttons; the history has its periods in their place. */
export function KitchenFilters({ choices, children }: { choices: KitchenChoices; children: ReactNode }) {
  const { view, setView, stations = [], station, setStation, days, setDays } = choices;
  const tabs = stations.map(({ codigo, nome, icone }) => ({
    value: codigo,
    label: nome || codigo,
    icon: <StationIcon iconClass={icone} />,
  }));
  return (
    <div className="flex items-center gap-2 pb-2 max-md:flex-wrap">
      <ViewSwitch label="Visão" choices={views} value={view} onValueChange={setView} className={largeSwitch} />
      <PillFilter
        label="Estação"
        choices={[{ value: ALL_STATIONS, label: 'Todos' }, ...tabs]}
        value={station}
        onValueChange={setStation}
        className="min-w-0 *:h-11 *:text-base *:shadow-none max-md:order-last max-md:w-full md:ml-1 md:flex-1"
      />
      <div className="ml-auto flex gap-2">
        {view === 'board' ? (
          children
        ) : (
          <ViewSwitch
            label="Período"
            choices={periods}
            value={String(days)}
            onValueChange={(chosen) => setDays(Number(chosen))}
            className={largeSwitch}
          />
        )}
      </div>
    </div>
  );
}

const largeSwitch = '*:h-10 max-md:*:px-2 md:*:text-base';

const views: Choice<KitchenView>[] = [
  { value: 'board', label: 'Operação' },
  { value: 'historico', label: 'Histórico' },
];

const periods = KITCHEN_HISTORY_DAY_OPTIONS.map((days) => ({
  value: String(days),
  label: days === 1 ? 'Hoje' : `${days}d`,
}));
