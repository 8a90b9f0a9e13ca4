/*
 * Defines the single form behind the settings dialog and how it is split into the two bodies that
 * are saved separately. The interval choices of the general tab are kept here too.
 */
import type { CheckedForm } from '../../shell/form/use-form.ts';
import type { ConfiguracoesAgendamento } from '../configuracoes-agendamento-record.ts';
import type { NotificacoesAgendamentoConfig } from '../notificacoes-agendamento-record.ts';

/**
 * An intersection, so the fields of both resources lie flat in one object and every control can
 * name its field directly.
 */
export type SchedulingSettingsForm = ConfiguracoesAgendamento & NotificacoesAgendamentoConfig;

interface SchedulingSettingsBody {
  configuracoes: ConfiguracoesAgendamento;
  notificacoes: NotificacoesAgendamentoConfig;
}

/** Two resources keep what the form holds. */
export function checkSchedulingSettings(
  form: SchedulingSettingsForm,
): CheckedForm<SchedulingSettingsForm, SchedulingSettingsBody> {
  // The notices are picked by name and the rest goes to `configuracoes`: `enviar_apos` lands in
  // the first, `intervalo_minutos` in the second. A field added to the notices has to be named
  // here as well, or it would end up in the wrong body.
  const { enviar_apos, avisar_antes, avisar_antes_presets, ...configuracoes } = form;
  return { body: { configuracoes, notificacoes: { enviar_apos, avisar_antes, avisar_antes_presets } }, errors: {} };
}

/** Minutes from one bookable start to the next. */
export const AGENDA_INTERVAL_OPTIONS = [
  { value: 10, label: '10 min', fullLabel: 'de 10 em 10 minutos' },
  { value: 15, label: '15 min', fullLabel: 'de 15 em 15 minutos' },
  { value: 20, label: '20 min', fullLabel: 'de 20 em 20 minutos' },
  { value: 30, label: '30 min', fullLabel: 'de 30 em 30 minutos' },
  { value: 40, label: '40 min', fullLabel: 'de 40 em 40 minutos' },
  { value: 45, label: '45 min', fullLabel: 'de 45 em 45 minutos' },
  { value: 50, label: '50 min', fullLabel: 'de 50 em 50 minutos' },
  { value: 60, label: '1h', fullLabel: 'de 1 em 1 hora' },
  { value: 90, label: '1h30', fullLabel: 'de 1:30 em 1:30 horas' },
  { value: 120, label: '2h', fullLabel: 'de 2 em 2 horas' },
];
