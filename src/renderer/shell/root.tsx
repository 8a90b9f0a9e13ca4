import { LucideProvider } from 'lucide-react';
import { lazy, Suspense } from 'react';
import { Route, Router, Switch } from 'wouter';
import { useHashLocation } from 'wouter/use-hash-location';
import { StartPage } from './start-page.tsx';
import { Toaster } from './ui/toaster.tsx';

/** All controls on one page, for who develops screens. A production build leaves it out. */
const ControlsPage =
  import.meta.env.DEV && lazy(() => import('./ui/controls-page.tsx').then((file) => ({ default: file.ControlsPage })));

/** From a file there is no path to navigate in, so the location lives in the fragment. */
const location = window.location.protocol === 'file:' ? { hook: useHashLocation } : { base: servedFolder() };

export function Root() {
  return (
    <LucideProvider strokeWidth={1.75}>
      <Router {...location}>
        <Suspense>
          <Switch>
            {ControlsPage && <Route path="/controles" component={ControlsPage} />}
            <Route component={StartPage} />
          </Switch>
        </Suspense>
      </Router>
      <Toaster />
    </LucideProvider>
  );
}

/** The folder under which a server shows the interface, without its last slash. */
function servedFolder(): string {
  const base = document.querySelector('base')?.getAttribute('href') ?? import.meta.env.BASE_URL;
  return base.startsWith('/') ? base.replace(/\/$/, '') : '';
}
