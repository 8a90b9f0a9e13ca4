/*
 * Declares a company's opening hours, which openingHours stores as one record per weekday.
 */
import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';

/**
 * Monday comes first, unlike in WEEKDAYS of ifood.ts, so indexes of the two lists don't match.
 */
export const diasDaSemana = ['segunda', 'terca', 'quarta', 'quinta', 'sexta', 'sabado', 'domingo'] as const;

export interface HorarioFuncionamento extends StoredRecord {
  usuario_id: string;
  dia_semana: (typeof diasDaSemana)[number];
  /** Time of day, such as 08:00. */
  abertura: string | null;
  fechamento: string | null;
  fechado: boolean;
}

export const horariosFuncionamento = recordKind<HorarioFuncionamento>('horarios_funcionamento');
