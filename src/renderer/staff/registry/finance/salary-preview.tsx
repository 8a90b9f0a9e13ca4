import { formatDateBR } from '../../../data/dates.ts';
import { formatCentavos } from '../../../data/money.ts';
import { StatusDot } from '../../../shell/ui/badge.tsx';
import { FormSection } from '../form-section.tsx';
import { salaryDueDates } from './salary-due-dates.ts';
import type { SalarySchedule } from './salary-schedule.ts';

export function SalaryPreview({ schedule }: { schedule: SalarySchedule }) {
  const dueDates = salaryDueDates(schedule, new Date());
  return (
    <FormSection
      title="Proximos vencimentos"
      aside={<span className="text-xs text-ink-muted">Referencia: proximo mes</span>}
    >
      {dueDates.length === 0 ? (
        <p className="text-ink-muted">Nenhuma data configurada.</p>
      ) : (
        <ul className="divide-y divide-line">
          {dueDates.map(({ label, date, centavos }) => (
            <li key={`${label} ${date.getTime()}`} className="flex items-center justify-between gap-3 py-2">
              <span>
                <StatusDot tone={centavos ? 'success' : 'neutral'} className="text-sm text-ink">
                  {label}
                </StatusDot>
                <span className="block pl-3.5 text-xs text-ink-muted">{formatDateBR(date)}</span>
              </span>
              <span className="money font-semibold">{centavos ? formatCentavos(centavos) : '-'}</span>
            </li>
          ))}
        </ul>
      )}
    </FormSection>
  );
}
