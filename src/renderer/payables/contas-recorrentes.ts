import { queryOptions } from '@tanstack/react-query';
import { apiClient } from '../data/api-client.ts';
import { parseDateBr } from '../data/dates.ts';
import { deleteRecord } from '../data/delete-record.ts';
import { pathSegment } from '../data/path-segment.ts';
import { queryClient } from '../data/query-client.ts';
import { receivedList } from '../data/received-list.ts';
import { getCompanyId } from '../data/session/session.ts';
import { storedIn } from '../data/stored-in.ts';
import type { ContaPagarRecorrente, ContaPagarRecorrentePayload } from './conta-recorrente-record.ts';
import { contasPagarKey } from './contas-pagar.ts';

const contasRecorrentesKey = ['contas-pagar-recorrente'];

export const contasRecorrentesQuery = () =>
  queryOptions({ queryKey: [...contasRecorrentesKey, getCompanyId()], queryFn: listarContasPagarRecorrentes });

/** A rule makes bills. */
export function refreshRules(): void {
  for (const queryKey of [contasRecorrentesKey, contasPagarKey]) void queryClient.invalidateQueries({ queryKey });
}

async function listarContasPagarRecorrentes(): Promise<ContaPagarRecorrente[]> {
  return receivedList((await apiClient.get<ContaPagarRecorrente[]>('/contas-pagar/recorrente')).data);
}

export async function criarContaPagarRecorrente(regra: ContaPagarRecorrentePayload): Promise<void> {
  await apiClient.post('/contas-pagar/recorrente', regra);
}

/** The route replaces the rule, so its body is made from the rule as it is stored by then. */
export async function atualizarContaPagarRecorrente(
  id: string,
  bodyOf: (regra: ContaPagarRecorrente) => ContaPagarRecorrentePayload,
): Promise<void> {
  const body = bodyOf(storedIn(await listarContasPagarRecorrentes(), id, 'Esta recorrência já foi excluída.'));
  const primeira_data = parseDateBr(`${body.primeira_data}T00:00`).toISOString();
  await apiClient.put(rulePath(id), { ...body, primeira_data });
}

export async function excluirContaPagarRecorrente(id: string): Promise<void> {
  await deleteRecord(rulePath(id));
}

function rulePath(id: string): string {
  return `/contas-pagar/recorrente/${pathSegment(id)}`;
}
