import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';

/** A change of many prices, kept so that it can be undone. */
interface AlteracaoPrecos extends StoredRecord {
  itens: { id: string; antes_centavos: number; depois_centavos: number }[];
  /** The products that the undoing left alone; null until it is undone. */
  ignorados: string[] | null;
}

export const alteracoesPrecos = recordKind<AlteracaoPrecos>('alteracoes_precos');
