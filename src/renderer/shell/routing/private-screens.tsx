import { useEffect, useState } from 'react';
import { useLocation } from 'wouter';
import { useBackendStatus } from '../../data/backend-status.ts';
import { isOfflineMode } from '../../data/offline-mode.ts';
import { goToAppEntry } from '../../data/session/app-entry.ts';
import { getSessionIdentity } from '../../data/session/session.ts';
import { useSyncProgress } from '../../data/sync/use-sync-progress.ts';
import { lazyComponent } from '../lazy-component.ts';
import { NoConnectionScreen } from '../start-up/no-connection-screen.tsx';
import { type StartUp, startUpScreen } from '../start-up/start-up-screen.ts';
import { StartupLoadingScreen } from '../start-up/startup-loading-screen.tsx';
import { useOfflineSessionCheck } from '../start-up/use-offline-session-check.ts';
import { useOwnCompanies } from '../start-up/use-own-companies.ts';
import { TypedWorkQuestion } from '../typed-work-question.tsx';
import { MainScreens } from './main-screens.tsx';
import { comparablePath } from './route-path.ts';

const OnboardingPage = lazyComponent(() => import('../onboarding/onboarding-page.tsx'), 'OnboardingPage');

/** All that a logged-in user sees, from the first checks on. A logout takes it away, so the next login begins anew. */
export function PrivateScreens() {
  const { isProprietario } = getSessionIdentity();
  useOwnersOnboarding(isProprietario);
  useBackendStatus();
  const [reached, setReached] = useState<StartUp['reached']>(null);
  const isCheckingOfflineSession = useOfflineSessionCheck(reached === 'onboarding');
  const ownCompanies = useOwnCompanies(isProprietario && !isOfflineMode());

  const screen = startUpScreen({ reached, isCheckingOfflineSession, ...ownCompanies });
  if ((screen === 'main' || screen === 'onboarding') && screen !== reached) setReached(screen);

  switch (screen) {
    case 'checking-session':
      return <StartupLoadingScreen message="Validando sessao offline" progress={20} />;
    case 'onboarding':
      return (
        <>
          <OnboardingPage onFinished={() => setReached('main')} />
          <TypedWorkQuestion />
        </>
      );
    case 'empty':
      return null;
    case 'loading':
      return <LoadingAccount />;
    case 'no-connection':
      return <NoConnectionScreen />;
    case 'main':
      return <MainScreens />;
  }
}

function LoadingAccount() {
  const { isRunning, message, progress } = useSyncProgress();
  return (
    <StartupLoadingScreen message={isRunning ? message : 'Carregando dados iniciais da conta'} progress={progress} />
  );
}

/** Staff have no company to create. */
function useOwnersOnboarding(isOwner: boolean): void {
  const [path] = useLocation();
  const isAstray = !isOwner && comparablePath(path).startsWith('/onboarding');
  useEffect(() => {
    if (isAstray) goToAppEntry();
  }, [isAstray]);
}
