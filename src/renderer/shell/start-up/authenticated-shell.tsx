import { useLocation } from 'wouter';
import { isLoggedIn } from '../../data/session/session.ts';
import { lazyComponent } from '../lazy-component.ts';
import { findPublicRoute } from '../routing/public-routes.ts';
import { AppRouter } from '../routing/router.tsx';
import { ScreenFailure } from '../routing/screen-failure.tsx';

const LoggedInServices = lazyComponent(() => import('./logged-in-services.tsx'), 'LoggedInServices');

/** Puts the services of a logged-in user around the screens. Guests' booking and delivery pages do without them. */
export function AuthenticatedShell() {
  const [path] = useLocation();
  const hasServices = isLoggedIn() && !findPublicRoute(path)?.isForGuestsOnly;
  const screen = <AppRouter />;
  return (
    <ScreenFailure path={path}>{hasServices ? <LoggedInServices>{screen}</LoggedInServices> : screen}</ScreenFailure>
  );
}
