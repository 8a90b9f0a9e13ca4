import { queryOptions } from '@tanstack/react-query';
import { getPedido } from '../board/pedidos.ts';
import type { Orcamento } from '../orcamento-record.ts';
import { obterOrcamento } from '../orcamentos.ts';
import { editableGeneralDiscount, editableLine, semDescontoGeral } from '../pricing/quote-pricing-rules.ts';
import type { QuoteLines } from '../pricing/use-quote-lines.ts';
import { draftOfPedido, draftOfQuote, emptyQuote, type QuoteDraft, renewed } from './quote-draft.ts';

/** What the wizard opens with. */
export interface QuoteStart {
  draft: QuoteDraft;
  lines: Pick<QuoteLines, 'itens' | 'descontoGeral'>;
  /** The quote's that is edited. */
  atualizado_em?: string;
}

export type AskedQuote = ReturnType<typeof askedQuote>;

/** Reads the address's query: `editar` or `clonar` name a quote, `pedido` the job that the quote is for. */
export function askedQuote(search: string) {
  const query = new URLSearchParams(search);
  const [editar, clonar, pedido] = ['editar', 'clonar', 'pedido'].map((name) => query.get(name) || null);
  const pedidoId = pedido ?? null;
  if (editar) return { ...editing, id: editar, pedidoId };
  if (clonar) return { ...cloning, id: clonar, pedidoId };
  return { ...creating, source: pedidoId ? ('pedido' as const) : null, id: pedidoId, pedidoId };
}

/** Read afresh for each opening, and once: what is read again meanwhile wipes nothing that was typed. */
export const quoteStartQuery = ({ source, id }: AskedQuote) =>
  queryOptions({
    queryKey: ['orcamento-em-edicao', source, id],
    queryFn: () => readStart({ source, id }),
    initialData: source ? undefined : blankQuote,
    staleTime: Number.POSITIVE_INFINITY,
    gcTime: 0,
  });

export function blankQuote(): QuoteStart {
  return { draft: emptyQuote(), lines: { itens: [], descontoGeral: semDescontoGeral } };
}

export async function readStart({ source, id }: Pick<AskedQuote, 'source' | 'id'>): Promise<QuoteStart> {
  if (source === 'pedido') return { ...blankQuote(), draft: draftOfPedido(await getPedido(id ?? '')) };
  if (!source) return blankQuote();
  const orcamento = await obterOrcamento(id ?? '');
  const start = startOfQuote(orcamento);
  return source === 'clonar'
    ? { ...start, draft: renewed(start.draft) }
    : { ...start, atualizado_em: orcamento.atualizado_em };
}

function startOfQuote(orcamento: Orcamento): QuoteStart {
  return {
    draft: draftOfQuote(orcamento),
    lines: {
      itens: (orcamento.itens ?? []).map(editableLine),
      descontoGeral: editableGeneralDiscount(orcamento),
    },
  };
}

const editing = {
  source: 'editar' as const,
  title: 'Editar Orçamento',
  subtitle: 'Altere as informações do orçamento',
  failure: 'Não foi possível carregar o orçamento para edição.',
};

const cloning = {
  source: 'clonar' as const,
  title: 'Clonar Orçamento',
  subtitle: 'Revise os dados copiados e crie um novo orçamento',
  failure: 'Não foi possível carregar o orçamento para clonagem.',
};

const creating = {
  title: 'Novo Orçamento',
  subtitle: 'Preencha as informações para criar um novo orçamento',
  failure: 'Não foi possível carregar o pedido.',
};
