import './styles.css';
import { openedPath } from './shell/routing/opened-path.ts';
import { findPublicRoute } from './shell/routing/public-routes.ts';

// Not awaited here: what is loaded later imports this script, and would wait for it in turn.
void start();

/** Customers who follow a link get its page without the system behind the login. */
async function start(): Promise<void> {
  const container = document.getElementById('root');
  if (!container) throw new Error('A página não tem onde mostrar a interface.');
  const route = findPublicRoute(openedPath());
  if (route?.isForGuestsOnly) {
    // Both at once, and drawn together: React holds back for a while what comes after a first drawing without it. A page that
    // fails to load is asked for again there, and tells.
    const [{ startGuestPages }] = await Promise.all([import('./start-guest-pages.tsx'), route.load().catch(() => {})]);
    startGuestPages(container);
  } else {
    await (await import('./start-system.tsx')).startSystem(container);
  }
}
