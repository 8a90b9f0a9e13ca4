/*
 * Holds a company's scheduling settings, with defaults that apply until it saves its own.
 */
import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';
import type { Records } from '../../frame/records.ts';

export interface ConfiguracoesAgendamento {
  intervalo_minutos: number;
  mostrar_preco: boolean;
  agrupar_por_categoria: boolean;
  colaborador_ver_agendamentos: 'proprio' | 'todos';
  /** The last part of the public page's address. */
  link_agendamento: string;
  link_ativado: boolean;
}

export const configuracoesAgendamento = recordKind<ConfiguracoesAgendamento & StoredRecord>(
  'configuracoes_agendamento',
);

export const initialSchedulingSettings: ConfiguracoesAgendamento = {
  intervalo_minutos: 30,
  mostrar_preco: true,
  agrupar_por_categoria: false,
  colaborador_ver_agendamentos: 'proprio',
  link_agendamento: '',
  link_ativado: false,
};

export function schedulingSettings(company: Records): ConfiguracoesAgendamento {
  // Stored fields win over the defaults, and a field the record lacks keeps its default. The
  // result also carries the record's own fields, such as its id, when there is a record.
  return { ...initialSchedulingSettings, ...company.first(configuracoesAgendamento, {}) };
}
