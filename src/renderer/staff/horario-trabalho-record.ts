/** One day of a member's working week. */
export interface HorarioTrabalho {
  dia_semana: DiaSemanaTrabalho;
  /** False is a day off. */
  ativo: boolean;
  /** hh:mm */
  entrada: string | null;
  saida: string | null;
  /** A break, in which nobody can book an appointment. */
  intervalo_inicio: string | null;
  intervalo_fim: string | null;
}

export type DiaSemanaTrabalho = (typeof DIAS_SEMANA_TRABALHO)[number]['key'];

export const DIAS_SEMANA_TRABALHO = [
  { key: 'segunda', label: 'Segunda-feira' },
  { key: 'terca', label: 'Terça-feira' },
  { key: 'quarta', label: 'Quarta-feira' },
  { key: 'quinta', label: 'Quinta-feira' },
  { key: 'sexta', label: 'Sexta-feira' },
  { key: 'sabado', label: 'Sábado' },
  { key: 'domingo', label: 'Domingo' },
] as const;

export function emptyHorarioTrabalho(dia_semana: DiaSemanaTrabalho): HorarioTrabalho {
  return { dia_semana, ativo: false, entrada: '', saida: '', intervalo_inicio: '', intervalo_fim: '' };
}

/** 8:5 and 08:05:00 are 08:05; what is no time is empty. */
export function normalizeHoraHHMM(time: string | null | undefined): string {
  const [hours, minutes] = (time ?? '').split(':');
  return hours === undefined || minutes === undefined ? '' : `${hours.padStart(2, '0')}:${minutes.padStart(2, '0')}`;
}
