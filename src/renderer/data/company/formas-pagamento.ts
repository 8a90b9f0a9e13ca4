/*
 * Lists the company's payment forms and switches them on or off, with separate routes for online
 * use. The list of forms to take and the list for the settings have their own cache keys, as their
 * contents differ. The switches return nothing, so a list on the screen shows the change only once
 * it is loaded again or updated by the caller.
 */
import { queryOptions } from '@tanstack/react-query';
import { apiClient } from '../api-client.ts';
import { isOfflineMode } from '../offline-mode.ts';
import { getCompanyId } from '../session/session.ts';
import { type FormaPagamento, type TipoTaxa, worksOffline } from './formas-pagamento-record.ts';

export const formasPagamentoQuery = () =>
  queryOptions({ queryKey: ['formas-pagamento', getCompanyId()], queryFn: listarFormasPagamento });

export const todasFormasPagamentoQuery = () =>
  queryOptions({ queryKey: ['formas-pagamento-todas', getCompanyId()], queryFn: listarTodasFormasPagamento });

/** Those that can be taken now. */
export async function listarFormasPagamento(): Promise<FormaPagamento[]> {
  const { data } = await apiClient.get<FormaPagamento[]>('/pagamentos/formas');
  // The filter runs on loading, so a cached list changes with the connection only when the query
  // runs again. Offline, dinheiro stays and PIX_ONLINE goes. An answer that is no array is passed
  // on as it is, since `filter` would throw on it.
  return isOfflineMode() && Array.isArray(data) ? data.filter(worksOffline) : data;
}

/** Switched on or not. */
export async function listarTodasFormasPagamento(): Promise<FormaPagamento[]> {
  return (await apiClient.get<FormaPagamento[]>('/pagamentos/formas', { params: { todas: 1 } })).data;
}

/** Also saves the fee; without one, the fee stays. */
export async function ativarFormaPagamento(
  formaPagamentoId: string,
  taxa_mensal?: number | null,
  taxa_mensal_tipo?: TipoTaxa,
): Promise<void> {
  // A fee that is left out is undefined and drops out of the JSON body, whereas null is sent as
  // null.
  await apiClient.post('/pagamentos/ativar', { formaPagamentoId, taxa_mensal, taxa_mensal_tipo });
}

export async function desativarFormaPagamento(formaPagamentoId: string): Promise<void> {
  await apiClient.post('/pagamentos/desativar', { formaPagamentoId });
}

export async function ativarFormaPagamentoOnline(formaPagamentoId: string): Promise<void> {
  await apiClient.post('/pagamentos/ativar-online', { formaPagamentoId });
}

export async function desativarFormaPagamentoOnline(formaPagamentoId: string): Promise<void> {
  await apiClient.post('/pagamentos/desativar-online', { formaPagamentoId });
}
