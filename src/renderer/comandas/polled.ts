export const COMANDAS_REFETCH_MS = 5000;

/** Options of a query whose records other devices change all the time. */
export const polled = { refetchInterval: COMANDAS_REFETCH_MS, refetchIntervalInBackground: true } as const;
