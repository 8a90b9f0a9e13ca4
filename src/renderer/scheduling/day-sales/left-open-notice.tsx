/*
 * Warns about comandas still open from days before both the chosen day and today, and offers a way
 * to the latest of them. The bound is the earlier of the two days; open comandas dated before it
 * are counted, and the button hands the last date to onDayChange.
 */
import { formatDateBR } from '../../data/dates.ts';
import { earliestDay } from '../../data/days.ts';
import { Button } from '../../shell/ui/button.tsx';
import { Notice } from '../../shell/ui/notice.tsx';
import { useBusinessDay } from '../../shell/use-business-day.ts';
import type { Agendamento } from '../agendamento-record.ts';
import { comandasOf } from './day-comandas.ts';

interface LeftOpenNoticeProps {
  agendamentos: readonly Agendamento[];
  /** yyyy-mm-dd; empty for all days. */
  day: string;
  onDayChange: (day: string) => void;
}

/** Leads back to the last day before this one on which a comanda was forgotten: nobody would charge it. */
export function LeftOpenNotice({ agendamentos, day, onDayChange }: LeftOpenNoticeProps) {
  const today = useBusinessDay();
  // For all days the bound stays empty, and no date sorts before an empty text, so nothing is
  // shown.
  const until = day && earliestDay(day, today);
  // One date per comanda, not per day: two left open on the same day count as 2.
  const days = comandasOf(agendamentos, 'aberta', '')
    .map(({ data_agendamento }) => data_agendamento)
    .filter((one) => one < until);
  const last = days.sort().at(-1);
  if (!last) return null;
  return (
    <Notice tone="warning" className="mb-3">
      <div className="flex flex-wrap items-center gap-x-3 gap-y-2">
        <span className="grow basis-52">{days.length} comanda(s) de dias anteriores ainda aberta(s).</span>
        <Button size="sm" onClick={() => onDayChange(last)}>
          Ver {formatDateBR(last)}
        </Button>
      </div>
    </Notice>
  );
}
