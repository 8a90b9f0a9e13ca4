import { QueryClientProvider } from '@tanstack/react-query';
import { LucideProvider } from 'lucide-react';
import { useEffect } from 'react';
import { Route, Router, Switch, useLocation } from 'wouter';
import { queryClient } from '../data/query-client.ts';
import { LazyBoundary } from './lazy-boundary.tsx';
import { servedFolder } from './routing/opened-path.ts';
import { publicPage } from './routing/public-page.ts';
import { findPublicRoute, isGuestPage, publicPath } from './routing/public-routes.ts';
import { ScreenFailure } from './routing/screen-failure.tsx';
import { guardRepeatedClicks } from './ui/repeated-clicks.ts';
import { Toaster } from './ui/toaster.tsx';

/** The pages for the business's customers who only book or order: light enough for a phone on a slow line. */
export function GuestRoot() {
  useEffect(guardRepeatedClicks, []);
  useEffect(() => void keepClearOfKeyboard(), []);
  return (
    <LucideProvider strokeWidth={1.75}>
      <QueryClientProvider client={queryClient}>
        <Toaster phoneTop="0.75rem" />
        <Router base={servedFolder()}>
          <GuestPage />
        </Router>
      </QueryClientProvider>
    </LucideProvider>
  );
}

/** Browsers that know their keyboard's room resize the page by its viewport tag; an iPhone's doesn't. */
async function keepClearOfKeyboard(): Promise<void> {
  if ('virtualKeyboard' in navigator) return;
  (await import('./ui/keyboard-room.ts')).makeRoomForKeyboard();
}

function GuestPage() {
  const [path] = useLocation();
  const route = findPublicRoute(path);
  if (!route || !isGuestPage(route)) return <WholeSystem />;
  return (
    <ScreenFailure path={path}>
      <LazyBoundary>
        <Switch location={publicPath(path)}>
          <Route path={route.path} component={publicPage(route)} />
        </Switch>
      </LazyBoundary>
    </ScreenFailure>
  );
}

/** An address of the system itself was entered: the page starts anew, with all that belongs to it. */
function WholeSystem() {
  useEffect(() => window.location.reload(), []);
  return null;
}
