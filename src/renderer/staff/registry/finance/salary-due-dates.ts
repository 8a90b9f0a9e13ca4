import type { ParcelaSalario } from '../../colaborador-record.ts';
import { nthWeekdayOfMonth } from '../../nth-weekday-of-month.ts';
import { MONDAY, type SalarySchedule } from './salary-schedule.ts';

export interface SalaryDueDate {
  label: string;
  date: Date;
  centavos: number | null;
}

/** When a salary falls due in the month after this one, earliest first. */
export function salaryDueDates({ periodicidade, parcelas }: SalarySchedule, today: Date): SalaryDueDate[] {
  const nextMonth = new Date(today.getFullYear(), today.getMonth() + 1);
  const [year, month] = [nextMonth.getFullYear(), nextMonth.getMonth()];
  const lastDay = new Date(year, month + 1, 0).getDate();
  const onDay = (day: number) => new Date(year, month, Math.min(day, lastDay));

  const dueDates = {
    mensal: () => {
      const monthly = parcelas.find(
        ({ semana_no_mes, ordem, dia_pagamento }) => !semana_no_mes && (ordem === 1 || dia_pagamento),
      );
      return monthly?.dia_pagamento
        ? [{ label: 'Mensal', date: onDay(monthly.dia_pagamento), centavos: monthly.valor_centavos }]
        : [];
    },
    quinzenal: () =>
      parcelas
        .slice(0, 2)
        .flatMap(({ ordem, dia_pagamento, valor_centavos }, place) =>
          dia_pagamento
            ? [{ label: `Parcela ${ordem || place + 1}`, date: onDay(dia_pagamento), centavos: valor_centavos }]
            : [],
        ),
    semanal: () => weeklyDueDates(parcelas, year, month),
    diario: () => {
      const centavos = parcelas[0]?.valor_centavos;
      if (!centavos) return [];
      return [
        { label: 'Diário', date: onDay(1), centavos },
        { label: `Estimativa mensal (~${WORKDAYS} dias)`, date: onDay(WORKDAYS), centavos: centavos * WORKDAYS },
      ];
    },
  }[periodicidade]();
  return dueDates.sort((one, other) => one.date.getTime() - other.date.getTime());
}

const WORKDAYS = 22;

/** A fifth week that the month lacks would be the fourth once more. */
function weeklyDueDates(parcelas: readonly ParcelaSalario[], year: number, month: number): SalaryDueDate[] {
  return parcelas
    .toSorted((one, other) => one.ordem - other.ordem)
    .flatMap((parcela) => weeklyDueDate(parcela, year, month))
    .filter(({ date }, place, all) => all.findIndex((other) => other.date.getTime() === date.getTime()) === place);
}

function weeklyDueDate(
  { semana_no_mes: week, dia_da_semana, valor_centavos }: ParcelaSalario,
  year: number,
  month: number,
): SalaryDueDate[] {
  if (!week) return [];
  const weekday = dia_da_semana ?? MONDAY;
  const date = nthWeekdayOfMonth(year, month, weekday, week);
  return [{ label: `Semana ${week} - ${shortWeekdays[weekday]}`, date, centavos: valor_centavos }];
}

const shortWeekdays = ['Dom', 'Seg', 'Ter', 'Qua', 'Qui', 'Sex', 'Sab'];
