/*
 * Shows the register's state, the shift's period and a field that picks the day to look at. The
 * parent owns the chosen day, while the field keeps its own text, because the two differ when a
 * future date is typed. An empty day stands for the current shift, and hides the way back to it.
 */
import { useState } from 'react';
import { formatDateBR } from '../../data/dates.ts';
import { todaySaoPaulo } from '../../data/days.ts';
import { Badge } from '../../shell/ui/badge.tsx';
import { Button } from '../../shell/ui/button.tsx';
import { DateField } from '../../shell/ui/fields/date-field.tsx';
import type { PeriodoCaixa } from '../caixa-record.ts';
import { periodText } from './shift-summary.ts';

interface ShiftStatusLineProps {
  isOpen: boolean;
  /**
   * Undefined gives an empty text, and the `empty:hidden` style then removes its gap from the row.
   */
  periodo: PeriodoCaixa | undefined;
  /** Empty: the current shift. */
  day: string;
  onDayChange: (day: string) => void;
}

/** Whether the register is open, and which day is looked at. */
export function ShiftStatusLine({ isOpen, periodo, day, onDayChange }: ShiftStatusLineProps) {
  // The calendar offers no day to come, but the keyboard passes through them.
  const [typed, setTyped] = useState(day);
  const today = todaySaoPaulo();

  // Field and parent must change together, as `typed` takes `day` only on mounting. Dates written
  // yyyy-mm-dd compare correctly as text: if today is 2025-03-05, typing 2025-03-09 keeps that
  // text, marked invalid, and reports ''; 2025-03-04 is reported as it is.
  function type(next: string) {
    setTyped(next);
    onDayChange(next > today ? '' : next);
  }

  return (
    <div className="flex flex-wrap items-center justify-center gap-x-4 gap-y-2 md:justify-start lg:flex-nowrap">
      <Badge tone={isOpen ? 'success' : 'danger'} className="h-8 rounded-full px-3 text-sm">
        {isOpen ? 'Caixa Aberto' : 'Caixa Fechado'}
      </Badge>
      <span className="text-ink-muted tabular-nums empty:hidden lg:truncate">{periodText(periodo)}</span>
      <div className="flex flex-wrap items-center justify-center gap-x-3 gap-y-2 md:ml-auto md:flex-row-reverse lg:shrink-0">
        <div className="flex items-center gap-2">
          <label htmlFor="shift-day" className="font-medium">
            Filtrar por dia:
          </label>
          <div className="w-44">
            <DateField id="shift-day" max={today} value={typed} onValueChange={type} aria-invalid={typed > today} />
          </div>
        </div>
        {day && (
          <>
            <Button variant="quiet" className="px-2 text-accent-ink" onClick={() => type('')}>
              Voltar para o caixa atual
            </Button>
            <Badge tone="warning">Visualizando apenas {formatDateBR(day)}</Badge>
          </>
        )}
      </div>
    </div>
  );
}
