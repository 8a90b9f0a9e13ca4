/*
 * Leads through the onboarding by a single step number: 0 is the welcome screen, 1 to 5 are the
 * steps, and anything beyond opens the system. The answers and the created company are held here,
 * above the steps, so they survive moving between them. Each step gets the answers, a way to
 * change them and the way on.
 */
import { useQuery } from '@tanstack/react-query';
import { LogOut } from 'lucide-react';
import { useState } from 'react';
import { logout } from '../../data/session/logout.ts';
import { WaitingPage } from '../start-up/waiting-page.tsx';
import { useTypedWork } from '../typed-work.ts';
import { Button } from '../ui/button.tsx';
import { ErrorState } from '../ui/error-state.tsx';
import { toast } from '../ui/toast.ts';
import { CompanyStep } from './company-step.tsx';
import { HoursStep } from './hours-step.tsx';
import { onboardingConfigQuery } from './onboarding.ts';
import { noAnswers } from './onboarding-answers.ts';
import { ONBOARDING_STEPS } from './onboarding-steps.ts';
import { OnboardingWelcomeScreen } from './onboarding-welcome-screen.tsx';
import { OpeningSystem } from './opening-system.tsx';
import { PaymentsStep } from './payments-step.tsx';
import { SegmentStep } from './segment-step.tsx';
import { SettingsStep } from './settings-step.tsx';
import { useFirstCompany } from './use-first-company.ts';

interface OnboardingPageProps {
  /** The owner has a company, which the list of companies now holds. */
  onFinished?: () => void;
}

/** Leads an owner without a company into the system. Nothing is kept when the page is left, except what the server has. */
export function OnboardingPage({ onFinished }: OnboardingPageProps) {
  const [step, setStep] = useState(0);
  // The function itself is passed, so React calls it for the first render only.
  const [answers, setAnswers] = useState(noAnswers);
  // True from the first chosen segment until step 6, where the closing screen is shown.
  useTypedWork(answers.segmento !== null && step <= ONBOARDING_STEPS.length);
  // Must live here and not in the settings step: the closing screen still needs the created
  // company after that step is gone.
  const company = useFirstCompany();
  const { data: config, isError, isFetching, refetch } = useQuery(onboardingConfigQuery());

  const shared = {
    answers,
    // Merges into the latest state, so two changes in a row both survive. The merge is shallow: a
    // changed company or week must be passed whole.
    onChange: (changes: Partial<typeof answers>) => setAnswers((current) => ({ ...current, ...changes })),
    onContinue() {
      toast.dismiss();
      // Counts from the step of this render, so calling it twice from the same render still moves
      // on by one.
      setStep(step + 1);
    },
  };
  const onBack = () => setStep(step - 1);

  if (step === 0) return <OnboardingWelcomeScreen onStart={shared.onContinue} onLogout={logout} />;
  // Asked before isError, so a configuration already loaded stays in use if a later fetch fails.
  // The query starts during the welcome screen, which does not wait for it.
  if (!config) {
    if (!isError) return <WaitingPage>Carregando configurações...</WaitingPage>;
    return <NoConfiguration onRetry={refetch} retrying={isFetching} />;
  }
  switch (step) {
    case 1:
      return <SegmentStep {...shared} segmentos={config.segmentos} />;
    case 2:
      return <CompanyStep {...shared} onBack={onBack} />;
    case 3:
      return <SettingsStep {...shared} onBack={onBack} company={company} />;
    case 4:
      // No onBack here: the company exists by now, and its questions must not be opened again.
      return <PaymentsStep onContinue={shared.onContinue} />;
    case 5:
      return <HoursStep {...shared} onBack={onBack} />;
    default:
      return <OpeningSystem created={company.created} onFinished={onFinished} />;
  }
}

function NoConfiguration({ onRetry, retrying }: { onRetry: () => void; retrying: boolean }) {
  return (
    <main className="flex min-h-dvh flex-col items-center justify-center">
      <ErrorState title="Não foi possível carregar as configurações" onRetry={onRetry} retrying={retrying} />
      <Button variant="quiet" icon={<LogOut />} onClick={() => logout()}>
        Sair
      </Button>
    </main>
  );
}
