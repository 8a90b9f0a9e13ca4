import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';

/** Money that a customer paid on a debt. */
export interface MovimentoCliente extends StoredRecord {
  tipo: 'abatimento';
  cliente_id: string | null;
  /** The owner, whoever took the money. */
  usuario_id: string;
  colaborador_id: string | null;
  /** In centavos. */
  valor: number;
  metodo: string;
  /** The part of `valor` that was paid with store credit. */
  pre_pago_centavos?: number;
  /** The part that was paid in cash. */
  dinheiro_centavos?: number;
  registrado_em: string;
  venda_id: string;
  numero_venda: number;
}

export const movimentosCliente = recordKind<MovimentoCliente>('movimentos_cliente', {
  indexes: ['registrado_em', 'cliente_id', 'venda_id'],
});
