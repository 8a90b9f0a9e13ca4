import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';

/** One per company that has asked for a connection code. */
export interface IntegracaoIfood extends StoredRecord {
  /** Null once the store has authorised the app. */
  user_code: string | null;
  conectado: boolean;
}

/** The store on the marketplace's side: it keeps its pauses and hours when the link is removed. */
export interface LojaIfood extends StoredRecord {
  turnos: TurnoIfood[];
  pausas: PausaIfood[];
}

export interface TurnoIfood {
  dayOfWeek: string;
  start: string;
  duration: number;
}

export interface PausaIfood {
  id: string;
  description: string;
  start: string;
  end: string;
}

export const integracoesIfood = recordKind<IntegracaoIfood>('integracoes_ifood');
export const lojasIfood = recordKind<LojaIfood>('lojas_ifood');
