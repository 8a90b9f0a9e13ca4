/*
 * Declares option groups, which hold their options inside them, and the links that offer a group
 * on a product. Limits and order sit on the link, so one group can be required for one product and
 * optional for another.
 */
import type { TipoCalculoComponentes } from '../../../src/renderer/products/grupo-componentes-record.ts';
import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';

export interface GrupoComponentes extends StoredRecord {
  nome: string;
  descricao: string | null;
  ativo: boolean;
  tipo_calculo: TipoCalculoComponentes;
  componentes: Componente[];
}

export interface Componente {
  id: string;
  nome: string;
  descricao: string | null;
  preco_adicional_centavos: number;
  ativo: boolean;
  ordem: number;
}

/** A group as one product offers it. */
export interface VinculoComponentes extends StoredRecord {
  produto_id: string;
  grupo_id: string;
  obrigatorio: boolean;
  minimo_escolhas: number;
  maximo_escolhas: number;
  ordem: number;
  ativo: boolean;
}

export const gruposComponentes = recordKind<GrupoComponentes>('grupos_componentes', { search: ['nome'] });

/**
 * Looked up by product when links are replaced, and by group when a group is deleted.
 */
export const vinculosComponentes = recordKind<VinculoComponentes>('produtos_grupos_componentes', {
  indexes: ['produto_id', 'grupo_id'],
});
