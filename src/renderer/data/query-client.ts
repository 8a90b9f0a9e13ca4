import { QueryClient } from '@tanstack/react-query';
import { isAxiosError, isCancel } from 'axios';

const RETRIES = 2;

/** The server's answers, as the screens share them. It asks without a network too: the offline layer answers then. */
export const queryClient = new QueryClient({
  defaultOptions: {
    queries: {
      networkMode: 'always',
      refetchOnReconnect: true,
      retry: (failures, error) => failures < RETRIES && mayPass(error),
    },
    mutations: { networkMode: 'always' },
  },
});

/** A refusal stays one however often one asks. */
function mayPass(error: unknown): boolean {
  if (!isAxiosError(error) || isCancel(error)) return false;
  return (error.response?.status ?? 500) >= 500;
}
