import { Check, LoaderCircle } from 'lucide-react';
import { useLayoutEffect, useState } from 'react';
import { classes } from '../../shell/ui/classes.ts';
import { softTone } from '../../shell/ui/tone.ts';
import type { Emission } from './emission.ts';

/** The server tells nothing before its answer, so the steps go by the clock; the last one waits for the answer. */
interface EmissionStep {
  label: string;
  /** Milliseconds since the request. */
  doneAt?: number;
}

export const GOODS_EMISSION_STEPS: readonly EmissionStep[] = [
  { label: 'Preparando dados da nota', doneAt: 300 },
  { label: 'Gerando e assinando XML', doneAt: 1100 },
  { label: 'Comunicando com a SEFAZ', doneAt: 2300 },
  { label: 'Autorizando nota fiscal' },
];

/** Of an NFS-e in a dialog of its own. The DPS is the declaration from which the tax authority makes the note. */
export const DPS_EMISSION_STEPS: readonly EmissionStep[] = [
  { label: 'Assinando XML da DPS', doneAt: 300 },
  { label: 'Comunicando com o Sistema Nacional NFS-e', doneAt: 1300 },
  { label: 'Autorizando NFS-e' },
];

/** Of an NFS-e under the steps of an NFC-e. */
export const NFSE_EMISSION_STEPS: readonly EmissionStep[] = [
  { label: 'Assinando XML da NFS-e', doneAt: 300 },
  { label: 'Comunicando com o Sistema Nacional', doneAt: 1300 },
  { label: 'Autorizando NFS-e' },
];

interface EmissionStepsProps {
  steps: readonly EmissionStep[];
  status: Emission<unknown>['status'];
}

export function EmissionSteps({ steps, status }: EmissionStepsProps) {
  const [passed, setPassed] = useState(0);
  const isRunning = status === 'emitindo';
  const done = status === 'sucesso' ? steps.length : passed;

  useLayoutEffect(() => {
    if (!isRunning) return;
    setPassed(0);
    const timers = steps.map(({ doneAt }, index) => doneAt && setTimeout(() => setPassed(index + 1), doneAt));
    return () => timers.forEach(clearTimeout);
  }, [isRunning, steps]);

  return (
    <ol className="rounded-card bg-canvas px-4 py-1.5">
      {steps.map(({ label }, index) => {
        const isDone = index < done;
        const isCurrent = isRunning && index === done;
        return (
          <li
            key={label}
            aria-current={isCurrent ? 'step' : undefined}
            className="flex h-9 items-center gap-3 laptop:h-7"
          >
            <span
              className={classes(
                'flex size-6 shrink-0 items-center justify-center rounded-full text-xs font-medium [&>svg]:size-4',
                softTone[isDone ? 'success' : isCurrent ? 'accent' : 'neutral'],
              )}
            >
              {isDone && <Check role="img" aria-label="Concluído" />}
              {isCurrent && <LoaderCircle className="animate-spin" />}
              {!isDone && !isCurrent && index + 1}
            </span>
            <span className={classes('min-w-0 flex-1', isDone || isCurrent ? 'font-medium' : 'text-ink-muted')}>
              {label}
            </span>
            {isCurrent && <span className="h-1 w-12 shrink-0 animate-pulse rounded-full bg-accent" />}
          </li>
        );
      })}
    </ol>
  );
}
