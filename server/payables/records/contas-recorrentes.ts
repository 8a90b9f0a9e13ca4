import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';
import type { ContaPagar } from './contas-pagar.ts';

/** A rule by which the same bill comes again. Its days are yyyy-mm-dd. */
export interface ContaRecorrente
  extends StoredRecord,
    Pick<
      ContaPagar,
      'descricao' | 'valor' | 'tipo_conta' | 'categoria_id' | 'fornecedor_id' | 'colaborador_id' | 'observacoes'
    > {
  frequencia: 'mensal' | 'semanal' | 'anual';
  dia: number;
  /** 0 is Sunday. */
  dias_semana: number[] | null;
  primeira_data: string;
  fim_data: string | null;
  /** The last day whose bills have been made; empty before the first one. */
  gerada_ate: string;
}

export const contasRecorrentes = recordKind<ContaRecorrente>('contas_pagar_recorrentes');
