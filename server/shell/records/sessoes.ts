import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';

export interface Sessao extends StoredRecord {
  conta_id: string;
  dispositivo_id: string;
  /** The browser, as it names itself. */
  agente: string;
  ultima_atividade: string;
}

export const sessoes = recordKind<Sessao>('sessoes');
