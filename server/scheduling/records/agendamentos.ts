import type { StatusAgendamento, TipoRecorrencia } from '../../../src/renderer/scheduling/agendamento-record.ts';
import { type NewRecord, recordKind, type StoredRecord } from '../../frame/record-kind.ts';

export interface Agendamento extends StoredRecord {
  /** A comanda that was opened without an appointment. It takes no time on the agenda. */
  avulso: boolean;
  /** Of the billed comanda. */
  venda_id: string | null;
  cliente_id: string | null;
  /** As they were given when it was made. */
  cliente_nome: string;
  cliente_telefone: string | null;
  servico_id: string | null;
  /** As it was booked: the service may be deleted since. */
  servico_nome: string | null;
  /** Of a comanda without an appointment: the member of staff who opened it. */
  colaborador_id: string | null;
  serie_recorrencia_id: string | null;
  recorrencia_tipo: TipoRecorrencia | null;
  recorrencia_indice: number | null;
  /** yyyy-mm-dd. */
  data_agendamento: string;
  /** hh:mm. */
  hora_agendamento_inicio: string;
  hora_agendamento_fim: string | null;
  status: StatusAgendamento;
  observacoes: string | null;
  /** In reais: the service's price, and once it is billed the comanda's total. */
  valor: number | null;
}

export const agendamentos = recordKind<Agendamento>('agendamentos', {
  indexes: ['data_agendamento', 'cliente_id', 'serie_recorrencia_id'],
  search: ['cliente_nome', 'cliente_telefone'],
});

export function newAgendamento(
  given: Pick<Agendamento, 'cliente_nome' | 'data_agendamento' | 'hora_agendamento_inicio'> & Partial<Agendamento>,
): NewRecord<Agendamento> {
  return {
    avulso: false,
    venda_id: null,
    cliente_id: null,
    cliente_telefone: null,
    servico_id: null,
    servico_nome: null,
    colaborador_id: null,
    serie_recorrencia_id: null,
    recorrencia_tipo: null,
    recorrencia_indice: null,
    hora_agendamento_fim: null,
    status: 'confirmado',
    observacoes: null,
    valor: null,
    ...given,
  };
}
