import { queryOptions } from '@tanstack/react-query';
import { apiClient } from '../data/api-client.ts';
import { askAgain } from '../data/ask-again.ts';
import { deleteRecord } from '../data/delete-record.ts';
import { pathSegment } from '../data/path-segment.ts';
import { normalizeVendaGravada } from '../sale/venda-payload-record.ts';
import type {
  ComandaAdicionais,
  ComandaFechamentoPayload,
  ComandaFechamentoResultado,
  ComandaPagamento,
  ComandaPagamentosParciaisPayload,
  ComandaPagamentosParciaisResultado,
  ComandaPagamentosParciaisResumo,
  VendaDaComanda,
} from './comanda-fechamento-record.ts';
import { comandaPath, normalizeComanda } from './comandas.ts';

export const pagamentosParciaisKey = ['comanda-pagamentos-parciais'];

export const pagamentosParciaisQuery = (id: string) =>
  queryOptions({ queryKey: [...pagamentosParciaisKey, id], queryFn: () => listarPagamentosParciais(id) });

export async function listarPagamentosParciais(id: string): Promise<ComandaPagamentosParciaisResumo> {
  return (await apiClient.get<ComandaPagamentosParciaisResumo>(partialsPath(id))).data;
}

export async function registrarPagamentosParciais(
  id: string,
  body: ComandaPagamentosParciaisPayload,
): Promise<ComandaPagamentosParciaisResultado> {
  const { data } = await apiClient.post<ComandaPagamentosParciaisResultado>(partialsPath(id), body);
  return { ...withSaleMade(data), comanda: normalizeComanda(data.comanda) };
}

export async function estornarPagamentoParcial(id: string, pagamentoId: string): Promise<void> {
  await deleteRecord(`${partialsPath(id)}/${pathSegment(pagamentoId)}`);
}

export async function fecharComanda(id: string, body: ComandaFechamentoPayload): Promise<ComandaFechamentoResultado> {
  const { data } = await askAgain(() => apiClient.post<ComandaFechamentoResultado>(`${comandaPath(id)}/fechar`, body));
  return { ...withSaleMade(data), comanda: normalizeComanda(data.comanda) };
}

/** One sale for all of them. The payments cover the extras, also for a server that doesn't know these here. */
export async function fecharComandasLote(body: {
  comanda_ids: readonly string[];
  pagamentos: readonly ComandaPagamento[];
  adicionais: ComandaAdicionais;
  offline_id: string;
}): Promise<ComandaFechamentoResultado> {
  const { data } = await askAgain(() => apiClient.post<ComandaFechamentoResultado>('/comandas/fechar-lote', body));
  return withSaleMade(data);
}

function withSaleMade<Answer extends { venda: VendaDaComanda | null }>(answer: Answer): Answer {
  return { ...answer, venda: answer.venda && normalizeVendaGravada(answer.venda) };
}

function partialsPath(id: string): string {
  return `${comandaPath(id)}/pagamentos-parciais`;
}
