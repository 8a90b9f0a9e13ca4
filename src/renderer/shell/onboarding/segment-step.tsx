/*
 * Asks for the line of business, with one card for each segment the server offers. A click stores
 * only the segment's key among the answers, and the selected card is found again by comparing
 * keys.
 */
import { OnboardingChoiceCard } from './onboarding-choice-card.tsx';
import { OnboardingLayout } from './onboarding-layout.tsx';
import type { SegmentoOnboarding } from './onboarding-record.ts';
import { ONBOARDING_STEPS } from './onboarding-steps.ts';
import { segmentIcon } from './segment-icon.ts';
import type { StepProps } from './step-props.ts';

export function SegmentStep({
  segmentos,
  answers,
  onChange,
  ...navigation
}: StepProps & { segmentos: SegmentoOnboarding[] }) {
  // The rest props carry onContinue, and onBack if given; the page gives none for this first step,
  // so its back button is disabled.
  return (
    <OnboardingLayout step={ONBOARDING_STEPS[0]} canAdvance={answers.segmento !== null} {...navigation}>
      <div className="grid gap-3 sm:grid-cols-2 lg:grid-cols-3">
        {segmentos.map(({ chave, nome, descricao }) => (
          <OnboardingChoiceCard
            key={chave}
            name="segmento"
            selected={chave === answers.segmento}
            onClick={() => onChange({ segmento: chave })}
            icon={segmentIcon(chave)}
            title={nome}
            description={descricao}
          />
        ))}
      </div>
    </OnboardingLayout>
  );
}
