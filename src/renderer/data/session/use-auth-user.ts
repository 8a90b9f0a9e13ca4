import { useQuery } from '@tanstack/react-query';
import { useMemo } from 'react';
import { authUserQuery } from './account.ts';
import { getStoredUser, type StoredUser } from './session.ts';

export interface AuthUser {
  user: StoredUser | null;
  /** True while the server is asked for the first time. */
  isLoading: boolean;
  isAuthenticated: boolean;
  error: Error | null;
}

/** The signed-in user; until the server has answered, as the login stored it, so that a sale always has its seller. */
export function useAuthUser(): AuthUser {
  const { data, isLoading, error } = useQuery(authUserQuery);
  const user = useMemo(() => data ?? getStoredUser(), [data]);
  return { user, isLoading, isAuthenticated: user !== null, error };
}
