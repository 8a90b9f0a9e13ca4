import { QueryClientProvider } from '@tanstack/react-query';
import { LucideProvider } from 'lucide-react';
import { useEffect } from 'react';
import { Route, Router, Switch } from 'wouter';
import { getDesktopBridge } from '../data/desktop-bridge.ts';
import { queryClient } from '../data/query-client.ts';
import { isLoggedIn } from '../data/session/session.ts';
import { LazyBoundary } from './lazy-boundary.tsx';
import { lazyComponent } from './lazy-component.ts';
import { askForTypedWork } from './leaving.ts';
import { loadPatiently } from './load-patiently.ts';
import { appLocation } from './routing/app-location.ts';
import { AuthenticatedShell } from './start-up/authenticated-shell.tsx';
import { offeredLogin } from './start-up/session-handoff.ts';
import { SyncProgressToast } from './start-up/sync-progress-toast.tsx';
import { useSessionChanges } from './start-up/use-session-changes.ts';
import { useStore } from './store.ts';
import { guideBackGesture } from './ui/back-gesture.ts';
import { rememberPresses } from './ui/dialogs/pressed-control.ts';
import { makeRoomForKeyboard } from './ui/keyboard-room.ts';
import { guardRepeatedClicks } from './ui/repeated-clicks.ts';
import { Toaster } from './ui/toaster.tsx';

const ReconnectionModal = lazyComponent(
  () => loadPatiently(() => import('./start-up/reconnection-modal.tsx')),
  'ReconnectionModal',
);
const HandoffQuestion = lazyComponent(
  () => loadPatiently(() => import('./start-up/handoff-question.tsx')),
  'HandoffQuestion',
);

/** All controls on one page, for who develops screens. A production build leaves it out. */
const ControlsPage =
  import.meta.env.DEV && lazyComponent(() => import('./ui/gallery/controls-page.tsx'), 'ControlsPage');

export function AppRoot() {
  useSessionChanges();
  useEffect(guardRepeatedClicks, []);
  useEffect(rememberPresses, []);
  useEffect(guideBackGesture, []);
  useEffect(makeRoomForKeyboard, []);
  const isLoginOffered = useStore(offeredLogin) !== null;
  return (
    <LucideProvider strokeWidth={1.75}>
      <QueryClientProvider client={queryClient}>
        <LazyBoundary>{getDesktopBridge() && isLoggedIn() && <ReconnectionModal />}</LazyBoundary>
        <LazyBoundary>{isLoginOffered && <HandoffQuestion />}</LazyBoundary>
        <SyncProgressToast />
        <Toaster />
        <Router {...appLocation} aroundNav={askForTypedWork}>
          <Switch>
            {ControlsPage && <Route path="/controles" component={ControlsPage} />}
            <Route component={AuthenticatedShell} />
          </Switch>
        </Router>
      </QueryClientProvider>
    </LucideProvider>
  );
}
