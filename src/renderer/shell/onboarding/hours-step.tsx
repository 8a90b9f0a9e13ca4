/*
 * Edits the opening hours of the week, one row for each day, and saves them before the onboarding
 * goes on. The hours live in the parent; this component keeps the days marked as wrong. `finish`
 * settles the closing times, checks the days and then either marks the wrong ones or writes to the
 * server.
 */
import { useRef, useState } from 'react';
import { flushSync } from 'react-dom';
import { refusalMessage } from '../../data/api-error.ts';
import { salvarHorariosFuncionamento } from '../../data/company/horarios-funcionamento.ts';
import type { HorarioFuncionamento } from '../../data/company/horarios-funcionamento-record.ts';
import { settledClosingTime } from '../../settings/hours/business-hours-rules.ts';
import { focusFirstError } from '../form/first-error.ts';
import { useSave } from '../form/use-save.ts';
import { toast } from '../ui/toast.ts';
import { BusinessDayRow } from './business-day-row.tsx';
import { OnboardingLayout } from './onboarding-layout.tsx';
import { ONBOARDING_STEPS } from './onboarding-steps.ts';
import { isValidBusinessDay } from './opening-hours.ts';
import type { StepProps } from './step-props.ts';

export function HoursStep({ answers: { hours }, onChange, onBack, onContinue }: StepProps) {
  // Holds the `dia_semana` of each day that failed the last check.
  const [wrongDays, setWrongDays] = useState<string[]>([]);
  const { isSaving, run } = useSave();
  const rows = useRef<HTMLDivElement>(null);

  function change(changed: HorarioFuncionamento) {
    // Days are matched by `dia_semana`, which therefore has to be unique in the list; their order
    // is kept.
    onChange({ hours: hours.map((day) => (day.dia_semana === changed.dia_semana ? changed : day)) });
    // An edited day loses its mark at once and is not checked again until the next attempt.
    setWrongDays(wrongDays.filter((day) => day !== changed.dia_semana));
  }

  function finish() {
    // The settled copy is what gets checked and saved, while the answers in the parent keep the
    // times as typed. A null closing time goes in as empty text.
    const settled = hours.map((day) => ({ ...day, fechamento: settledClosingTime(day.fechamento ?? '') }));
    const wrong = settled.filter((day) => !isValidBusinessDay(day)).map(({ dia_semana }) => dia_semana);
    // Runs with an empty list too, which removes old marks. It must be flushed so that the marks
    // are in the page when the first error is looked for.
    flushSync(() => setWrongDays(wrong));
    if (wrong.length > 0) {
      focusFirstError(rows.current);
      toast.error('Revise os dados', 'Ajuste os horários antes de concluir.');
      return;
    }

    // The step is left from `onSaved`, so a refused save keeps the user here with the hours intact
    // and a message.
    void run({
      write: () => salvarHorariosFuncionamento(settled),
      failure: (error) => toast.error('Erro ao salvar horários', refusalMessage(error, 'Tente novamente.')),
      onSaved: () => onContinue(),
    });
  }

  return (
    <OnboardingLayout step={ONBOARDING_STEPS[4]} isContinuePending={isSaving} onBack={onBack} onContinue={finish}>
      <div ref={rows} className="divide-y divide-line rounded-card bg-surface px-4 shadow-card">
        {hours.map((day) => (
          <BusinessDayRow
            key={day.dia_semana}
            day={day}
            isWrong={wrongDays.includes(day.dia_semana)}
            onChange={change}
          />
        ))}
      </div>
    </OnboardingLayout>
  );
}
