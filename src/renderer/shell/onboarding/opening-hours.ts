/*
 * Provides the suggested opening hours, one entry per weekday, and the check of a single day.
 */
import type { HorarioFuncionamento } from '../../data/company/horarios-funcionamento-record.ts';
import { DIAS_SEMANA_TRABALHO } from '../../staff/horario-trabalho-record.ts';

export const ONBOARDING_WEEKDAYS = DIAS_SEMANA_TRABALHO;

export function defaultOnboardingHours(): HorarioFuncionamento[] {
  return ONBOARDING_WEEKDAYS.map(({ key }) => ({
    dia_semana: key,
    abertura: '08:00',
    fechamento: key === 'sabado' ? '14:00' : '18:00',
    fechado: key === 'domingo',
  }));
}

/** A closing before the opening is one of the next morning. */
export function isValidBusinessDay({ abertura, fechamento, fechado }: HorarioFuncionamento): boolean {
  // A closed day passes whatever its times. An open day from 18:00 to 02:00 passes; 08:00 to 08:00
  // does not.
  return fechado || Boolean(abertura && fechamento && abertura !== fechamento);
}
