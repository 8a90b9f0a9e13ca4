/*
 * Draws one answer of a question as a card around a real radio button. The radio is hidden from
 * sight but still takes focus and arrow keys, and the look of the card follows its state through
 * CSS alone.
 */
import { Check, type LucideIcon } from 'lucide-react';
import type { ReactNode } from 'react';

interface OnboardingChoiceCardProps {
  /** The question: of its cards one can be selected. */
  name: string;
  selected: boolean;
  /**
   * Runs on the radio's change event, so by keyboard too, but not when the selected card is
   * clicked again.
   */
  onClick: () => void;
  icon: LucideIcon;
  title: string;
  description: string;
  children?: ReactNode;
}

export function OnboardingChoiceCard({
  name,
  selected,
  onClick,
  icon: Icon,
  title,
  description,
  children,
}: OnboardingChoiceCardProps) {
  // The input must stay before the spans it styles: the peer classes reach later siblings only. A
  // disabled fieldset around the card disables the radio as well.
  return (
    <label className="relative flex cursor-pointer items-start gap-3 rounded-card bg-surface p-4 pr-12 shadow-card outline-offset-2 outline-accent hover:bg-canvas has-checked:bg-accent-soft has-checked:ring-2 has-checked:ring-accent has-focus-visible:outline-2 has-disabled:cursor-default">
      <input type="radio" name={name} checked={selected} onChange={onClick} className="peer sr-only" />
      <span className="flex size-10 shrink-0 items-center justify-center rounded-control bg-sunken text-ink-muted peer-checked:bg-accent/12 peer-checked:text-accent">
        <Icon className="size-5" />
      </span>
      <span className="min-w-0">
        <strong className="block text-base font-semibold">{title}</strong>
        <span className="block text-ink-muted">{description}</span>
        {children}
      </span>
      <span className="absolute top-4 right-4 flex size-5 items-center justify-center rounded-full border border-edge *:invisible peer-checked:border-accent peer-checked:bg-accent peer-checked:text-white peer-checked:*:visible">
        <Check className="size-3.5" strokeWidth={3} />
      </span>
    </label>
  );
}
