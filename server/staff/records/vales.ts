import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';

/** An advance paid to a member of staff. */
export interface Vale extends StoredRecord {
  colaborador_id: string;
  valor_centavos: number;
  /** yyyy-mm-dd */
  data_vale: string;
  status: 'ativo' | 'descontado';
  /** The commission payment that it was taken off. */
  pagamento_id: string | null;
  observacoes: string | null;
  usou_dinheiro_caixa: boolean;
  /** The withdrawal from an open register. Absent in older records. */
  movimento_caixa_id?: string | null;
}

export const vales = recordKind<Vale>('vales');
