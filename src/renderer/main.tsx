import './styles.css';
import { openedPath } from './shell/routing/app-location.ts';
import { findPublicRoute } from './shell/routing/public-routes.ts';

// Not awaited here: what is loaded later imports this script, and would wait for it in turn.
void start();

/** Customers who follow a link get its page without the system behind the login. */
async function start(): Promise<void> {
  const container = document.getElementById('root');
  if (!container) throw new Error('A página não tem onde mostrar a interface.');
  if (findPublicRoute(openedPath())?.isForGuestsOnly) {
    (await import('./start-guest-pages.tsx')).startGuestPages(container);
  } else {
    await (await import('./start-system.tsx')).startSystem(container);
  }
}
