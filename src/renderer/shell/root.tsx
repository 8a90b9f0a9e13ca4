import { QueryClientProvider } from '@tanstack/react-query';
import { LucideProvider } from 'lucide-react';
import { Tooltip } from 'radix-ui';
import { lazy, Suspense } from 'react';
import { Route, Router, Switch } from 'wouter';
import { queryClient } from '../data/query-client.ts';
import { isLoggedIn } from '../data/session/session.ts';
import { useHashLocation } from './routing/hash-location.ts';
import { isDesktopApp } from './routing/offline-availability.ts';
import { AuthenticatedShell } from './start-up/authenticated-shell.tsx';
import { HandoffQuestion } from './start-up/handoff-question.tsx';
import { SyncProgressToast } from './start-up/sync-progress-toast.tsx';
import { useSessionChanges } from './start-up/use-session-changes.ts';
import { Toaster } from './ui/toaster.tsx';

const ReconnectionModal = lazy(() =>
  import('./start-up/reconnection-modal.tsx').then((file) => ({ default: file.ReconnectionModal })),
);

/** All controls on one page, for who develops screens. A production build leaves it out. */
const ControlsPage =
  import.meta.env.DEV && lazy(() => import('./ui/controls-page.tsx').then((file) => ({ default: file.ControlsPage })));

/** From a file there is no path to navigate in, so the location lives in the fragment. */
const location = window.location.protocol === 'file:' ? { hook: useHashLocation } : { base: servedFolder() };

export function AppRoot() {
  useSessionChanges();
  return (
    <LucideProvider strokeWidth={1.75}>
      <QueryClientProvider client={queryClient}>
        <Tooltip.Provider>
          <Suspense>{isDesktopApp() && isLoggedIn() && <ReconnectionModal />}</Suspense>
          <HandoffQuestion />
          <SyncProgressToast />
          <Toaster />
          <Router {...location}>
            <Switch>
              {ControlsPage && <Route path="/controles" component={ControlsPage} />}
              <Route component={AuthenticatedShell} />
            </Switch>
          </Router>
        </Tooltip.Provider>
      </QueryClientProvider>
    </LucideProvider>
  );
}

/** The folder under which a server shows the interface, without its last slash. */
function servedFolder(): string {
  const base = document.querySelector('base')?.getAttribute('href') ?? import.meta.env.BASE_URL;
  return base.startsWith('/') ? base.replace(/\/$/, '') : '';
}
