import type { OnboardingAnswers } from './onboarding-answers.ts';

export interface StepProps {
  answers: OnboardingAnswers;
  onChange: (changes: Partial<OnboardingAnswers>) => void;
  /** To the step before; absent where there is no way back. */
  onBack?: () => void;
  /** To the next step. */
  onContinue: () => void;
}
