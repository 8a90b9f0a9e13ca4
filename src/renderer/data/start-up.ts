import { connectClient } from './client-connections.ts';
import { queryClient } from './query-client.ts';
import { abandonSession, expireSession, isPageInUse } from './session/logout.ts';
import { getCompanyId, getStoredUser, isCompanyKept, keepCompany } from './session/session.ts';

connectClient({ logout: abandonSession, expireSession });

// Another window logged in or out. A login that has only expired leaves its user, and what is open here stays readable.
window.addEventListener('storage', ({ key, newValue }) => {
  if (key !== 'token') return;
  if (!getStoredUser()) queryClient.clear();
  else if (newValue) void queryClient.invalidateQueries();
});

// Another window went on to another company. What is in use here stays in its own, before any screen hears of the change.
window.addEventListener('storage', ({ key, oldValue, newValue }) => {
  if (key !== 'companyId') return;
  const own = isCompanyKept() ? getCompanyId() : oldValue;
  keepCompany(own && newValue && isPageInUse() ? own : '');
});
