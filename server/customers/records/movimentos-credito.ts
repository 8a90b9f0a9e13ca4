import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';

export interface MovimentoCredito extends StoredRecord {
  cliente_id: string;
  /** The owner, whoever did it. */
  usuario_id: string;
  colaborador_id: string | null;
  /** Loaded, taken out, or spent in a sale. */
  tipo: 'recarga' | 'retirada' | 'gastou';
  /** Without a sign. */
  valor_centavos: number;
  forma_pagamento: string | null;
  descricao: string | null;
  venda_id: string | null;
  /** Of credit that an undone or changed sale left: what the same shift had taken in for it. */
  do_caixa_centavos?: number;
}

export const movimentosCredito = recordKind<MovimentoCredito>('movimentos_credito_cliente', {
  indexes: ['cliente_id', 'criado_em'],
});
