import { useQuery } from '@tanstack/react-query';
import { ChevronRight } from 'lucide-react';
import { type ReactNode, useEffect, useRef } from 'react';
import { FailedReadNotice } from '../../../shell/page/list-states.tsx';
import { Card } from '../../../shell/ui/card.tsx';
import { classes } from '../../../shell/ui/classes.ts';
import { ProgressBar } from '../../../shell/ui/progress-bar.tsx';
import { StepNumber } from '../../../shell/ui/step-number.tsx';
import { configuracaoFiscalQuery } from '../configuracao-fiscal.ts';
import { LOAD_FAILURE } from './fiscal-setup.ts';

interface WizardHeaderProps {
  title: string;
  percent: number;
  /** Follows the figure: "concluído". */
  percentWord: string;
  steps: readonly string[];
  /** The position of the open step, from 0. */
  current: number;
  children?: ReactNode;
}

/** How far the configuration has got, and which step is open. The steps' own buttons lead from one to the next. */
export function WizardHeader({ title, percent, percentWord, steps, current, children }: WizardHeaderProps) {
  const card = useFocusOnStepChange(current);
  const lastRead = useQuery({ ...configuracaoFiscalQuery(), refetchOnMount: false });
  return (
    <>
      <Card ref={card} tabIndex={-1} aria-label={title} className="flex scroll-mt-4 flex-col gap-3 outline-none">
        <div className="flex items-baseline justify-between gap-4">
          <h2 className="text-base font-semibold">{title}</h2>
          <p className="shrink-0 font-medium text-ink-muted">{`${percent}% ${percentWord}`}</p>
        </div>
        <ProgressBar label={title} percent={percent} />
        <ol className="flex flex-wrap items-center gap-2">
          {steps.map((label, index) => (
            <StepMark key={label} label={label} index={index} current={current} />
          ))}
        </ol>
        {children}
      </Card>
      <FailedReadNotice query={lastRead}>{LOAD_FAILURE}</FailedReadNotice>
    </>
  );
}

/** The button that was pressed goes with its step, at the foot of a long page. */
function useFocusOnStepChange(step: number) {
  const target = useRef<HTMLElement>(null);
  const shownStep = useRef(step);
  useEffect(() => {
    if (shownStep.current === step) return;
    shownStep.current = step;
    target.current?.focus({ preventScroll: true });
    target.current?.scrollIntoView();
  }, [step]);
  return target;
}

function StepMark({ label, index, current }: { label: string; index: number; current: number }) {
  const isCurrent = index === current;
  return (
    <li aria-current={isCurrent ? 'step' : undefined} className="flex items-center gap-2">
      {index > 0 && <ChevronRight className="size-4 text-ink-faint" />}
      <StepNumber step={index + 1} current={current + 1} />
      <span className={classes('max-md:sr-only', isCurrent ? 'font-semibold' : 'text-ink-muted')}>{label}</span>
    </li>
  );
}
