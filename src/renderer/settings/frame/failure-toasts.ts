import type { UseQueryResult } from '@tanstack/react-query';
import { useEffect } from 'react';
import { refusalMessage } from '../../data/api-error.ts';
import { toast } from '../../shell/ui/toast.ts';

/** A save's `failure`: the server's words under this title, else the fallback. */
export const refusalToast = (title: string, fallback: string) => (error: unknown) =>
  toast.error(title, refusalMessage(error, fallback));

/** Tells of each failed read since the tab opened. */
export function useReadFailureToast(
  { error, isFetchedAfterMount }: UseQueryResult,
  title: string,
  fallback: string,
): void {
  useEffect(() => {
    if (error && isFetchedAfterMount) refusalToast(title, fallback)(error);
  }, [error, isFetchedAfterMount, title, fallback]);
}
