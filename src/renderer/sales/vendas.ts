import { queryOptions, skipToken } from '@tanstack/react-query';
import { unlessAlreadyDone } from '../data/already-done.ts';
import { apiClient } from '../data/api-client.ts';
import { filledFields } from '../data/filled-fields.ts';
import { getLargeAnswer } from '../data/large-answer.ts';
import { pathSegment } from '../data/path-segment.ts';
import { getCompanyId } from '../data/session/session.ts';
import {
  type ConsumidorVenda,
  normalizeVendaCriada,
  type VendaCriada,
  type VendaPayload,
} from '../sale/venda-payload-record.ts';
import { saleStanding } from './details/sale-standing.ts';
import {
  normalizeVendaDetalhe,
  normalizeVendasBusca,
  type TrocaItemPayload,
  type TrocaItemResultado,
  type VendaBusca,
  type VendaDetalhe,
  type VendaDetalheRecebida,
} from './venda-record.ts';

export interface VendasFilter {
  /** Part of the sale's number or of the customer's name. */
  q?: string;
  /** Both days included, yyyy-mm-dd. */
  startDate?: string;
  endDate?: string;
  /** Reais. */
  minValue?: number | string;
  maxValue?: number | string;
  /** Code of a payment method. */
  paymentMethod?: string;
  clienteId?: string;
  statusFilter?: string;
  responsavelVendaId?: string;
}

/** Of every search for sales. */
export const salesSearchKey = ['salesSearch'];

/** Of every sale read back. */
export const saleDetailKey = ['saleDetail'];

type OnFirstSales = (sales: VendaBusca[]) => void;

export const salesSearchQuery = (filter: VendasFilter, onFirstSales?: OnFirstSales) =>
  queryOptions({
    queryKey: [...salesSearchKey, getCompanyId(), filter],
    queryFn: ({ signal }) => searchVendas(filter, signal, onFirstSales),
    // An answer has no pages, and may hold a year of sales: too many to compare with the last one, or to keep for long.
    structuralSharing: false,
    gcTime: 10_000,
  });

/** Waits while no sale is chosen. */
export const saleDetailQuery = (vendaId: string | null | undefined) =>
  queryOptions({
    queryKey: [...saleDetailKey, vendaId],
    queryFn: vendaId ? () => buscarVendaPorId(vendaId) : skipToken,
  });

/** Newest first. Of very many, `onFirstSales` gets the newest while the rest is being read. */
export async function searchVendas(
  { responsavelVendaId, ...filter }: VendasFilter,
  signal?: AbortSignal,
  onFirstSales?: OnFirstSales,
): Promise<VendaBusca[]> {
  const params = filledFields({ ...filter, responsavel_venda_id: responsavelVendaId });
  const showFirst = onFirstSales && ((sales: VendaBusca[]) => onFirstSales(normalizeVendasBusca(sales)));
  const sales = await getLargeAnswer('/vendas/search', { params, signal }, showFirst);
  return Array.isArray(sales) ? normalizeVendasBusca(sales) : [];
}

/** Null when there is no connection and this station doesn't know the sale. */
export async function buscarVendaPorId(vendaId: string): Promise<VendaDetalhe | null> {
  const { data } = await apiClient.get<VendaDetalheRecebida | null>(salePath(vendaId));
  return data && normalizeVendaDetalhe(data);
}

export async function criarVenda(venda: VendaPayload): Promise<VendaCriada> {
  return normalizeVendaCriada((await apiClient.post<VendaCriada>('/vendas', venda)).data);
}

export async function vincularClienteVenda(vendaId: string, cliente_id: string): Promise<void> {
  await apiClient.patch(`${salePath(vendaId)}/cliente`, { cliente_id });
}

export async function atualizarConsumidorVenda(vendaId: string, consumidor: ConsumidorVenda): Promise<void> {
  await apiClient.patch(`${salePath(vendaId)}/consumidor`, consumidor);
}

/** Resolves when the server knows the password as the owner's. */
export async function validarSenhaProprietario(senha_proprietario: string): Promise<void> {
  await apiClient.post('/vendas/validar-senha-proprietario', { senha_proprietario });
}

/** `aviso` tells what the cancellation has left to do. */
export async function cancelarVenda(
  vendaId: string,
  motivo: string,
  senha_proprietario: string,
): Promise<{ aviso?: string }> {
  const answer = await unlessAlreadyDone(
    () => apiClient.post(`${salePath(vendaId)}/cancelar`, { motivo, senha_proprietario }),
    async () => {
      const { state } = saleStanding((await buscarVendaPorId(vendaId))?.pagamentos ?? []);
      return state === 'cancelled' || (state === 'refunded' && 'Esta venda já foi estornada.');
    },
  );
  return answer?.data ?? {};
}

export async function cancelarItensVenda(
  vendaId: string,
  item_ids: string[],
  motivo: string,
  senha_proprietario: string,
): Promise<{ aviso_estoque?: string }> {
  const body = { item_ids, motivo, senha_proprietario };
  const answer = await unlessAlreadyDone(
    () => apiClient.post(`${salePath(vendaId)}/itens/cancelar`, body),
    async () => {
      const sale = await buscarVendaPorId(vendaId);
      return sale !== null && !sale.itens.some(({ id }) => item_ids.includes(String(id)));
    },
  );
  return answer?.data ?? {};
}

export async function trocarItemVenda(
  vendaId: string,
  itemId: string,
  troca: TrocaItemPayload,
): Promise<TrocaItemResultado> {
  return (await apiClient.post(`${salePath(vendaId)}/itens/${pathSegment(itemId)}/trocar`, troca)).data;
}

/** Turns the whole sale into store credit of this customer. */
export async function estornarVenda(vendaId: string, clienteId: string): Promise<{ mensagem?: string }> {
  return (await apiClient.post(`${salePath(vendaId)}/estorno`, { clienteId })).data;
}

export async function corrigirFormaPagamento(
  vendaId: string,
  pagamentoId: string,
  metodo: string,
  senha_proprietario: string,
): Promise<void> {
  const path = `${salePath(vendaId)}/pagamentos/${pathSegment(pagamentoId)}/forma`;
  await apiClient.patch(path, { metodo, senha_proprietario });
}

function salePath(vendaId: string): string {
  return `/vendas/${pathSegment(vendaId)}`;
}
