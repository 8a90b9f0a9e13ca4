import { queryOptions } from '@tanstack/react-query';
import { apiClient } from '../data/api-client.ts';
import { mayHaveBeenTaken } from '../data/api-error.ts';
import { formatDateBR } from '../data/dates.ts';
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

/** Of a bill that the screen shows with another status. */
export async function atualizarStatusContaPagar(id: string, status: StatusContaPagar): Promise<void> {
  const write = () => apiClient.patch(`${contaPath(id)}/status`, { status });
  await (status === 'pago' ? payOnce(id, write) : write());
}

/** Marks as paid what the screen shows as open. Whoever comes after somebody else hears so, and nothing is changed. */
export async function payOnce(id: string, pay: () => Promise<unknown>): Promise<void> {
  const stored = (await listarContasPagar('')).find((conta) => conta.id === id);
  if (stored?.status === 'pago' && !unanswered.has(id)) throw new AlreadyPaid(stored);
  try {
    await pay();
    unanswered.delete(id);
  } catch (error) {
    if (mayHaveBeenTaken(error)) unanswered.add(id);
    throw error;
  }
}

/** The bills whose payment got no answer: they may be stored as paid by that very try. */
const unanswered = new Set<string>();

export class AlreadyPaid extends Error {
  constructor({ data_pagamento }: ContaPagar) {
    super(`Esta conta já estava paga${data_pagamento ? ` desde ${formatDateBR(data_pagamento)}` : ''}.`);
  }
}

export async function excluirContaPagar(id: string): Promise<void> {
  await deleteRecord(contaPath(id));
}

function contaPath(id: string): string {
  return `/contas-pagar/${pathSegment(id)}`;
}
