import { Card } from '../../shell/ui/card.tsx';
import { classes } from '../../shell/ui/classes.ts';
import { Notice } from '../../shell/ui/notice.tsx';
import { softTone } from '../../shell/ui/tone.ts';
import {
  BUSINESS_WEEKDAYS,
  type BusinessWeek,
  isOpenNow,
  weeklyOpenTotal,
  withUsualHours,
} from './business-hours-rules.ts';

/** The week as it is being edited. */
export function WeekSummary({ week }: { week: BusinessWeek }) {
  const days = BUSINESS_WEEKDAYS.map(({ key, label }) => ({ label, ...withUsualHours(week[key]) }));
  const closedDays = days.filter(({ fechado }) => fechado).length;
  const counters = {
    'dias abertos': days.length - closedDays,
    'dias fechados': closedDays,
    'total/semana': weeklyOpenTotal(week),
  };

  return (
    <div className="flex flex-col gap-4">
      <OpenNow isOpen={isOpenNow(week, new Date())} />
      <Card className="grid grow content-start gap-x-8 gap-y-4 md:max-xl:grid-cols-2">
        <div>
          <h2 className="mb-2 font-semibold">Visão da semana</h2>
          <ul className="grid grid-cols-7 gap-1 text-center text-xs font-medium">
            {days.map(({ label, fechado }) => (
              <li
                key={label}
                title={label}
                className={classes('rounded-badge py-1', softTone[fechado ? 'neutral' : 'success'])}
              >
                {label[0]}
                <span className="block">{fechado ? '-' : '✓'}</span>
              </li>
            ))}
          </ul>
          <div className="mt-3 flex justify-between gap-2 text-center whitespace-nowrap">
            {Object.entries(counters).map(([name, count]) => (
              <p key={name}>
                <span className="block text-base font-semibold">{count}</span>
                <span className="text-2xs text-ink-muted">{name}</span>
              </p>
            ))}
          </div>
        </div>
        <div>
          <h2 className="mb-2 font-semibold">Resumo da semana</h2>
          <dl className="space-y-1">
            {days.map(({ label, abertura, fechamento, fechado }) => (
              <div key={label} className="flex justify-between gap-2">
                <dt className="text-ink-muted">{label}</dt>
                <dd className={fechado ? 'text-ink-faint' : 'font-medium tabular-nums'}>
                  {fechado ? 'Fechado' : `${abertura} - ${fechamento}`}
                </dd>
              </div>
            ))}
          </dl>
        </div>
      </Card>
    </div>
  );
}

function OpenNow({ isOpen }: { isOpen: boolean }) {
  return (
    <Notice role="status" tone={isOpen ? 'success' : 'danger'}>
      <p className="font-semibold">{isOpen ? 'Aberto agora' : 'Fechado agora'}</p>
      <p className="text-xs font-normal">
        {isOpen ? 'Seu estabelecimento está em horário de atendimento' : 'Fora do horário de atendimento configurado'}
      </p>
    </Notice>
  );
}
