import type { HorarioFuncionamento } from '../../data/company/horarios-funcionamento-record.ts';

export const ONBOARDING_WEEKDAYS = [
  { key: 'segunda', label: 'Segunda-feira' },
  { key: 'terca', label: 'Terça-feira' },
  { key: 'quarta', label: 'Quarta-feira' },
  { key: 'quinta', label: 'Quinta-feira' },
  { key: 'sexta', label: 'Sexta-feira' },
  { key: 'sabado', label: 'Sábado' },
  { key: 'domingo', label: 'Domingo' },
] as const;

export function defaultOnboardingHours(): HorarioFuncionamento[] {
  return ONBOARDING_WEEKDAYS.map(({ key }) => ({
    dia_semana: key,
    abertura: '08:00',
    fechamento: key === 'sabado' ? '14:00' : '18:00',
    fechado: key === 'domingo',
  }));
}

export function isValidBusinessDay({ abertura, fechamento, fechado }: HorarioFuncionamento): boolean {
  return fechado || Boolean(abertura && fechamento && abertura < fechamento);
}
