import { roundCentavos, toCentavos } from '../../src/renderer/data/money.ts';
import type { ParcelaSalario } from '../../src/renderer/staff/colaborador-record.ts';
import type { Records } from '../frame/records.ts';
import type { Colaborador } from './records/colaboradores.ts';
import { parcelasSalario } from './records/parcelas-salario.ts';
import { salariosPagos } from './records/salarios-pagos.ts';

export interface PendingSalary {
  id: string;
  /** yyyy-mm-dd */
  vencimento: string;
  valor_centavos: number;
}

/** Each instalment's next due day that no salary has been paid for, from this month on. */
export function pendingSalaries(company: Records, member: Colaborador, today: string): PendingSalary[] {
  const where = { colaborador_id: member.id };
  const paid = new Set(company.list(salariosPagos, { where }).map(({ vencimento }) => vencimento));
  return company
    .list(parcelasSalario, { where })
    .flatMap((instalment) => {
      const valor_centavos = amountOf(member, instalment);
      const vencimento = dueDays(member, instalment, today).find((day) => !paid.has(day));
      return valor_centavos > 0 && vencimento ? [{ id: instalment.id, vencimento, valor_centavos }] : [];
    })
    .sort((one, other) => one.vencimento.localeCompare(other.vencimento));
}

function amountOf({ salario }: Colaborador, { valor_centavos, percentual }: ParcelaSalario): number {
  return valor_centavos ?? roundCentavos((toCentavos(salario) * (percentual ?? 0)) / 100);
}

/** Of this month and the next. Who is paid by the day is paid today. */
function dueDays(member: Colaborador, instalment: ParcelaSalario, today: string): string[] {
  if (member.pagamento_periodicidade === 'diario') return [today];
  const [year = 0, month = 0] = today.split('-').map(Number);
  return [month - 1, month].flatMap((place) => {
    const day = dayInMonth(instalment, year, place);
    return day ? [new Date(Date.UTC(year, place, day)).toISOString().slice(0, 10)] : [];
  });
}

/** What a shorter month lacks falls on its last such day. */
function dayInMonth(instalment: ParcelaSalario, year: number, month: number): number | null {
  const { dia_pagamento, semana_no_mes, dia_da_semana } = instalment;
  const lastDay = new Date(Date.UTC(year, month + 1, 0)).getUTCDate();
  if (!semana_no_mes) return dia_pagamento && Math.min(dia_pagamento, lastDay);
  const firstWeekday = new Date(Date.UTC(year, month, 1)).getUTCDay();
  const first = 1 + ((7 + (dia_da_semana ?? 1) - firstWeekday) % 7);
  const weeks = Math.min(semana_no_mes - 1, Math.floor((lastDay - first) / 7));
  return first + 7 * weeks;
}
