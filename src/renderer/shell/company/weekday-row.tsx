import type { ReactNode } from 'react';
import { Switch } from '../ui/fields/switch.tsx';

interface WeekdayRowProps {
  label: string;
  isOpen: boolean;
  onOpenChange: (isOpen: boolean) => void;
  /** What the switch says on and off. */
  states?: readonly [on: string, off: string];
  /** The day's times. */
  children: ReactNode;
}

/** One day in an editor of opening or working hours. */
export function WeekdayRow({
  label,
  isOpen,
  onOpenChange,
  states: [on, off] = ['Aberto', 'Fechado'],
  children,
}: WeekdayRowProps) {
  return (
    <div className="flex min-h-10 flex-wrap items-center gap-x-4 gap-y-1">
      <p className={isOpen ? 'w-32 font-medium' : 'w-32 text-ink-faint'}>{label}</p>
      <Switch aria-label={label} checked={isOpen} onCheckedChange={onOpenChange} className="w-28">
        {isOpen ? on : off}
      </Switch>
      {children}
    </div>
  );
}
