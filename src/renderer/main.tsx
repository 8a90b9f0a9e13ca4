import './older-browsers.ts';
import { isFromFile, openedPath } from './shell/routing/opened-path.ts';
import { findPublicRoute, isGuestPage } from './shell/routing/public-routes.ts';
import { passOverPickers } from './shell/ui/fields/pass-over-pickers.ts';
import { measureScrollBar } from './shell/ui/scroll-bar.ts';

// Not awaited here: what is loaded later imports this script, and would wait for it in turn.
void start();

/** Customers who follow a link get its page without the system behind the login. */
async function start(): Promise<void> {
  const container = document.getElementById('root');
  if (!container) throw new Error('A página não tem onde mostrar a interface.');
  measureScrollBar();
  passOverPickers();
  const route = findPublicRoute(openedPath());
  if (route && isGuestPage(route) && !isFromFile) {
    // The page comes beside what all guests' pages need, which asks for it again and sees to a failure.
    route.load().catch(() => {});
    const [{ startGuestPages }] = await Promise.all([import('./start-guest-pages.tsx'), import('./guest.css')]);
    await startGuestPages(container, route);
  } else {
    const [{ startSystem }] = await Promise.all([import('./start-system.tsx'), import('./styles.css')]);
    await startSystem(container);
  }
}
