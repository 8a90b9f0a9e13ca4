import { formatDateTimeBR, parseDateValue } from '../../../data/dates.ts';
import type { PublicDeliveryStore } from '../api/public-store-record.ts';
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
  const wayMinutes = Math.max(0, tempo_entrega_minutos - tempo_preparacao_minutos);
  return (tipoEntrega === 'retirar' ? tempo_preparacao_minutos : wayMinutes) || 120;
}

/** How long an order takes that is placed now. */
export function waitMinutes(
  { tipoEntrega }: Pick<StorefrontState, 'tipoEntrega'>,
  { configuracoes }: PublicDeliveryStore,
): number {
  return tipoEntrega === 'retirar' ? configuracoes.tempo_preparacao_minutos : configuracoes.tempo_entrega_minutos;
}

/** The chosen time on the customer's device: 10/03/2026, 14:30. */
export function chosenScheduleText(state: StorefrontState, store: PublicDeliveryStore): string {
  const time = parseDateValue(chosenSlot(state, store));
  return time ? formatDateTimeBR(time, { timeZone: undefined }) : '';
}
