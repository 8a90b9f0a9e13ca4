import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';

/** How a company has set one kind of automatic WhatsApp message. The stand-in sends none. */
export interface Notificacao extends StoredRecord {
  tipo: TipoNotificacao;
  ajustes: object;
}

export type TipoNotificacao = 'cobranca_fiado' | 'aniversario_cliente' | 'contrato' | 'agendamento';

export const notificacoes = recordKind<Notificacao>('notificacoes');
