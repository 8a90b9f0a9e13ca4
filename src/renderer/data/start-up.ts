import { connectClient } from './client-connections.ts';
import { queryClient } from './query-client.ts';
import { abandonSession, expireSession } from './session/logout.ts';
import { getStoredUser } from './session/session.ts';

connectClient({ logout: abandonSession, expireSession });

// Another window logged in or out. A login that has only expired leaves its user, and what is open here stays readable.
window.addEventListener('storage', ({ key, newValue }) => {
  if (key !== 'token') return;
  if (!getStoredUser()) queryClient.clear();
  else if (newValue) void queryClient.invalidateQueries();
});
