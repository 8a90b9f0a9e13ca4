import { QueryClient } from '@tanstack/react-query';
import type { AxiosError } from 'axios';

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

/** A refusal stays one however often one asks. The error's marks are read here, so that customers' pages need no axios. */
function mayPass(error: unknown): boolean {
  const { isAxiosError, code, response } = (error ?? {}) as Partial<AxiosError>;
  return Boolean(isAxiosError) && code !== 'ERR_CANCELED' && (response?.status ?? 500) >= 500;
}
