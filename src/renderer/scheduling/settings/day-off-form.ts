/*
 * Turns what is typed for an absence or a holiday into the body to send, together with one message
 * or null per checked field. Both checks are pure and return the body even when there are errors,
 * so the caller has to look at the errors before sending it. The day text for the lists is made
 * here too.
 */
import { formatDateBR } from '../../data/dates.ts';
import type { CheckedForm } from '../../shell/form/use-form.ts';
import type { AusenciaColaborador, NovaAusencia } from '../ausencia-record.ts';
import type { Feriado } from '../feriado-record.ts';

/**
 * Holds the fields of all types side by side, so the type can change without losing what was
 * typed. An empty string means not filled in.
 */
export interface AbsenceFormValues {
  tipo: AusenciaColaborador['tipo'];
  colaborador_id: string;
  data: string;
  horario_inicio: string;
  horario_termino: string;
  data_inicio: string;
  data_termino: string;
  motivo: string;
}

export const NEW_ABSENCE: AbsenceFormValues = {
  tipo: 'temporaria',
  colaborador_id: '',
  data: '',
  horario_inicio: '',
  horario_termino: '',
  data_inicio: '',
  data_termino: '',
  motivo: '',
};

export const ABSENCE_TYPES: readonly { value: AusenciaColaborador['tipo']; label: string }[] = [
  { value: 'temporaria', label: 'Ausência Temporária' },
  { value: 'falta', label: 'Falta' },
  { value: 'ferias', label: 'Férias' },
];

/** Only the fields of the chosen type count. */
export function checkAbsence(form: AbsenceFormValues): CheckedForm<AbsenceFormValues, NovaAusencia> {
  const { tipo, colaborador_id, motivo, data, horario_inicio, horario_termino, data_inicio, data_termino } = form;
  // An empty reason is sent as null, not as ''.
  const shared = { tipo, colaborador_id, motivo: motivo || null };
  const demand = (value: string, message: string) => (value ? null : message);
  // Stands first in every `errors` below, so its message is found before those of the dates.
  const errors = { colaborador_id: demand(colaborador_id, 'Selecione um colaborador') };

  if (tipo === 'falta') {
    return { body: { ...shared, data }, errors: { ...errors, data: demand(data, 'Preencha a data') } };
  }
  // A vacation has no `data` field of its own: the first day fills it. From 2026-06-01 to
  // 2026-06-20, `data` is 2026-06-01.
  if (tipo === 'ferias') {
    const message = 'Preencha as datas de início e término';
    return {
      body: { ...shared, data: data_inicio, data_inicio, data_termino },
      errors: {
        ...errors,
        data_inicio: demand(data_inicio, message),
        data_termino: demand(data_termino, message),
      },
    };
  }
  // Only 'temporaria' is left here: one day with a start and an end time.
  const message = 'Preencha todos os campos obrigatórios';
  return {
    body: { ...shared, data, horario_inicio, horario_termino },
    errors: {
      ...errors,
      data: demand(data, message),
      horario_inicio: demand(horario_inicio, message),
      horario_termino: demand(horario_termino, message),
    },
  };
}

/**
 * The description is trimmed only for the check: '   ' is refused, while ' Natal ' goes into the
 * body with its spaces.
 */
export function checkHoliday(form: Omit<Feriado, 'id'>): CheckedForm<Omit<Feriado, 'id'>, Omit<Feriado, 'id'>> {
  const message = 'Preencha todos os campos';
  return {
    body: form,
    errors: { descricao: form.descricao.trim() ? null : message, data: form.data ? null : message },
  };
}

/** The day as it is written, whatever time and zone some answers add to it. */
export function dayOffText(value: string | null | undefined): string {
  // Cutting at the T keeps the written day: '2026-05-10T00:00:00.000Z' gives '2026-05-10', then
  // 10/05/2026. A plain date has no T and passes whole; null, undefined and '' give ''.
  return value ? formatDateBR(value.split('T')[0]) : '';
}
