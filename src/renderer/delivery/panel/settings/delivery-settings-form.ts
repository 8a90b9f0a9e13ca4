import type { HorarioFuncionamento } from '../../../data/company/horarios-funcionamento-record.ts';
import { formatTrimmedDecimal, typedNumber } from '../../../data/numbers.ts';
import {
  BUSINESS_WEEKDAYS,
  businessWeekOf,
  settledClosingTime,
  type Weekday,
  withUsualHours,
} from '../../../settings/hours/business-hours-rules.ts';
import { isSameValue } from '../../../shell/form/changed-fields.ts';
import type { CheckedForm } from '../../../shell/form/use-form.ts';
import type { DeliverySettings, DeliverySettingsPayload } from './delivery-settings-record.ts';
import { normalizeDeliverySlug } from './delivery-slug.ts';

/** Each weekday is a field of its own: what another user changes reaches the days that this one hasn't touched. */
export interface DeliverySettingsForm extends Record<Weekday, DeliveryHoursRow> {
  taxaFixaCentavos: number | null;
  taxaPercentual: string;
  raioKm: string;
  minutosPreparo: string;
  minutosEntrega: string;
  slug: string;
  aberto: boolean;
  aceiteAutomatico: boolean;
  aceitarAgendamento: boolean;
  enviarParaCozinha: boolean;
}

export interface DeliveryHoursRow {
  aberto: boolean;
  /** hh:mm. */
  abertura: string;
  fechamento: string;
}

export function deliverySettingsFormOf(
  settings: DeliverySettings = {},
  hours: readonly HorarioFuncionamento[] = [],
): DeliverySettingsForm {
  const week = businessWeekOf(hours);
  const rows = BUSINESS_WEEKDAYS.map(({ key }) => {
    const { fechado, ...times } = withUsualHours(week[key]);
    return [key, { aberto: !fechado, ...times }] as const;
  });
  return {
    ...(Object.fromEntries(rows) as Record<Weekday, DeliveryHoursRow>),
    taxaFixaCentavos: settings.taxa_entrega_fixa_centavos ?? 0,
    taxaPercentual: formatTrimmedDecimal(settings.taxa_entrega_percentual),
    raioKm: settings.raio_entrega_km == null ? '' : formatTrimmedDecimal(settings.raio_entrega_km),
    minutosPreparo: String(settings.tempo_preparacao_minutos ?? USUAL_PREPARATION),
    minutosEntrega: String(settings.tempo_entrega_minutos ?? USUAL_DELIVERY),
    slug: settings.link_delivery ?? '',
    aberto: settings.aberto ?? true,
    aceiteAutomatico: settings.aceite_automatico ?? false,
    aceitarAgendamento: settings.aceitar_agendamento ?? false,
    enviarParaCozinha: settings.enviar_para_cozinha ?? true,
  };
}

/** Nothing is wrong here before the server says so. */
export function checkDeliverySettings(
  form: DeliverySettingsForm,
): CheckedForm<DeliverySettingsForm, DeliverySettingsPayload> {
  const body = {
    taxa_entrega_fixa: (form.taxaFixaCentavos ?? 0) / 100,
    taxa_entrega_percentual: numberOr(form.taxaPercentual, 0),
    raio_entrega_km: numberOr(form.raioKm, null),
    tempo_preparacao_minutos: numberOr(form.minutosPreparo, USUAL_PREPARATION),
    tempo_entrega_minutos: numberOr(form.minutosEntrega, USUAL_DELIVERY),
    link_delivery: normalizeDeliverySlug(form.slug),
    aberto: form.aberto,
    aceite_automatico: form.aceiteAutomatico,
    aceitar_agendamento: form.aceitarAgendamento,
    enviar_para_cozinha: form.enviarParaCozinha,
  };
  return { body, errors: {} };
}

/** The days to save. Hours have a right of their own, so that the others can be saved without it. */
export function changedBusinessHours(
  form: DeliverySettingsForm,
  stored: readonly HorarioFuncionamento[],
): HorarioFuncionamento[] {
  const before = businessHoursOf(deliverySettingsFormOf({}, stored));
  return businessHoursOf(form).filter((day, index) => {
    // A day that was never stored shows as open, and counts as closed.
    return !isSameValue(day, before[index]) || !stored.some(({ dia_semana }) => dia_semana === day.dia_semana);
  });
}

export function businessHoursOf(form: DeliverySettingsForm): HorarioFuncionamento[] {
  return BUSINESS_WEEKDAYS.map(({ key }) => {
    const { aberto, abertura, fechamento } = form[key];
    return { dia_semana: key, abertura, fechamento: settledClosingTime(fechamento), fechado: !aberto };
  });
}

const USUAL_PREPARATION = 60;
const USUAL_DELIVERY = 30;

/** A 0 that was typed stays one. */
function numberOr<Fallback>(typed: string, fallback: Fallback): number | Fallback {
  return typed.trim() === '' ? fallback : typedNumber(typed);
}
