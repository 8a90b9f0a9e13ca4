import type { PrintLogEntry, PrintReservationRequest } from '../../comandas/preparo-record.ts';
import { registrarHistoricoImpressaoPreparo, reservarAutoImpressaoPreparo } from './auto-print-calls.ts';
import { tellOwnTicket } from './own-tickets.ts';

/** What is to be printed once, whichever station hears of it first. Its key stands in the snapshot. */
export type AutoPrintGroup = Pick<
  PrintReservationRequest,
  'tipo_origem' | 'tipo_documento' | 'origem_id' | 'payload_snapshot'
>;

export interface ReservedPrint extends AutoPrintGroup {
  reserva_id: string | null;
}

/** Null when the group is printed already, or another station is at it. */
export async function reserveAutoPrint(group: AutoPrintGroup): Promise<ReservedPrint | null> {
  const { chave_grupo } = group.payload_snapshot;
  const answer = await reservarAutoImpressaoPreparo({ ...group, quantidade_vias: 1, chave_grupo });
  return answer.reservado ? { ...group, reserva_id: answer.historico?.id ?? null } : null;
}

/** Prints and logs how that went. Fails when nothing was printed: with `refusal` when `print` only said so. */
export async function printReserved(
  reserved: ReservedPrint,
  print: () => Promise<boolean>,
  refusal = 'Nao foi possivel imprimir o pedido automaticamente.',
): Promise<true> {
  try {
    if (!(await print())) throw new Error(refusal);
  } catch (error) {
    await log(reserved, { vias_impressas: 0, status: 'falha', mensagem_erro: truncateErrorMessage(error) });
    throw error;
  }
  tellOwnTicket(reserved.payload_snapshot);
  await log(reserved, { vias_impressas: 1, status: 'sucesso' });
  return true;
}

/** As the print log keeps it; null for what says nothing. */
export function truncateErrorMessage(error: unknown): string | null {
  const message = error instanceof Error ? error.message : error;
  return typeof message === 'string' ? message.slice(0, 500) : null;
}

type Outcome = Pick<PrintLogEntry, 'vias_impressas' | 'status' | 'mensagem_erro'>;

/** Paper that is out stays out, whether or not the log hears of it. */
async function log(reserved: ReservedPrint, outcome: Outcome): Promise<void> {
  const entry = { ...reserved, tipo_impressao: 'auto', quantidade_vias: 1, ...outcome } as const;
  await registrarHistoricoImpressaoPreparo(entry).catch(() => undefined);
}
