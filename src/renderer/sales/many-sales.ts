import { apiErrorMessage } from '../data/api-error.ts';
import { queryClient } from '../data/query-client.ts';
import { sixAtATime } from '../data/six-at-a-time.ts';
import { toast } from '../shell/ui/toast.ts';
import type { VendaDetalhe } from './venda-record.ts';
import { saleDetailQuery } from './vendas.ts';

/** For a receipt that must have them all. Null when one could not be read; the user has been told by then. */
export async function readSalesToPrint(ids: readonly string[]): Promise<VendaDetalhe[] | null> {
  try {
    return await readSales(ids);
  } catch (error) {
    toast.error('Erro ao imprimir', apiErrorMessage(error));
    return null;
  }
}

/** Reads the sales anew and answers them in the order given. The first failure ends the reading. */
export function readSales(ids: readonly string[]): Promise<VendaDetalhe[]> {
  return sixAtATime(ids, readSale);
}

export async function readSale(id: string): Promise<VendaDetalhe> {
  const sale = await queryClient.fetchQuery(saleDetailQuery(id));
  if (!sale) throw new Error('Venda não encontrada.');
  return sale;
}
