import { Ban, CircleCheck, Clock, TriangleExclamationPoint, Undo2 } from 'lucide-react';
import type { ReactNode } from 'react';
import { formatCentavos, formatCurrency } from '../../data/money.ts';
import { classes } from '../../shell/ui/classes.ts';
import { softTone, type Tone } from '../../shell/ui/tone.ts';
import { isUndone, type SaleStanding } from './sale-standing.ts';
import { daysText, formatDueDate } from './sale-texts.ts';

/** `total` is in reais. */
export function SaleStatusBanner({ standing, total }: { standing: SaleStanding; total: number }) {
  const { state, daysOverdue, paidCentavos, openCentavos, dueDate } = standing;
  const { words, tone, icon } = states[state];
  return (
    <div
      className={classes(
        'flex flex-wrap items-center justify-between gap-x-6 gap-y-2 rounded-card px-4 py-2.5',
        softTone[tone],
      )}
    >
      <p role="status" className="flex items-center gap-2.5 text-base font-semibold [&>svg]:size-5 [&>svg]:shrink-0">
        {icon}
        {state === 'overdue' ? `${words} · vencida há ${daysText(daysOverdue)}` : words}
      </p>
      {!isUndone(standing) && (
        <dl className="flex justify-between gap-x-6 max-sm:w-full">
          <Figure label="Total" amount={formatCurrency(total)} />
          <Figure label="Pago" amount={formatCentavos(paidCentavos)} />
          <Figure label="Em aberto" amount={formatCentavos(openCentavos)}>
            {state !== 'paid' && dueDate && <dd className="text-xs">vence {formatDueDate(dueDate)}</dd>}
          </Figure>
        </dl>
      )}
    </div>
  );
}

const states: Record<SaleStanding['state'], { words: string; tone: Tone; icon: ReactNode }> = {
  cancelled: { words: 'Venda cancelada', tone: 'danger', icon: <Ban /> },
  refunded: { words: 'Venda estornada', tone: 'warning', icon: <Undo2 /> },
  overdue: { words: 'Em aberto', tone: 'danger', icon: <TriangleExclamationPoint /> },
  open: { words: 'Em aberto', tone: 'warning', icon: <Clock /> },
  paid: { words: 'Paga', tone: 'success', icon: <CircleCheck /> },
};

function Figure({ label, amount, children }: { label: string; amount: string; children?: ReactNode }) {
  return (
    <div className="sm:text-right">
      <dt className="text-xs">{label}</dt>
      <dd className="money font-semibold">{amount}</dd>
      {children}
    </div>
  );
}
