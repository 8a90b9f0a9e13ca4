import { formatDateTimeBR, parseDateValue } from '../../../data/dates.ts';
import { finiteNumber } from '../../../data/numbers.ts';
import type { PublicDeliveryStore, StorefrontSettings } from '../api/public-store-record.ts';
import type { StorefrontState } from '../page/storefront-state.ts';

/** The time for which the order is meant, empty for as soon as possible. The store may have stopped taking such orders. */
export function chosenSlot(
  { agendamentoDataHora }: Pick<StorefrontState, 'agendamentoDataHora'>,
  { configuracoes }: PublicDeliveryStore,
): string {
  return configuracoes.aceitar_agendamento ? agendamentoDataHora : '';
}

/** How long the window of a chosen time lasts. The kitchen is done by then: only the way counts. */
export function slotMinutes(
  { tipoEntrega }: Pick<StorefrontState, 'tipoEntrega'>,
  { configuracoes }: PublicDeliveryStore,
): number {
  const { tempo_preparacao_minutos, tempo_entrega_minutos } = configuracoes;
  return (tipoEntrega === 'retirar' ? tempo_preparacao_minutos : tempo_entrega_minutos) || 120;
}

/** How long an order takes that is placed now; 0 where the store doesn't tell how long its deliveries take. */
export function waitMinutes(
  { tipoEntrega }: Pick<StorefrontState, 'tipoEntrega'>,
  { configuracoes }: { configuracoes: StoreTimes },
): number {
  const preparation = finiteNumber(configuracoes.tempo_preparacao_minutos);
  if (tipoEntrega === 'retirar') return preparation;
  const way = finiteNumber(configuracoes.tempo_entrega_minutos);
  return way > 0 ? preparation + way : 0;
}

export type StoreTimes = Pick<StorefrontSettings, 'tempo_preparacao_minutos' | 'tempo_entrega_minutos'>;

/** The chosen time on the customer's device: 10/03/2026, 14:30. */
export function chosenScheduleText(state: StorefrontState, store: PublicDeliveryStore): string {
  const time = parseDateValue(chosenSlot(state, store));
  return time ? formatDateTimeBR(time, { timeZone: undefined }) : '';
}
