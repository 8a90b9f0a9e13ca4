import { useState } from 'react';
import { useBusinessDay } from './use-business-day.ts';

/** The day that a screen shows: today, also after a night, until another one is chosen. A screen may have a today of its own. */
export function useShownDay(ownToday?: string) {
  const businessDay = useBusinessDay();
  const today = ownToday ?? businessDay;
  const [chosen, setChosen] = useState<string | null>(null);
  return [chosen ?? today, (day: string) => setChosen(day === today ? null : day)] as const;
}
