/*
 * Reads and writes quotes over the API and wraps the list and the single quote as React Query
 * options. Both cache keys begin with orcamentosKey and the current company id, so invalidating
 * orcamentosKey reaches lists and single quotes alike, while each company's entries stay apart.
 * Quotes that are read, created or edited come back through normalizeOrcamento, and drafts and
 * edits go out through toApiOrcamento. The writes don't touch the query cache: whoever calls them
 * has to refresh it.
 */
import { queryOptions } from '@tanstack/react-query';
import { unlessAlreadyDone } from '../data/already-done.ts';
import { apiClient } from '../data/api-client.ts';
import { deleteRecord } from '../data/delete-record.ts';
import { filledFields } from '../data/filled-fields.ts';
import { pathSegment } from '../data/path-segment.ts';
import { getCompanyId } from '../data/session/session.ts';
import type { EditMarks } from '../shell/form/use-latest-record.ts';
import {
  type NovoOrcamento,
  normalizeOrcamento,
  type Orcamento,
  type OrcamentoEdicao,
  type OrcamentoListaPaginada,
  type OrcamentoStatus,
  toApiOrcamento,
  type UltimaVendaProduto,
} from './orcamento-record.ts';
import type { OrdemServico } from './ordem-servico-record.ts';

/** Of every quote and every list of them. */
export const orcamentosKey = ['orcamentos'];

/**
 * The filter joins the key just as it was passed, before listarOrcamentos fills in its defaults. A
 * call without a page and one with page 1 ask for the same rows but are cached as two entries.
 */
export const orcamentosQuery = (...filter: Parameters<typeof listarOrcamentos>) =>
  queryOptions({
    queryKey: [...orcamentosKey, getCompanyId(), 'lista', ...filter],
    queryFn: () => listarOrcamentos(...filter),
  });

/** Not kept after its dialog: the next one must not print the quote as it was before an edit. */
export const orcamentoQuery = (id: string) =>
  queryOptions({
    queryKey: [...orcamentosKey, getCompanyId(), id],
    queryFn: () => obterOrcamento(id),
    gcTime: 0,
  });

/** Newest first. `status` may name several, separated by commas. */
export async function listarOrcamentos(
  search?: string,
  status?: string,
  page = 1,
  limit = 100,
): Promise<OrcamentoListaPaginada> {
  // Page and limit stand outside filledFields, so they go with every request, even when there is
  // nothing to filter by.
  const params = { ...filledFields({ search, status }), page, limit };
  // An empty body becomes {}, as destructuring null would throw.
  const { data, pagination } =
    (await apiClient.get<Partial<OrcamentoListaPaginada> | null>('/orcamentos', { params })).data ?? {};
  // The caller gets a full page object whatever came back. With an empty answer to page 2 and
  // limit 50, it is no rows, page 2, limit 50, total 0 and pages 1. Number() also turns counts
  // sent as text into numbers.
  return {
    data: Array.isArray(data) ? data.map(normalizeOrcamento) : [],
    pagination: {
      page: Number(pagination?.page ?? page),
      limit: Number(pagination?.limit ?? limit),
      total: Number(pagination?.total ?? 0),
      pages: Number(pagination?.pages ?? 1),
    },
  };
}

export async function obterOrcamento(id: string): Promise<Orcamento> {
  const { data } = await apiClient.get<Orcamento | null>(orcamentoPath(id));
  // An empty body ends as an error here, so callers get a quote or a rejection, never null.
  if (!data) throw new Error('Orçamento não encontrado.');
  return normalizeOrcamento(data);
}

export async function criarOrcamento(orcamento: NovoOrcamento): Promise<Orcamento> {
  return normalizeOrcamento((await apiClient.post<Orcamento>('/orcamentos', toApiOrcamento(orcamento))).data);
}

export async function atualizarOrcamento(id: string, changes: OrcamentoEdicao & EditMarks): Promise<Orcamento> {
  return normalizeOrcamento((await apiClient.patch<Orcamento>(orcamentoPath(id), toApiOrcamento(changes))).data);
}

/** `sem_converter`: a sale has billed the quote already. */
export async function atualizarStatusOrcamento(
  id: string,
  status: OrcamentoStatus,
  extra: { sem_converter?: true } = {},
): Promise<unknown> {
  // The answer isn't normalised as a quote, hence the unknown type: read the quote again for its
  // new state.
  return (await apiClient.patch(`${orcamentoPath(id)}/status`, { status, ...extra })).data;
}

export async function excluirOrcamento(id: string): Promise<void> {
  await deleteRecord(orcamentoPath(id));
}

/** Cancels its sale as well: the one that the user was told of, or none. */
export async function cancelarOrcamento(
  { id, venda_id }: Pick<Orcamento, 'id' | 'venda_id'>,
  { motivo, senha_proprietario }: { motivo: string; senha_proprietario: string },
): Promise<{ orcamento?: Orcamento; mensagem?: string }> {
  // The second callback reads the quote afresh and holds when its status is already "cancelado".
  // The venda_id sent is the one in the caller's copy, not in a fresh read, so a sale made since
  // then isn't named.
  const answer = await unlessAlreadyDone(
    () => apiClient.post(`${orcamentoPath(id)}/cancelar`, { motivo, senha_proprietario, venda_id }),
    async () => (await obterOrcamento(id)).status === 'cancelado',
  );
  // With no answer or an empty body this is {}, so callers must cope with neither a quote nor a
  // message.
  const data = answer?.data ?? {};
  return data.orcamento ? { ...data, orcamento: normalizeOrcamento(data.orcamento) } : data;
}

export async function converterOrcamentoEmOS(
  id: string,
  colaborador_id?: string,
  prazo_entrega?: string,
  diagnostico?: string,
): Promise<OrdemServico> {
  const details = filledFields({ colaborador_id, prazo_entrega, diagnostico });
  // What comes back is a service order, cached under ordensServicoKey: refreshing the quotes alone
  // won't show it in the service order lists.
  return (await apiClient.post<OrdemServico>(`${orcamentoPath(id)}/converter-os`, details)).data;
}

/** Answers with the number it went to. Fails with the `codigo` WHATSAPP_DESCONECTADO while the company's is not connected. */
export async function enviarOrcamentoWhatsapp(
  id: string,
  message: { html: string; mensagem: string },
): Promise<{ numero: string }> {
  return (await apiClient.post<{ numero: string }>(`${orcamentoPath(id)}/enviar-whatsapp`, message)).data;
}

/** Null also when it can't be found out. */
export async function buscarUltimaVendaProduto(
  produto_id: string,
  cliente_id?: string,
): Promise<UltimaVendaProduto | null> {
  const params = { produto_id, ...filledFields({ cliente_id }) };
  try {
    return (await apiClient.get<UltimaVendaProduto | null>('/vendas/ultima-venda-produto', { params })).data || null;
  } catch {
    // A failed request looks the same as a product without a sale, so callers need no catch but
    // can't tell the two apart.
    return null;
  }
}

function orcamentoPath(id: string): string {
  return `/orcamentos/${pathSegment(id)}`;
}
