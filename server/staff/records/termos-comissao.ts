import type { FaixaComissao } from '../../../src/renderer/staff/comissao-record.ts';
import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';
import type { Colaborador } from './colaboradores.ts';

/** How what a member sells earns commission. */
export interface RegrasComissao
  extends Pick<
    Colaborador,
    | 'modo_comissao'
    | 'comissao'
    | 'comissao_faturamento_total_percentual'
    | 'comissiona_servicos'
    | 'comissiona_produtos'
    | 'repasse_taxa_pagamento'
    | 'repasse_taxa_tipo'
    | 'repasse_taxa_valor'
  > {
  /** Those in force, lowest limit first. */
  faixas: Pick<FaixaComissao, 'valor_limite_centavos' | 'percentual'>[];
  /** The member has left: nothing is earned. */
  saiu: boolean;
}

/** The rules that hold from a time on, until those that follow. */
export interface TermosComissao extends RegrasComissao, StoredRecord {
  colaborador_id: string;
  /** ISO; empty on the oldest ones, which hold for all that was sold before. */
  desde: string;
}

export const termosComissao = recordKind<TermosComissao>('termos_comissao', { indexes: ['colaborador_id'] });
