import { queryOptions } from '@tanstack/react-query';
import { apiClient } from '../data/api-client.ts';
import { deleteRecord } from '../data/delete-record.ts';
import { pathSegment } from '../data/path-segment.ts';
import { queryClient } from '../data/query-client.ts';
import { receivedList } from '../data/received-list.ts';
import { getCompanyId } from '../data/session/session.ts';
import { storedIn } from '../data/stored-in.ts';
import type { ContaPagar, ContaPagarPayload, NovaContaPagar, StatusContaPagar } from './conta-pagar-record.ts';

/** Begins the key of every list of bills. */
export const contasPagarKey = ['contas-pagar'];

export const contasPagarQuery = (search: string) =>
  queryOptions({ queryKey: [...contasPagarKey, getCompanyId(), search], queryFn: () => listarContasPagar(search) });

/** Changes a bill in every list that has been read. */
export function changeListedConta(id: string, change: (conta: ContaPagar) => ContaPagar): void {
  queryClient.setQueriesData<ContaPagar[]>({ queryKey: contasPagarKey }, (contas) =>
    contas?.map((conta) => (conta.id === id ? change(conta) : conta)),
  );
}

export async function listarContasPagar(search: string): Promise<ContaPagar[]> {
  const params = search ? { search } : undefined;
  return receivedList((await apiClient.get<ContaPagar[]>('/contas-pagar', { params })).data);
}

export async function criarContaPagar(conta: NovaContaPagar): Promise<void> {
  await apiClient.post('/contas-pagar', conta);
}

/** The route replaces the bill, so its body is made from the bill as it is stored by then: others may have paid it. */
export async function atualizarContaPagar(id: string, bodyOf: (conta: ContaPagar) => ContaPagarPayload): Promise<void> {
  const conta = storedIn(await listarContasPagar(''), id, 'Esta conta já foi excluída.');
  await apiClient.put(contaPath(id), bodyOf(conta));
}

export async function atualizarStatusContaPagar(id: string, status: StatusContaPagar): Promise<void> {
  await apiClient.patch(`${contaPath(id)}/status`, { status });
}

export async function excluirContaPagar(id: string): Promise<void> {
  await deleteRecord(contaPath(id));
}

function contaPath(id: string): string {
  return `/contas-pagar/${pathSegment(id)}`;
}
