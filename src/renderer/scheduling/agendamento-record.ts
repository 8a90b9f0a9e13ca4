import { finiteNumber } from '../data/numbers.ts';
import { receivedList } from '../data/received-list.ts';
import { searchKey } from '../data/search-text.ts';

/** One appointment. Ids are texts, amounts are in reais. */
export interface Agendamento {
  id: string;
  /** A comanda that was opened for a customer without an appointment. */
  avulso: boolean;
  /** The sale that its comanda became: the comanda is closed then. */
  venda_id: string | null;
  cliente_id: string | null;
  servico_id: string | null;
  /** Who performs it. */
  colaborador_id: string | null;
  serie_recorrencia_id: string | null;
  recorrencia_tipo: TipoRecorrencia | null;
  /** 0 for the first of its series. */
  recorrencia_indice: number | null;
  /** yyyy-mm-dd. */
  data_agendamento: string;
  /** hh:mm. */
  hora_agendamento_inicio: string;
  hora_agendamento_fim: string | null;
  status: StatusAgendamento;
  observacoes: string | null;
  valor: number | null;
  /** Who pays. Whoever books online may give the number of a relative, who is the registered one then. */
  cliente: { id: string | null; nome: string; telefone: string | null; email: string | null; cpf: string | null };
  /** Who was named at the booking. */
  cliente_nome: string;
  servico: { id: string | null; nome: string; preco: number | null; tempo_estimado_minutos: number | null };
  colaborador: { id: string | null; nome: string };
  criado_em?: string;
  atualizado_em?: string;
}

export type StatusAgendamento = 'pendente' | 'confirmado' | 'concluido' | 'nao_compareceu' | 'cancelado';
export type TipoRecorrencia = 'semanal' | 'quinzenal' | 'mensal';

export interface AgendamentoHorario {
  data_agendamento: string;
  hora_agendamento_inicio: string;
  hora_agendamento_fim: string;
}

export interface NovoAgendamento extends AgendamentoHorario {
  cliente_id: string;
  servico_id: string;
  colaborador_id: string;
  observacoes: string | null;
  status: 'confirmado';
  recorrencia: RecorrenciaAgendamento | null;
  /** Confirmation and reminders for the customer. */
  criar_notificacoes: boolean;
}

export interface RecorrenciaAgendamento {
  tipo: TipoRecorrencia;
  /** The first one included, as in `ocorrencias`. */
  quantidade: number;
  ocorrencias: AgendamentoHorario[];
}

/** A comanda for a customer who came without an appointment. */
export interface NovaComandaAvulsa extends AgendamentoHorario {
  cliente_id?: string;
  cliente_nome: string;
  cliente_telefone?: string;
  status: 'confirmado';
  avulso: true;
}

/** A status, or another time and perhaps another member of staff. */
export type AgendamentoEdicao =
  { status: StatusAgendamento } | (AgendamentoHorario & { colaborador_id?: string; status?: 'confirmado' });

export interface ResultadoCriacaoAgendamento {
  mensagem: string;
  recorrencia: boolean;
  criados: number;
  serie_recorrencia_id: string | null;
  conflitos: ConflitoAgendamento[];
  agendamentos: Agendamento[];
}

/** A date of a series that couldn't be booked, and why. */
export interface ConflitoAgendamento {
  data_agendamento: string;
  mensagem: string;
}

type Id = string | number | null;

/** Customer, service and member of staff come nested or flat, or both. */
export interface AgendamentoRecebido {
  id: string | number;
  avulso?: boolean | null;
  venda_id?: Id;
  cliente_id?: Id;
  servico_id?: Id;
  colaborador_id?: Id;
  serie_recorrencia_id?: Id;
  recorrencia_tipo?: TipoRecorrencia | null;
  recorrencia_indice?: number | null;
  data_agendamento: string;
  hora_agendamento_inicio?: string | null;
  /** Of older records. */
  hora_agendamento?: string | null;
  hora_agendamento_fim?: string | null;
  status: StatusAgendamento;
  observacoes?: string | null;
  valor?: number | string | null;
  cliente?: {
    id?: Id;
    nome?: string | null;
    telefone?: string | null;
    email?: string | null;
    cpf?: string | null;
    cpf_cnpj?: string | null;
  } | null;
  cliente_nome?: string | null;
  cliente_telefone?: string | null;
  cliente_email?: string | null;
  servico?: {
    id?: Id;
    nome?: string | null;
    preco?: number | string | null;
    tempo_estimado_minutos?: number | null;
  } | null;
  servico_nome?: string | null;
  tempo_estimado_minutos?: number | null;
  colaborador?: { id?: Id; nome?: string | null } | null;
  colaborador_nome?: string | null;
  criado_em?: string;
  atualizado_em?: string;
}

export type CriacaoRecebida =
  | AgendamentoRecebido
  | (Partial<Omit<ResultadoCriacaoAgendamento, 'agendamentos' | 'conflitos'>> & {
      agendamentos: AgendamentoRecebido[];
      conflitos?: Partial<ConflitoAgendamento>[];
    });

const NAO_INFORMADO = {
  cliente: 'Cliente não informado',
  servico: 'Serviço não informado',
  colaborador: 'Colaborador não informado',
};

