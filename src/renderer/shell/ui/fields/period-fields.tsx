import { type SyntheticEvent, useState } from 'react';
import { fieldsWhere } from '../../form/changed-fields.ts';
import { DateField } from './date-field.tsx';

/** Both days included, yyyy-mm-dd. */
export interface DayRange {
  startDate: string;
  endDate: string;
}

interface PeriodFieldsProps {
  /** The one in force: what is half typed leaves it as it is. */
  period: DayRange;
  onPeriodChange: (period: DayRange) => void;
  /** Each day counts as soon as it is complete, and an emptied field lifts its limit. Else only two complete days count. */
  allowsOpenEnds?: boolean;
}

/** "De" and "Até", side by side also on a phone. */
export function PeriodFields({ period, onPeriodChange, allowsOpenEnds = false }: PeriodFieldsProps) {
  const [typed, setTyped] = useState(period);
  const [known, setKnown] = useState(period);
  // A period that nobody chose moves on with the calendar.
  const moved = fieldsWhere(period, (field) => period[field] !== known[field]);
  if (Object.keys(moved).length > 0) {
    setKnown(period);
    setTyped({ ...typed, ...moved });
  }

  function type(field: keyof DayRange, day: string) {
    const next = { ...typed, [field]: day };
    setTyped(next);
    if (allowsOpenEnds ? day : next.startDate && next.endDate) {
      onPeriodChange(allowsOpenEnds ? { ...period, [field]: day } : next);
    }
  }

  function liftIfEmpty(field: keyof DayRange, { value, validity }: HTMLInputElement) {
    if (allowsOpenEnds && period[field] && !value && !validity.badInput) onPeriodChange({ ...period, [field]: '' });
  }

  return (
    <div className="flex flex-wrap gap-x-4 gap-y-2 max-sm:w-full max-sm:flex-nowrap max-sm:gap-x-2">
      {ends.map(({ field, word, label }) => {
        const watchForEmptying = ({ currentTarget }: SyntheticEvent<HTMLInputElement>) =>
          liftIfEmpty(field, currentTarget);
        return (
          <div
            key={field}
            className="flex w-48 min-w-0 items-center gap-2 max-sm:w-1/2 max-sm:flex-col max-sm:items-start max-sm:gap-1"
          >
            <span className="shrink-0 text-ink-muted sm:w-6">{word}</span>
            <DateField
              aria-label={label}
              value={typed[field]}
              onValueChange={(day) => type(field, day)}
              onInput={watchForEmptying}
              onKeyUp={watchForEmptying}
            />
          </div>
        );
      })}
    </div>
  );
}

const ends = [
  { field: 'startDate', word: 'De', label: 'Data inicial' },
  { field: 'endDate', word: 'Até', label: 'Data final' },
] as const;
