import { expect, test } from 'vitest';
import { BUSINESS_WEEKDAYS } from '../../../settings/hours/business-hours-rules.ts';
import {
  businessHoursOf,
  changedBusinessHours,
  checkDeliverySettings,
  deliverySettingsFormOf,
} from './delivery-settings-form.ts';
import { normalizeDeliverySlug, publicDeliveryLink, typedDeliverySlug } from './delivery-slug.ts';

test('stored settings go back as they came, the fee in reais', () => {
  const stored = {
    taxa_entrega_fixa_centavos: 550,
    taxa_entrega_percentual: 12.5,
    raio_entrega_km: 0,
    tempo_preparacao_minutos: 0,
    tempo_entrega_minutos: 40,
    link_delivery: 'tamarindo',
    aberto: false,
    aceite_automatico: true,
    aceitar_agendamento: true,
    enviar_para_cozinha: false,
  };
  const { taxa_entrega_fixa_centavos, ...unchanged } = stored;
  const form = deliverySettingsFormOf(stored);
  expect(form).toMatchObject({ taxaFixaCentavos: 550, taxaPercentual: '12,5' });
  expect(checkDeliverySettings(form).body).toEqual({ ...unchanged, taxa_entrega_fixa: 5.5 });
});

test('emptied fields are saved as usual: no fee, no radius, an hour and a half', () => {
  const emptied = { taxaFixa: '', taxaPercentual: '', raioKm: '', minutosPreparo: '', minutosEntrega: '' };
  expect(checkDeliverySettings({ ...deliverySettingsFormOf(), ...emptied }).body).toMatchObject({
    taxa_entrega_fixa: 0,
    taxa_entrega_percentual: 0,
    raio_entrega_km: null,
    tempo_preparacao_minutos: 60,
    tempo_entrega_minutos: 30,
  });
});

test('only changed days are saved, and those that were never stored', () => {
  const stored = BUSINESS_WEEKDAYS.slice(0, 6).map(({ key }) => ({
    dia_semana: key,
    abertura: '08:00:00',
    fechamento: '18:00:00',
    fechado: false,
  }));
  const form = deliverySettingsFormOf({}, stored);
  const changed = changedBusinessHours({ ...form, terca: { ...form.terca, aberto: false } }, stored);
  expect(changed.map(({ dia_semana }) => dia_semana)).toEqual(['terca', 'domingo']);
});

test('the week is saved from Monday on, and a day ends at 23:59 at the latest', () => {
  const sexta = { dia_semana: 'sexta', abertura: '18:00:00', fechamento: '02:00:00', fechado: false } as const;
  const form = deliverySettingsFormOf({}, [sexta]);
  const week = businessHoursOf({ ...form, sabado: { aberto: false, abertura: '18:00', fechamento: '00:00' } });
  expect(week).toHaveLength(7);
  expect(week[0]).toEqual({ dia_semana: 'segunda', abertura: '08:00', fechamento: '18:00', fechado: false });
  expect(week[4]).toEqual({ dia_semana: 'sexta', abertura: '18:00', fechamento: '02:00', fechado: false });
  expect(week[5]).toEqual({ dia_semana: 'sabado', abertura: '18:00', fechamento: '23:59', fechado: true });
});

test.each([
  ['Cantina  São João!', 'cantina-sao-joao-', 'cantina-sao-joao'],
  ['meu-', 'meu-', 'meu'],
  ['-- ¡!', '', ''],
])('the slug "%s" is %s while it is typed, then %s', (typed, inField, slug) => {
  expect(typedDeliverySlug(typed)).toBe(inField);
  expect(normalizeDeliverySlug(typed)).toBe(slug);
  expect(publicDeliveryLink(typed)).toMatch(slug ? new RegExp(`/sistema/delivery/${slug}$`) : /^Carregando\.\.\.$/);
});
