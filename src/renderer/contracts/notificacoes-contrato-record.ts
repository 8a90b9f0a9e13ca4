/** The WhatsApp messages that tell a customer that a contract is running out. */
export interface NotificacoesContratoConfig {
  ativo: boolean;
  /** In rising order, and never empty. */
  avisar_antes_dias: number[];
  /** Null stands for the server's own text. */
  mensagem_personalizada: string | null;
}

export const CONTRACT_NOTICE_DAYS = [1, 3, 7, 15];

export function normalizeNotificacoesContrato(
  answer?: Partial<NotificacoesContratoConfig> | null,
): NotificacoesContratoConfig {
  return {
    ativo: Boolean(answer?.ativo),
    avisar_antes_dias: answer?.avisar_antes_dias?.length ? answer.avisar_antes_dias : [3],
    mensagem_personalizada: answer?.mensagem_personalizada || null,
  };
}
