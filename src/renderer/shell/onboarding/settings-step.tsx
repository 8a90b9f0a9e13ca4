/*
 * Asks about fiscal documents and devices, then creates the company and makes the login work in
 * it. Continuing runs these in order: create, enter, go to the next step. Creation and entry can
 * fail separately, and each has its own message. Once the company exists, the questions are closed
 * and the way back is gone, but the button still works so that entering can be tried again.
 */
import type { ReactNode } from 'react';
import { refusalMessage } from '../../data/api-error.ts';
import { selecionarEmpresa } from '../../data/session/company-choice.ts';
import { notifyAuthChanged } from '../../data/session/session-store.ts';
import { useSave } from '../form/use-save.ts';
import { toast } from '../ui/toast.ts';
import { OnboardingChoiceCard } from './onboarding-choice-card.tsx';
import { OnboardingCreatingOverlay } from './onboarding-creating-overlay.tsx';
import { OnboardingLayout } from './onboarding-layout.tsx';
import { ONBOARDING_DEVICE_OPTIONS, ONBOARDING_FISCAL_OPTIONS } from './onboarding-options.ts';
import { ONBOARDING_STEPS } from './onboarding-steps.ts';
import type { StepProps } from './step-props.ts';
import type { useFirstCompany } from './use-first-company.ts';

interface SettingsStepProps extends StepProps {
  company: ReturnType<typeof useFirstCompany>;
}

/** Creates the company. There is no way back from that, only on. */
export function SettingsStep({ answers, onChange, company, onBack, onContinue }: SettingsStepProps) {
  const { isSaving: isCreating, run } = useSave();
  // Still seen on this step when the company was created but could not be entered.
  const isCreated = company.created !== null;

  function create() {
    void run({
      async write() {
        // On a second try this returns the company already created, so only the entering is
        // repeated. Answers changed after the creation would have no effect, which is why the
        // questions close.
        const { empresa } = await company.create(answers);
        // The next step saves payment methods in the new company, so it must not open before that
        // company has been entered.
        if (await enterCompany(empresa.id)) onContinue();
      },
      // Reports a failed creation. A failed choice of company does not arrive here, since
      // enterCompany catches it and shows its own message.
      failure: (error) =>
        toast.error('Erro ao criar empresa', refusalMessage(error, 'Não foi possível criar sua empresa.')),
    });
  }

  return (
    <OnboardingLayout
      step={ONBOARDING_STEPS[2]}
      canAdvance={answers.fiscal !== null && answers.devices !== null}
      isContinuePending={isCreating}
      onBack={isCreated ? undefined : onBack}
      onContinue={create}
    >
      <div className="space-y-6">
        <Question text="Emissão de nota fiscal?" closed={isCreated} className="sm:grid-cols-2">
          {ONBOARDING_FISCAL_OPTIONS.map(({ id, ...option }) => (
            <OnboardingChoiceCard
              key={id}
              name="fiscal"
              selected={id === answers.fiscal}
              onClick={() => onChange({ fiscal: id })}
              {...option}
            >
              <span className="mt-1 block text-xs text-ink-muted">Pode alterar depois nas configurações.</span>
            </OnboardingChoiceCard>
          ))}
        </Question>
        <Question text="Dispositivos de acesso" closed={isCreated} className="lg:grid-cols-3">
          {ONBOARDING_DEVICE_OPTIONS.map(({ id, valor, ...option }) => (
            <OnboardingChoiceCard
              key={id}
              name="dispositivos"
              selected={id === answers.devices}
              onClick={() => onChange({ devices: id })}
              {...option}
            />
          ))}
        </Question>
      </div>
      {isCreating && <OnboardingCreatingOverlay />}
    </OnboardingLayout>
  );
}

/** From here on the login works in the new company. */
async function enterCompany(companyId: string): Promise<boolean> {
  // Turns a refusal into false instead of throwing, so the caller stays on the step without a
  // second message.
  try {
    await selecionarEmpresa(companyId);
  } catch (error) {
    toast.error('Erro ao trocar empresa', refusalMessage(error, 'Tente novamente.'));
    return false;
  }
  // Comes after the choice has succeeded; a failed one returns earlier and announces nothing.
  notifyAuthChanged();
  return true;
}

interface QuestionProps {
  text: string;
  /** The answer has been used. */
  closed: boolean;
  className: string;
  children: ReactNode;
}

/**
 * The disabled fieldset reaches every radio inside it, so the cards need no property of their own
 * for being closed.
 */
function Question({ text, closed, className, children }: QuestionProps) {
  return (
    <fieldset disabled={closed}>
      <legend className="mb-3 text-base font-semibold">{text}</legend>
      <div className={`grid gap-3 ${className}`}>{children}</div>
    </fieldset>
  );
}
