import { lazy } from 'react';
import { Route, Switch, useLocation } from 'wouter';
import { isLoggedIn } from '../../data/session/session.ts';
import { LoginPage } from '../login/login-page.tsx';
import { findPublicRoute, publicPath } from './public-routes.ts';

/** The business's customers and the login page wait for nothing of the system behind the login. */
const PrivateScreens = lazy(() => import('./private-screens.tsx').then((file) => ({ default: file.PrivateScreens })));

export function AppRouter() {
  const [path] = useLocation();
  const publicRoute = findPublicRoute(path);
  if (publicRoute) {
    return (
      <Switch location={publicPath(path)}>
        <Route path={publicRoute.path} component={publicRoute.page} />
      </Switch>
    );
  }
  return isLoggedIn() ? <PrivateScreens /> : <LoginPage />;
}
