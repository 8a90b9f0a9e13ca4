/*
 * Puts the same frame around a step's content: progress, title, a scrolling middle and a footer
 * with the back and continue buttons. All of it sits in one form, so the button and Enter both
 * arrive at submit, which calls onContinue. The step decides through its props whether it can be
 * left and whether work is running; the frame keeps no state of its own and only moves the focus.
 * Both progress displays are rendered, and CSS shows one of them according to the width of the
 * window.
 */
import { ArrowLeft, LogOut } from 'lucide-react';
import { type FormEvent, type ReactNode, useEffect, useRef } from 'react';
import { logout } from '../../data/session/logout.ts';
import { leaveEverything } from '../leaving.ts';
import { useWayBack } from '../ui/back-gesture.ts';
import { Button } from '../ui/button.tsx';
import { CashRegister } from '../ui/cash-register.tsx';
import { classes } from '../ui/classes.ts';
import { IconButton } from '../ui/icon-button.tsx';
import { StepNumber } from '../ui/step-number.tsx';
import { isTouchScreen } from '../ui/touch-screen.ts';
import { ONBOARDING_STEPS, type OnboardingStep } from './onboarding-steps.ts';
import { Wordmark } from './wordmark.tsx';

interface OnboardingLayoutProps {
  step: OnboardingStep;
  /** The step can be left for the next one. */
  canAdvance?: boolean;
  /** What the step's button began is still running. */
  isContinuePending?: boolean;
  /**
   * Called on each submit. The step may start asynchronous work here and report it through
   * isContinuePending.
   */
  onContinue: () => void;
  /** Absent: there is no way back. */
  onBack?: (() => void) | undefined;
  children: ReactNode;
}

/** The frame of a step. Enter does what its button does. */
export function OnboardingLayout({
  step,
  canAdvance = true,
  isContinuePending = false,
  onContinue,
  onBack,
  children,
}: OnboardingLayoutProps) {
  const form = useRef<HTMLFormElement>(null);
  // Focused by the cleanup of the effect below, which runs when isContinuePending turns false. It
  // also runs when the frame is removed while waiting; the ref is empty by then, so nothing is
  // focused.
  const button = useRef<HTMLButtonElement>(null);
  // The back gesture follows the same condition as the Voltar button: it gets no handler without
  // onBack or while the step's work is running, so a step cannot be left in the middle of it.
  useWayBack(onBack && !isContinuePending ? onBack : null);
  // Runs once per mount. The page renders a different component for each step, so moving on mounts
  // a new frame and the focus is set again.
  useEffect(() => focusStep(form.current), []);
  // The waiting button loses the focus; after a failure Enter must try again.
  useEffect(() => (isContinuePending ? () => button.current?.focus() : undefined), [isContinuePending]);

  // Does not look at canAdvance itself. That is left to the disabled submit button, which in HTML
  // also keeps Enter in a field from submitting the form.
  function submit(event: FormEvent) {
    // Without this the browser would submit the form itself and load the page anew, losing the
    // answers held in memory.
    event.preventDefault();
    onContinue();
  }

  return (
    <div className="flex h-dvh max-md:flex-col">
      <SideRail current={step} />
      <TopBar current={step} />
      <main className="flex min-h-0 min-w-0 flex-1">
        <form ref={form} noValidate onSubmit={submit} className="flex min-h-0 min-w-0 flex-1 flex-col">
          <div className="min-h-0 flex-1 overflow-y-auto px-4 py-5 md:px-8 md:py-6">
            <div className="mx-auto max-w-5xl">
              <header className="mb-5">
                <p className="font-medium text-accent">
                  Passo {step.id} de {ONBOARDING_STEPS.length}
                </p>
                <h1 tabIndex={-1} className="text-2xl font-semibold outline-none">
                  {step.title}
                </h1>
                <p className="text-base text-ink-muted">{step.description}</p>
              </header>
              {children}
            </div>
          </div>
          <footer className="shrink-0 border-t border-line bg-surface px-4 py-3 md:px-8">
            <div className="mx-auto flex max-w-5xl justify-between gap-3">
              <Button size="lg" icon={<ArrowLeft />} disabled={!onBack || isContinuePending} onClick={onBack}>
                Voltar
              </Button>
              <Button
                ref={button}
                type="submit"
                variant="primary"
                size="lg"
                className="min-w-44 max-md:flex-1"
                disabled={!canAdvance}
                busy={isContinuePending}
              >
                {step.action}
              </Button>
            </div>
          </footer>
        </form>
      </main>
    </div>
  );
}

