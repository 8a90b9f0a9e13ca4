import type { ReactNode } from 'react';
import type { ButtonVariant } from './ui/button-classes.ts';

export interface SuccessAction {
  label: string;
  onClick: () => void;
  icon?: ReactNode;
  /** The key that runs it, such as "N" or "Enter"; shown after the label. */
  hotkey?: string;
  variant?: ButtonVariant;
  disabled?: boolean;
}

/** What a key runs: the enabled action that carries it. Enter runs the primary one when no action carries it. */
export function actionOfKey(
  key: string,
  primary: SuccessAction | undefined,
  others: readonly (SuccessAction | undefined)[],
): SuccessAction | undefined {
  const enabled = [primary, ...others].filter((action) => action && !action.disabled);
  const carrier = enabled.find((action) => action?.hotkey?.toLowerCase() === key.toLowerCase());
  return carrier ?? (key === 'Enter' && !primary?.disabled ? primary : undefined);
}
