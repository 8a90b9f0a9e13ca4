import { useMemo, useState } from 'react';
import { addDays } from '../data/days.ts';
import type { DayRange } from './ui/fields/period-fields.tsx';
import { useBusinessDay } from './use-business-day.ts';

const DAYS = 30;

/** The period that a report shows: the last thirty days, also after a night, until another one is chosen. */
export function useShownPeriod() {
  const today = useBusinessDay();
  const [chosen, setChosen] = useState<DayRange | null>(null);
  const period = useMemo(() => chosen ?? { startDate: addDays(today, -DAYS), endDate: today }, [chosen, today]);
  return [period, setChosen] as const;
}
