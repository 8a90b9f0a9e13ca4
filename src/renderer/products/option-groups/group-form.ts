import { newId } from '../../data/new-id.ts';
import { changedFields } from '../../shell/form/changed-fields.ts';
import { withListChanges } from '../../shell/form/list-changes.ts';
import type { CheckedForm } from '../../shell/form/use-form.ts';
import type { GrupoComponentes, GrupoComponentesPayload, TipoCalculoComponentes } from '../grupo-componentes-record.ts';

export interface GroupForm {
  nome: string;
  tipo_calculo: TipoCalculoComponentes;
  /** Never empty. */
  rows: OptionRow[];
}

export interface OptionRow {
  key: string;
  /** Of an option that is stored. */
  id?: string;
  nome: string;
  descricao: string;
  centavos: number | null;
  ativo: boolean;
}

export function groupFormOf(grupo?: GrupoComponentes | null): GroupForm {
  const rows = (grupo?.componentes ?? []).map(({ id, nome, descricao, preco_adicional_centavos, ativo }) => ({
    key: id,
    id,
    nome,
    descricao,
    centavos: preco_adicional_centavos,
    ativo,
  }));
  return { nome: grupo?.nome ?? '', tipo_calculo: grupo?.tipo_calculo ?? 'soma', rows: atLeastOneRow(rows) };
}

export function atLeastOneRow(rows: OptionRow[]): OptionRow[] {
  return rows.length > 0 ? rows : [emptyRow()];
}

export function emptyRow(): OptionRow {
  return { key: newId(), nome: '', descricao: '', centavos: null, ativo: true };
}

/** Rows without a name are left out, whatever else they hold. */
export function checkGroup({ nome, tipo_calculo, rows }: GroupForm): CheckedForm<GroupForm, GrupoComponentesPayload> {
  const componentes = rows
    .filter((row) => row.nome.trim())
    .map((row, ordem) => ({
      id: row.id,
      nome: row.nome.trim(),
      descricao: row.descricao.trim() || null,
      preco_adicional_centavos: row.centavos ?? 0,
      ativo: row.ativo,
      ordem,
    }));
  return {
    body: { nome: nome.trim(), tipo_calculo, componentes },
    errors: {
      nome: nome.trim() ? null : 'Informe o nome do grupo.',
      rows: componentes.length > 0 ? null : 'Adicione pelo menos um componente com nome.',
    },
  };
}

/** The group as it is stored, with what `body` changes of the group that the form was filled with. */
export function withGroupChanges(
  stored: GrupoComponentes,
  filledWith: GrupoComponentes,
  body: GrupoComponentesPayload,
): GrupoComponentesPayload {
  const { componentes: now, ...group } = checkGroup(groupFormOf(stored)).body;
  const { componentes: before, ...groupBefore } = checkGroup(groupFormOf(filledWith)).body;
  const { componentes: typed, ...typedGroup } = body;
  const componentes = withListChanges({ stored: now, before, typed, idOf: ({ id }) => id, markOf: ({ nome }) => nome });
  return { ...group, ...changedFields(groupBefore, typedGroup), componentes };
}
