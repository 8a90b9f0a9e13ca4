import { queryOptions } from '@tanstack/react-query';
import { apiClient } from '../data/api-client.ts';
import { askAgain } from '../data/ask-again.ts';
import { deleteRecord } from '../data/delete-record.ts';
import { pathSegment } from '../data/path-segment.ts';
import type {
  ComandaFechamentoPayload,
  ComandaFechamentoResultado,
  ComandaPagamento,
  ComandaPagamentosParciaisPayload,
  ComandaPagamentosParciaisResultado,
  ComandaPagamentosParciaisResumo,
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
  // The last part closes the comanda, and its dialog with it.
  const { data } = await askAgain(() => apiClient.post<ComandaPagamentosParciaisResultado>(partialsPath(id), body));
  return { ...data, comanda: normalizeComanda(data.comanda) };
}

export async function estornarPagamentoParcial(id: string, pagamentoId: string): Promise<void> {
  await deleteRecord(`${partialsPath(id)}/${pathSegment(pagamentoId)}`);
}

export async function fecharComanda(id: string, body: ComandaFechamentoPayload): Promise<ComandaFechamentoResultado> {
  const { data } = await askAgain(() => apiClient.post<ComandaFechamentoResultado>(`${comandaPath(id)}/fechar`, body));
  return { ...data, comanda: normalizeComanda(data.comanda) };
}

/** One sale for all of them. The request carries no cover, fee or discount. */
export async function fecharComandasLote(body: {
  comanda_ids: readonly string[];
  pagamentos: readonly ComandaPagamento[];
  offline_id: string;
}): Promise<ComandaFechamentoResultado> {
  return (await askAgain(() => apiClient.post<ComandaFechamentoResultado>('/comandas/fechar-lote', body))).data;
}

function partialsPath(id: string): string {
  return `${comandaPath(id)}/pagamentos-parciais`;
}
