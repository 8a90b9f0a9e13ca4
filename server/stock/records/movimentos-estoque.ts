import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';

export interface MovimentoEstoque extends StoredRecord {
  produto_id: string;
  /** The owner, whoever did it. */
  usuario_id: string;
  tipo: 'entrada' | 'saida' | 'prejuizo' | 'alocacao_contrato' | 'liberacao_contrato';
  /** Without a sign. */
  quantidade: number;
  motivo: string;
  /** Of a purchase. */
  data_compra: string | null;
  custo_unitario_centavos: number | null;
  /** Of a sale. */
  valor_unitario_centavos: number | null;
  /** Of a change that may come again. */
  ajuste_id?: string;
}

export const movimentosEstoque = recordKind<MovimentoEstoque>('movimentos_estoque', {
  indexes: ['produto_id', 'criado_em'],
});
