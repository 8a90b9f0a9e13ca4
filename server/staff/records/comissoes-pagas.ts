import type { PagamentoComissaoItem } from '../../../src/renderer/staff/comissao-record.ts';
import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';

export interface PagoPorVenda extends StoredRecord {
  venda_id?: string;
  /** The sale that bills the same again, where that for which it was paid has been undone. */
  refeita_em?: string;
}

/** For which sale a payment counts. */
export function paidSaleId({ venda_id, refeita_em }: PagoPorVenda): string | undefined {
  return refeita_em ?? venda_id;
}

/** One line of a commission payment. */
export interface ComissaoPaga
  extends Omit<PagamentoComissaoItem, 'empresa_id' | 'usuario_id' | 'pagamento_id' | 'status'>,
    PagoPorVenda {
  pagamento_id: string;
  /**
   * The line's whole commission, a part of which may have been paid for the line that it came in exchange for. Absent in
   * older records, whose `valor_comissao` is the whole.
   */
  comissao_centavos?: number;
  /** On an extra commission: what of its sale it was worked out on. Absent in older records, which were paid on all of it. */
  vendido_centavos?: number;
  /** On an older record of a share of the revenue, which names no sales: the first one that was not in it yet. */
  faturamento_ate?: string;
}

export const comissoesPagas = recordKind<ComissaoPaga>('comissoes_pagas', {
  indexes: ['pagamento_id', 'venda_id', 'refeita_em', 'tipo_item'],
});

/** A payment as a whole, changed with each line that joins it. */
interface PagamentoComissao extends StoredRecord {
  colaborador_id: string;
  pago_centavos: number;
  quantidade_itens: number;
  /** When the newest sale was made that it pays: what was sold later counts anew towards a range. */
  quitado_ate?: string | null;
}

export const pagamentosComissao = recordKind<PagamentoComissao>('pagamentos_comissao', { indexes: ['colaborador_id'] });

/** A sale whose revenue a payment has shared with the member, as far as it went by then. */
interface FaturamentoPago extends PagoPorVenda {
  colaborador_id: string;
  venda_id: string;
  pagamento_id: string;
  valor_centavos: number;
}

export const faturamentosPagos = recordKind<FaturamentoPago>('faturamentos_pagos', {
  indexes: ['venda_id', 'refeita_em', 'pagamento_id'],
});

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
