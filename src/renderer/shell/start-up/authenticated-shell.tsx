import { lazy } from 'react';
import { useLocation } from 'wouter';
import { isLoggedIn } from '../../data/session/session.ts';
import { findPublicRoute } from '../routing/public-routes.ts';
import { AppRouter } from '../routing/router.tsx';

const LoggedInServices = lazy(() =>
  import('./logged-in-services.tsx').then((file) => ({ default: file.LoggedInServices })),
);

/** Puts the services of a logged-in user around the screens. Guests' booking and delivery pages do without them. */
export function AuthenticatedShell() {
  const [path] = useLocation();
  if (!isLoggedIn() || findPublicRoute(path)?.isForGuestsOnly) return <AppRouter />;
  return (
    <LoggedInServices>
      <AppRouter />
    </LoggedInServices>
  );
}
