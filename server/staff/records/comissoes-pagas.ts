import type { PagamentoComissaoItem } from '../../../src/renderer/staff/comissao-record.ts';
import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';

/** One line of a commission payment, which is all lines with the same `pagamento_id`. */
export interface ComissaoPaga extends PagamentoComissaoItem, StoredRecord {
  empresa_id: string;
  pagamento_id: string;
}

export const comissoesPagas = recordKind<ComissaoPaga>('comissoes_pagas');
