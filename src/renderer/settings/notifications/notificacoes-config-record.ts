/** The automatic WhatsApp messages that belong to no other area. Each kind is saved on its own. */
export interface NotificacoesConfig {
  cobranca_fiado: { ativo: boolean; configuracao: ConfiguracaoCobranca };
  aniversario_cliente: { ativo: boolean; configuracao: OwnMessage };
}

export type TipoNotificacao = keyof NotificacoesConfig;

/** When a customer who bought on credit is charged, counted from the due date. */
export interface ConfiguracaoCobranca extends OwnMessage {
  dias_antes: number | null;
  no_dia: boolean;
  dias_depois: number[];
}

interface OwnMessage {
  /** Null stands for the server's own text. */
  mensagem_personalizada: string | null;
}

export const CHARGE_DAYS_BEFORE = [1, 2, 3, 5];
export const CHARGE_DAYS_AFTER = [1, 3, 7, 15, 30];
export const OWN_MESSAGE_MAX_LENGTH = 1000;

/** A kind that the answer lacks is switched off. */
export function normalizeNotificacoesConfig(answer?: Partial<NotificacoesConfig> | null): NotificacoesConfig {
  const { cobranca_fiado: charge, aniversario_cliente: birthday } = answer ?? {};
  return {
    cobranca_fiado: {
      ativo: Boolean(charge?.ativo),
      configuracao: {
        dias_antes: null,
        no_dia: false,
        mensagem_personalizada: null,
        ...charge?.configuracao,
        dias_depois: charge?.configuracao?.dias_depois ?? [],
      },
    },
    aniversario_cliente: {
      ativo: Boolean(birthday?.ativo),
      configuracao: { mensagem_personalizada: null, ...birthday?.configuracao },
    },
  };
}
