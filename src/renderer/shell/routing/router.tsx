import { useEffect } from 'react';
import { Route, Switch, useLocation } from 'wouter';
import { isLoggedIn } from '../../data/session/session.ts';
import { removeIfoodWidget } from '../../delivery/panel/ifood/remove-ifood-widget.ts';
import { lazyComponent } from '../lazy-component.ts';
import { LoginPage } from '../login/login-page.tsx';
import { publicPage } from './public-page.ts';
import { findPublicRoute, publicPath } from './public-routes.ts';
import { comparablePath } from './route-path.ts';

/** The business's customers and the login page wait for nothing of the system behind the login. */
const PrivateScreens = lazyComponent(() => import('./private-screens.tsx'), 'PrivateScreens');

export function AppRouter() {
  const [path] = useLocation();
  useEffect(() => {
    if (comparablePath(path) !== '/delivery') removeIfoodWidget();
  }, [path]);
  const publicRoute = findPublicRoute(path);
  if (publicRoute) {
    return (
      <Switch location={publicPath(path)}>
        <Route path={publicRoute.path} component={publicPage(publicRoute)} />
      </Switch>
    );
  }
  return isLoggedIn() ? <PrivateScreens /> : <LoginPage />;
}
