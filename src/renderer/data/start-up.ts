import { connectClient } from './client-connections.ts';
import { queryClient } from './query-client.ts';
import { abandonSession, expireSession } from './session/logout.ts';

connectClient({ logout: abandonSession, expireSession });

// Another window logged in or out; what this one has read belongs to the login before.
window.addEventListener('storage', ({ key }) => {
  if (key === 'token') queryClient.clear();
});
