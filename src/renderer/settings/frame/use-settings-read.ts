import { type QueryKey, type UseQueryOptions, useQuery } from '@tanstack/react-query';
import { useState } from 'react';

export interface SettingsRead<Data = unknown> {
  /** Absent until it has been read since the tab opened. From then on it stays, also when a later read fails. */
  data: Data | undefined;
  hasFailed: boolean;
  isFetching: boolean;
  retry: () => void;
}

export type ReadState = 'loading' | 'failed' | 'ready';

/** What is really stored: a copy that another screen left in the cache doesn't count. */
export function useSettingsRead<Answer, Data, Key extends QueryKey>(
  options: UseQueryOptions<Answer, Error, Data, Key>,
): SettingsRead<Data> {
  const query = useQuery({ ...options, refetchOnMount: 'always' });
  const [wasRead, setWasRead] = useState(false);
  if (!wasRead && query.isFetchedAfterMount && query.isSuccess) setWasRead(true);

  const data = wasRead ? query.data : undefined;
  return {
    data,
    hasFailed: data === undefined && query.isFetchedAfterMount,
    isFetching: query.isFetching,
    retry: () => void query.refetch(),
  };
}

export function readStateOf(reads: readonly SettingsRead[]): ReadState {
  if (reads.some(({ hasFailed }) => hasFailed)) return 'failed';
  return reads.every(({ data }) => data !== undefined) ? 'ready' : 'loading';
}
