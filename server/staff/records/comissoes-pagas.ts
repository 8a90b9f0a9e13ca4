import type { PagamentoComissaoItem } from '../../../src/renderer/staff/comissao-record.ts';
import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';

/** One line of a commission payment. */
export interface ComissaoPaga extends Omit<PagamentoComissaoItem, 'offline_id'>, StoredRecord {
  empresa_id: string;
  pagamento_id: string;
  /** Of a share of the revenue: the first sale that was not in it yet. */
  faturamento_ate?: string;
}

export const comissoesPagas = recordKind<ComissaoPaga>('comissoes_pagas', {
  indexes: ['pagamento_id', 'venda_id', 'tipo_item'],
});

/** A payment as a whole, changed with each line that joins it. */
interface PagamentoComissao extends StoredRecord {
  colaborador_id: string;
  pago_centavos: number;
  quantidade_itens: number;
  /** When its last line joined. */
  ultimo_em: string;
}

export const pagamentosComissao = recordKind<PagamentoComissao>('pagamentos_comissao', { indexes: ['colaborador_id'] });

/** Of the sales before this time a member has nothing more to receive: after years, only the others are read. */
interface ContaComissao extends StoredRecord {
  colaborador_id: string;
  aberta_desde: string;
}

export const contasComissao = recordKind<ContaComissao>('contas_comissao');

/** A sale whose payment fee a member has borne. */
interface TaxaRepassada extends StoredRecord {
  colaborador_id: string;
  venda_id: string;
  /** The payment that it came off. */
  pagamento_id: string;
}

export const taxasRepassadas = recordKind<TaxaRepassada>('taxas_repassadas', { indexes: ['venda_id', 'pagamento_id'] });
