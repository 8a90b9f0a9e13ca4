import { type DayRange, PeriodFields } from '../../../shell/ui/fields/period-fields.tsx';

interface SettledRangeFilterProps {
  range: DayRange;
  /** Only while both days are complete. */
  onRangeChange: (range: DayRange) => void;
}

export function SettledRangeFilter({ range, onRangeChange }: SettledRangeFilterProps) {
  return (
    <div className="flex flex-wrap items-center gap-x-4 gap-y-2 rounded-card bg-surface px-4 py-2 shadow-card">
      <p className="mr-auto font-medium">Filtrar quitadas por data do pagamento</p>
      <PeriodFields period={range} onPeriodChange={onRangeChange} />
    </div>
  );
}
