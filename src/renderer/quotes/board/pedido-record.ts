import { formatDateBR } from '../../data/dates.ts';
import { finiteNumber } from '../../data/numbers.ts';
import { normalizeSearchText } from '../../data/search-text.ts';
import type { OrcamentoStatus } from '../orcamento-record.ts';
import type { OrdemServicoStatus } from '../ordem-servico-record.ts';

/** A customer's job, from the first contact until it is done. It stands in one status, a column of the board. */
export interface Pedido {
  id: string;
  cliente_id: string;
  /** Who is responsible. */
  colaborador_id?: string | null;
  orcamento_id?: string | null;
  orcamento_status: OrcamentoStatus | null;
  /** The service order that the quote became. */
  os_id: string | null;
  os_status: OrdemServicoStatus | null;
  /** The status's name, where an answer gives that in place of its id. */
  status: string | null;
  status_id: string;
  status_codigo: string | null;
  status_descricao: string | null;
  origem: string | null;
  /** Of the next step, yyyy-mm-dd. */
  data_prevista: string | null;
  descricao: string | null;
  valor_previsto_centavos: number | null;
  cliente: { id: string; nome: string; telefone: string | null; email: string | null };
  colaborador: { id: string | null; nome: string | null };
  criado_em: string;
  atualizado_em: string;
}

export type PedidoRecebido = Pick<Pedido, 'id' | 'cliente_id' | 'status_id' | 'criado_em' | 'atualizado_em'> &
  Partial<Omit<Pedido, 'valor_previsto_centavos' | 'cliente' | 'colaborador'>> & {
    valor_previsto_centavos?: number | string | null;
    cliente?: Partial<Pedido['cliente']> | null;
    colaborador?: Partial<Pedido['colaborador']> | null;
  };

/** What the form sends. */
export interface NovoPedido {
  cliente_id: string;
  /** Only of a pedido that is edited. */
  colaborador_id?: string | null;
  origem: string;
  /** Left out where the company has no status. */
  status_id?: string;
  /** yyyy-mm-dd, or empty. */
  data_prevista: string;
  descricao: string;
  valor_previsto_centavos: number | null;
}

/** A column of the board. */
export interface StatusPedido {
  id: string;
  descricao: string;
  /** #rrggbb. */
  cor_hexa: string | null;
  /** "custom", or absent, for the company's own; the others can't be changed. */
  tipo?: string | null;
  /** "novo", "orcamento", "aprovado", "producao", "finalizado" and "cancelado" have a meaning. */
  codigo?: string | null;
  /** From 1 on. */
  ordem?: number | null;
  ativo?: boolean;
  excluido?: boolean;
  criado_em?: string | null;
}

export type NovoStatusPedido = { descricao: string; cor_hexa: string };

/** The first is a new pedido's. */
export const ORDER_ORIGINS = ['Whatsapp', 'Site', 'Indicação', 'Outros'] as const;

export function isCustomStatus({ tipo }: StatusPedido): boolean {
  return !tipo || tipo === 'custom';
}

export function formatOrderDate(date: string | null | undefined): string {
  return date ? formatDateBR(date) : 'Não definido';
}

export function normalizePedido(received: PedidoRecebido): Pedido {
  const { cliente, colaborador, valor_previsto_centavos: valor } = received;
  const status_descricao = received.status_descricao ?? received.status ?? null;
  return {
    ...received,
    orcamento_status: received.orcamento_status ?? null,
    os_id: received.os_id ?? null,
    os_status: received.os_status ?? null,
    status: received.status ?? null,
    status_codigo: received.status_codigo ?? statusSlug(status_descricao),
    status_descricao,
    origem: received.origem ?? null,
    data_prevista: received.data_prevista ?? null,
    descricao: received.descricao ?? null,
    valor_previsto_centavos: valor == null ? null : finiteNumber(valor),
    cliente: {
      id: cliente?.id ?? received.cliente_id,
      nome: cliente?.nome || 'Cliente não informado',
      telefone: cliente?.telefone ?? null,
      email: cliente?.email ?? null,
    },
    colaborador: { id: colaborador?.id ?? received.colaborador_id ?? null, nome: colaborador?.nome ?? null },
  };
}

/** The code of a status that has only a name: "Em análise" is em_analise. */
export function statusSlug(descricao: string | null | undefined): string | null {
  if (!descricao) return null;
  const known = slugs.get(descricao);
  if (known !== undefined) return known;
  const slug = normalizeSearchText(descricao)
    .replace(/[^a-z0-9]+/g, '_')
    .replace(/^_|_$/g, '');
  slugs.set(descricao, slug);
  return slug;
}

/** A board asks for the same few again and again. */
const slugs = new Map<string, string>();
