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

/** How long the window of a chosen time lasts. */
export function slotMinutes(
  { tipoEntrega }: Pick<StorefrontState, 'tipoEntrega'>,
  { configuracoes }: PublicDeliveryStore,
): number {
  const { tempo_preparacao_minutos, tempo_entrega_minutos } = configuracoes;
  return (tipoEntrega === 'retirar' ? tempo_preparacao_minutos : tempo_entrega_minutos) || 120;
}

/** The chosen time on the customer's device: 10/03/2026, 14:30. */
export function chosenScheduleText(state: StorefrontState, store: PublicDeliveryStore): string {
  const time = parseDateValue(chosenSlot(state, store));
  return time ? formatDateTimeBR(time, { timeZone: undefined }) : '';
}
