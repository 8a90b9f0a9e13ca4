/*
 * Picks the icon of a print button from the state of its action: a spinner while it runs, a tick
 * after success, and the printer otherwise, also when no state is given.
 */
import { Check, LoaderCircle, Printer } from 'lucide-react';
import type { ActionFeedbackState } from './action-feedback.ts';
import { classes } from './ui/classes.ts';

interface ActionFeedbackIconProps {
  state?: ActionFeedbackState;
  className?: string;
}

/** For print buttons that are driven by `useActionFeedback`. */
export function ActionFeedbackIcon({ state, className }: ActionFeedbackIconProps) {
  if (state === 'loading') return <LoaderCircle className={classes('animate-spin', className)} />;
  if (state === 'success') return <Check className={className} />;
  return <Printer className={className} />;
}
