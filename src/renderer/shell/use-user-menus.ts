import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { getStoredUser } from '../data/session/session.ts';
import { userMenusQuery } from '../data/session/user-menus.ts';
import { useCompanyId } from './use-company-id.ts';

/** What the logged-in user may see and do. The page inside a route's guard chooses the first company, so the guard can't wait for one. */
export function useUserMenus({ evenWithoutCompany = false } = {}) {
  const userId = getStoredUser()?.id ?? '';
  // What is open stays so while a newly chosen company's menus are read.
  const query = { ...userMenusQuery(userId, useCompanyId()), placeholderData: keepPreviousData };
  const { data, isPending, isFetching, errorUpdateCount, refetch } = useQuery(
    evenWithoutCompany ? { ...query, enabled: userId !== '' } : query,
  );
  // A failure stands while the next attempt runs, or the screen would flicker with each of them.
  const hasFailed = !data && errorUpdateCount > 0;
  return { data, isPending: isPending && !hasFailed, hasFailed, isFetching, refetch };
}
