import { useDeferredValue } from 'react';
import { Route, Switch, useLocation } from 'wouter';
import { ComingSign } from '../coming-sign.tsx';
import { MobileLayout } from '../mobile/mobile-layout.tsx';
import { useStore } from '../store.ts';
import { TypedWorkQuestion } from '../typed-work-question.tsx';
import { mainRoutes } from './main-routes.tsx';
import { RouteGuard } from './route-guard.tsx';
import { ScreenFailure } from './screen-failure.tsx';
import { screenOpenings } from './screen-openings.ts';
import { useScreensAhead } from './use-screens-ahead.ts';

/** The screens of the system itself. The one that is open stays until the next has been loaded. */
export function MainScreens() {
  useScreensAhead();
  const [asked] = useLocation();
  const path = useDeferredValue(asked);
  return (
    <RouteGuard path={path}>
      <MobileLayout>
        <ScreenFailure path={path}>
          <Switch key={useStore(screenOpenings)} location={path}>
            {mainRoutes.map((route) => (
              <Route key={route.path} path={route.path} component={route.page} />
            ))}
          </Switch>
        </ScreenFailure>
      </MobileLayout>
      <TypedWorkQuestion />
      {path !== asked && <ComingSign />}
    </RouteGuard>
  );
}
