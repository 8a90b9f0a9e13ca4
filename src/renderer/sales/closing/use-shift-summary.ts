import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { historicoCaixaQuery, resumoCaixaQuery } from '../caixa.ts';

/** The summary of the current shift or of a chosen day. Never a kept copy: its balance gets printed and recorded. */
export function useShiftSummary() {
  /** Empty: the current shift. */
  const [day, setDay] = useState('');
  const [hasChosenDay, setHasChosenDay] = useState(false);
  const query = useQuery(day ? historicoCaixaQuery(day) : resumoCaixaQuery());
  const isRead = query.isFetchedAfterMount;

  return {
    day,
    chooseDay(next: string) {
      setDay(next);
      setHasChosenDay(true);
    },
    summary: isRead && query.isSuccess ? query.data : undefined,
    isFirstRead: !isRead && !hasChosenDay,
    hasFailed: isRead && !query.isSuccess,
    isReading: query.isFetching,
    readAgain: () => void query.refetch(),
  };
}
