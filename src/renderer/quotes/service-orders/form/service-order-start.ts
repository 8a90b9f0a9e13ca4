/*
 * Gives the form its start: a stored order read by its id, or a blank one without any request when
 * there is no id; a failed read rejects.
 */
import { obterOrdemServico } from '../../ordens-servico.ts';
import { blankServiceOrder, type ServiceOrderStart, startOfServiceOrder } from './service-order-draft.ts';

export async function readServiceOrderStart(id: string | null): Promise<ServiceOrderStart> {
  return id ? startOfServiceOrder(await obterOrdemServico(id)) : blankServiceOrder();
}