/** To the chosen card or the first field; on touch screens to the title, or the keyboard covers the step. */
function focusStep(form: HTMLElement | null) {
  // Coming back to a question with a chosen card finds that card; a fresh one finds the first
  // input that is enabled.
  const field = form?.querySelector<HTMLElement>(':checked') ?? form?.querySelector<HTMLElement>('input:enabled');
  // The title takes the focus when there is no such input, as while a list is still loading. It
  // can do so because of its tabIndex of -1, which leaves it out of the Tab order.
  (isTouchScreen() || !field ? form?.querySelector('h1') : field)?.focus();
}

/**
 * Progress for wide windows. The entries are plain text, not links, so steps cannot be jumped to.
 * At step 3, entry 3 is highlighted, 4 and 5 are faint, and 1 and 2 keep the normal text colour.
 */
function SideRail({ current }: { current: OnboardingStep }) {
  return (
    <aside className="flex w-64 shrink-0 flex-col border-r border-line bg-surface max-md:hidden">
      <header className="flex h-strip shrink-0 items-center gap-3 border-b border-line px-4">
        <span className="flex size-10 items-center justify-center rounded-control bg-accent text-white">
          <CashRegister className="size-6" />
        </span>
        <div>
          <p className="text-base leading-5 font-semibold">Tolvarin</p>
          <p className="text-xs text-ink-muted">Sistema PDV</p>
        </div>
      </header>
      <ol className="flex-1 space-y-1 overflow-y-auto p-2">
        {ONBOARDING_STEPS.map(({ id, label }) => (
          <li
            key={id}
            aria-current={id === current.id ? 'step' : undefined}
            className={classes(
              'flex h-12 items-center gap-3 rounded-control px-3',
              id > current.id && 'text-ink-faint',
              id === current.id && 'bg-accent-soft font-semibold text-accent-ink',
            )}
          >
            <StepNumber step={id} current={current.id} />
            {label}
          </li>
        ))}
      </ol>
      <footer className="border-t border-line p-2">
        <Button
          variant="quiet"
          icon={<LogOut />}
          className="w-full justify-start px-3"
          onClick={() => leaveEverything(logout)}
        >
          Sair
        </Button>
      </footer>
    </aside>
  );
}

/**
 * The narrow counterpart of SideRail, with a bar for each step instead of its label. At step 3 the
 * first two bars are marked as done, the third as current, and the text reads 3/5.
 */
function TopBar({ current }: { current: OnboardingStep }) {
  return (
    <header className="flex h-14 shrink-0 items-center gap-3 border-b border-line bg-surface pr-1 pl-4 md:hidden">
      <Wordmark className="text-lg" />
      <div className="flex flex-1 gap-1">
        {ONBOARDING_STEPS.map(({ id }) => (
          <span
            key={id}
            className={classes(
              'h-1.5 flex-1 rounded-full bg-line',
              id === current.id && 'bg-accent',
              id < current.id && 'bg-success',
            )}
          />
        ))}
      </div>
      <span className="money text-ink-muted">
        {current.id}/{ONBOARDING_STEPS.length}
      </span>
      <IconButton label="Sair" onClick={() => leaveEverything(logout)}>
        <LogOut />
      </IconButton>
    </header>
  );
}
