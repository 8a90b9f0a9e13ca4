import { toCentavos } from '../../../data/money.ts';
import {
  type Colaborador,
  emptyParcelaSalario,
  type PagamentoPeriodicidade,
  type ParcelaSalario,
} from '../../colaborador-record.ts';

/** How often a salary is paid, and its instalments: the week's number is the `ordem` of a weekly one. */
export interface SalarySchedule {
  periodicidade: PagamentoPeriodicidade;
  parcelas: ParcelaSalario[];
}

export const WEEKS_OF_MONTH = [1, 2, 3, 4, 5];

/** Before instalments were kept, a member had one monthly salary. */
export function salaryScheduleOf(colaborador: Colaborador, stored: readonly ParcelaSalario[]): SalarySchedule {
  const periodicidade = colaborador.pagamento_periodicidade ?? 'mensal';
  const { dia_pagamento_salario = null, salario } = colaborador;
  const monthly = {
    ...emptyParcelaSalario(1),
    dia_pagamento: dia_pagamento_salario,
    valor_centavos: toCentavos(salario) || null,
  };
  const parcelas = [...stored].sort((one, other) => one.ordem - other.ordem);
  return { periodicidade, parcelas: parcelas.length > 0 || periodicidade !== 'mensal' ? parcelas : [monthly] };
}

/** What the new periodicity can use of the instalments stays. */
export function withPeriodicity({ parcelas }: SalarySchedule, periodicidade: PagamentoPeriodicidade): SalarySchedule {
  if (periodicidade === 'semanal') {
    return { periodicidade, parcelas: parcelas.filter(({ semana_no_mes }) => semana_no_mes) };
  }
  const places = periodicidade === 'quinzenal' ? [0, 1] : [0];
  return {
    periodicidade,
    parcelas: places.map((place) => {
      const kept = parcelas[place] ?? emptyParcelaSalario(place + 1);
      const dia_pagamento = periodicidade === 'diario' ? null : kept.dia_pagamento;
      return { ...kept, ordem: place + 1, dia_pagamento, semana_no_mes: null, dia_da_semana: null };
    }),
  };
}

/** Changes the instalment at a place of the list, with those before it made where they are missing. */
export function withInstalment(
  parcelas: readonly ParcelaSalario[],
  place: number,
  changes: Partial<ParcelaSalario>,
): ParcelaSalario[] {
  const made = Array.from({ length: Math.max(parcelas.length, place + 1) }, (_, index) => {
    return parcelas[index] ?? emptyParcelaSalario(index + 1);
  });
  return made.map((parcela, index) => (index === place ? { ...parcela, ...changes, ordem: place + 1 } : parcela));
}

export function withWeek(parcelas: readonly ParcelaSalario[], week: number, isPaid: boolean): ParcelaSalario[] {
  if (!isPaid) return parcelas.filter(({ semana_no_mes }) => semana_no_mes !== week);
  return [...parcelas, { ...emptyParcelaSalario(week), semana_no_mes: week, dia_da_semana: MONDAY }];
}

export const MONDAY = 1;
