/** The WhatsApp messages that a customer gets about an appointment. */
export interface NotificacoesAgendamentoConfig {
  /** A confirmation as soon as it is made. */
  enviar_apos: boolean;
  avisar_antes: boolean;
  /** Minutes before it begins. */
  avisar_antes_presets: number[];
}

export const APPOINTMENT_REMINDER_MINUTES = [10, 20, 30, 60, 120];

export function normalizeNotificacoesAgendamento(
  answer?: Partial<NotificacoesAgendamentoConfig> | null,
): NotificacoesAgendamentoConfig {
  return {
    enviar_apos: answer?.enviar_apos ?? true,
    avisar_antes: answer?.avisar_antes ?? false,
    avisar_antes_presets: answer?.avisar_antes_presets ?? [30],
  };
}
