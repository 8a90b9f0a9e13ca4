import { useState } from 'react';
import { DateField } from '../../../shell/ui/fields/date-field.tsx';

/** Both days included, yyyy-mm-dd. */
export interface DayRange {
  startDate: string;
  endDate: string;
}

interface SettledRangeFilterProps {
  range: DayRange;
  /** Only while both days are complete. */
  onRangeChange: (range: DayRange) => void;
}

export function SettledRangeFilter({ range, onRangeChange }: SettledRangeFilterProps) {
  const [typed, setTyped] = useState(range);

  function type(next: DayRange) {
    setTyped(next);
    if (next.startDate && next.endDate) onRangeChange(next);
  }

  return (
    <div className="flex flex-wrap items-center gap-x-4 gap-y-2 rounded-card bg-surface px-4 py-2 shadow-card">
      <p className="mr-auto font-medium">Filtrar quitadas por data do pagamento</p>
      {ends.map(({ field, word, label }) => (
        <div key={field} className="flex w-52 items-center gap-2">
          <span className="w-6 shrink-0 text-ink-muted">{word}</span>
          <DateField
            aria-label={label}
            value={typed[field]}
            onValueChange={(day) => type({ ...typed, [field]: day })}
          />
        </div>
      ))}
    </div>
  );
}

const ends = [
  { field: 'startDate', word: 'De', label: 'Data inicial' },
  { field: 'endDate', word: 'Até', label: 'Data final' },
] as const;