export function normalizeAgendamento(received: AgendamentoRecebido): Agendamento {
  const { cliente, servico, colaborador } = received;
  const servicoId = textId(servico?.id) ?? textId(received.servico_id);
  return {
    id: String(received.id),
    avulso: Boolean(received.avulso),
    venda_id: textId(received.venda_id),
    cliente_id: textId(received.cliente_id),
    servico_id: servicoId,
    colaborador_id: textId(received.colaborador_id) ?? textId(colaborador?.id),
    serie_recorrencia_id: textId(received.serie_recorrencia_id),
    recorrencia_tipo: received.recorrencia_tipo || null,
    recorrencia_indice: received.recorrencia_indice ?? null,
    // Some answers carry midnight with the day, in a zone that would shift it.
    data_agendamento: (received.data_agendamento ?? '').split('T')[0] ?? '',
    hora_agendamento_inicio: received.hora_agendamento_inicio || received.hora_agendamento || '',
    hora_agendamento_fim: received.hora_agendamento_fim || null,
    status: received.status,
    observacoes: received.observacoes ?? null,
    valor: reais(received.valor),
    cliente: {
      id: textId(cliente?.id) ?? textId(received.cliente_id),
      nome: cliente?.nome || received.cliente_nome || NAO_INFORMADO.cliente,
      telefone: cliente?.telefone || received.cliente_telefone || null,
      email: cliente?.email || received.cliente_email || null,
      cpf: cliente?.cpf || cliente?.cpf_cnpj || null,
    },
    cliente_nome: received.cliente_nome || cliente?.nome || NAO_INFORMADO.cliente,
    servico: {
      id: servicoId,
      nome: servico?.nome || received.servico_nome || NAO_INFORMADO.servico,
      preco: reais(servico?.preco),
      tempo_estimado_minutos: servico?.tempo_estimado_minutos ?? received.tempo_estimado_minutos ?? null,
    },
    colaborador: {
      id: textId(colaborador?.id) ?? textId(received.colaborador_id),
      nome: colaborador?.nome || received.colaborador_nome || NAO_INFORMADO.colaborador,
    },
    criado_em: received.criado_em,
    atualizado_em: received.atualizado_em,
  };
}

/** The answer to a change may leave out the people and the service, which the screen knows already. */
export function withKnownNames(answer: Agendamento, known: Agendamento): Agendamento {
  return {
    ...answer,
    cliente: answer.cliente.nome === NAO_INFORMADO.cliente ? known.cliente : answer.cliente,
    cliente_nome: answer.cliente_nome === NAO_INFORMADO.cliente ? known.cliente_nome : answer.cliente_nome,
    servico: answer.servico.nome === NAO_INFORMADO.servico ? known.servico : answer.servico,
    colaborador: answer.colaborador.nome === NAO_INFORMADO.colaborador ? known.colaborador : answer.colaborador,
  };
}

export function normalizeCriacaoAgendamento(received: CriacaoRecebida): ResultadoCriacaoAgendamento {
  if (!('agendamentos' in received && Array.isArray(received.agendamentos))) {
    return {
      mensagem: 'Agendamento criado com sucesso.',
      recorrencia: false,
      criados: 1,
      serie_recorrencia_id: null,
      conflitos: [],
      agendamentos: [normalizeAgendamento(received as AgendamentoRecebido)],
    };
  }
  return {
    mensagem: received.mensagem || 'Agendamento(s) criado(s) com sucesso.',
    recorrencia: Boolean(received.recorrencia),
    criados: finiteNumber(received.criados ?? received.agendamentos.length),
    serie_recorrencia_id: textId(received.serie_recorrencia_id),
    conflitos: receivedList(received.conflitos).map(({ data_agendamento, mensagem }) => ({
      data_agendamento: data_agendamento ?? '',
      mensagem: mensagem || 'Horário indisponível.',
    })),
    agendamentos: received.agendamentos.map(normalizeAgendamento),
  };
}

/** Who comes, and under whose name they are registered where that is somebody else's. */
export function customerNames({ cliente, cliente_nome }: Pick<Agendamento, 'cliente' | 'cliente_nome'>): string {
  const registered = new Set(wordsOf(cliente.nome));
  const isRegistered = wordsOf(cliente_nome).every((word) => registered.has(word));
  return isRegistered ? cliente.nome : `${cliente_nome.trim()} (${cliente.nome})`;
}

function wordsOf(name: string): string[] {
  return searchKey(name).split(/\s+/).filter(Boolean);
}

/** On this device's clock. */
export function appointmentStart({
  data_agendamento,
  hora_agendamento_inicio,
}: Pick<Agendamento, 'data_agendamento' | 'hora_agendamento_inicio'>): Date {
  return new Date(`${data_agendamento}T${(hora_agendamento_inicio || '00:00').slice(0, 'hh:mm'.length)}`);
}

function textId(id: Id | undefined): string | null {
  return id === null || id === undefined || id === '' ? null : String(id);
}

function reais(value: number | string | null | undefined): number | null {
  return value === null || value === undefined || value === '' ? null : finiteNumber(value);
}
