/*
 * Lays out a verification step around the content and the leading button that its caller supplies,
 * and provides the boxed message with a heading that steps use for their status. It keeps no
 * state; moving between steps is left to the callbacks.
 */
import { ArrowLeft } from 'lucide-react';
import type { ComponentProps, ReactNode } from 'react';
import { Button } from '../../shell/ui/button.tsx';
import { Notice } from '../../shell/ui/notice.tsx';

export interface StepPlace {
  /** From 1. */
  number: number;
  /**
   * Includes the analysis, so two documents make 3.
   */
  count: number;
  /**
   * Not reachable from step 1, where the button is disabled; callers need not guard against a
   * position below the first.
   */
  onBack: () => void;
}

interface StepFrameProps {
  place: StepPlace;
  title: string;
  description: string;
  /** The button that leads on. */
  action: ReactNode;
  children: ReactNode;
}

/** What every step of the verification has: its number and heading above, its two buttons below. */
export function StepFrame({ place: { number, count, onBack }, title, description, action, children }: StepFrameProps) {
  return (
    <>
      <div>
        <p className="text-xs text-ink-muted">
          Passo {number} de {count}
        </p>
        <h3 className="text-base font-semibold">{title}</h3>
        {description && <p className="text-ink-muted">{description}</p>}
      </div>
      {children}
      <div className="flex justify-between gap-2">
        <Button icon={<ArrowLeft />} disabled={number === 1} onClick={onBack}>
          Voltar
        </Button>
        {action}
      </div>
    </>
  );
}

export function StatusBox({ heading, children, ...notice }: ComponentProps<typeof Notice> & { heading: string }) {
  return (
    <Notice {...notice}>
      <p>{heading}</p>
      <p className="font-normal">{children}</p>
    </Notice>
  );
}
