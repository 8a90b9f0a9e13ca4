import { Plus, X } from 'lucide-react';
import { WeekdayRow } from '../../shell/company/weekday-row.tsx';
import { Button } from '../../shell/ui/button.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { IconButton } from '../../shell/ui/icon-button.tsx';
import { type IfoodDayHours, type IfoodPeriod, onTheClock, USUAL_PERIOD } from './week-hours.ts';

interface StoreDayRowProps {
  label: string;
  day: IfoodDayHours;
  onChange: (day: IfoodDayHours) => void;
}

export function StoreDayRow({ label, day: { ativo, periodos }, onChange }: StoreDayRowProps) {
  const setPeriods = (changed: IfoodPeriod[]) => onChange({ ativo, periodos: changed });
  return (
    <fieldset aria-label={label} className="min-w-0 py-2">
      <WeekdayRow label={label} isOpen={ativo} onOpenChange={(isOpen) => onChange({ ativo: isOpen, periodos })}>
        {ativo && (
          <div className="flex flex-wrap gap-x-2 max-sm:w-full sm:flex-1">
            <ul className="flex flex-col gap-2 max-sm:w-full sm:w-88">
              {periodos.map((period, position) => (
                <PeriodRow
                  key={position}
                  period={onTheClock(period)}
                  onChange={(changed) => setPeriods(periodos.with(position, changed))}
                  onRemove={periodos.length > 1 ? () => setPeriods(periodos.toSpliced(position, 1)) : undefined}
                />
              ))}
            </ul>
            <Button
              variant="quiet"
              icon={<Plus />}
              className="self-start px-2"
              onClick={() => setPeriods([...periodos, USUAL_PERIOD])}
            >
              Período
            </Button>
          </div>
        )}
      </WeekdayRow>
    </fieldset>
  );
}

interface PeriodRowProps {
  period: IfoodPeriod;
  onChange: (period: IfoodPeriod) => void;
  onRemove?: () => void;
}

function PeriodRow({ period, onChange, onRemove }: PeriodRowProps) {
  return (
    <li className="grid grid-cols-[1fr_auto_1fr_auto] items-center gap-2 sm:grid-cols-[1fr_auto_1fr_2.5rem]">
      <TextField
        type="time"
        aria-label="Início"
        value={period.start}
        onChange={(event) => onChange({ ...period, start: event.target.value })}
      />
      <span className="text-ink-muted">às</span>
      <TextField
        type="time"
        aria-label="Fim"
        value={period.end}
        onChange={(event) => onChange({ ...period, end: event.target.value })}
      />
      {onRemove && (
        <IconButton label="Remover período" onClick={onRemove}>
          <X />
        </IconButton>
      )}
    </li>
  );
}
