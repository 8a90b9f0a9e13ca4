import type { AxiosRequestConfig } from 'axios';
import type {
  PrintLogEntry,
  PrintReservationRequest,
  PrintReservationResult,
  PrintStatusResult,
  StoredPrintLogEntry,
} from '../../comandas/preparo-record.ts';
import { apiClient } from '../../data/api-client.ts';
import { isBackendAnswering } from '../../data/backend-status.ts';
import { isOfflineMode } from '../../data/offline-mode.ts';
import { isOfflineSession } from '../../data/session/session.ts';
import { sixAtATime } from '../../data/six-at-a-time.ts';
import { hasWaitingChanges } from '../../data/sync/waiting-changes.ts';

export const kitchenDocument = { tipo_origem: 'cozinha', tipo_documento: 'pedido_preparo' } as const;

type PrintGroup = Pick<PrintReservationRequest, 'tipo_origem' | 'tipo_documento' | 'chave_grupo'>;

/** Whether some station printed the group by itself already. */
export async function buscarStatusAutoImpressaoPreparo(group: PrintGroup): Promise<PrintStatusResult> {
  const { tipo_origem, tipo_documento, chave_grupo } = group;
  const params = { tipo_origem, tipo_documento, chave_grupo };
  return (await apiClient.get<PrintStatusResult>(`${documents}/auto-status`, { params })).data;
}

/** Which of these keys have a kitchen ticket that came out. */
export async function printedTickets(keys: readonly string[]): Promise<ReadonlySet<string>> {
  const printed = new Set<string>();
  await sixAtATime([...new Set(keys)], async (chave_grupo) => {
    const { ja_impresso } = await buscarStatusAutoImpressaoPreparo({ ...kitchenDocument, chave_grupo });
    if (ja_impresso) printed.add(chave_grupo);
  });
  return printed;
}

/**
 * Asks to be the one station that prints the group. After an outage a station goes on answering its calls itself until its changes
 * are sent, and knows only its own prints: the server tells of the others'.
 */
export async function reservarAutoImpressaoPreparo(request: PrintReservationRequest): Promise<PrintReservationResult> {
  const reserve = async (config?: AxiosRequestConfig) =>
    (await apiClient.post<PrintReservationResult>(`${documents}/auto-reservar`, request, config)).data;
  const isAnsweredHere = isOfflineMode() || (await hasWaitingChanges());
  if (!isAnsweredHere || isOfflineSession() || !isBackendAnswering()) return reserve();

  const { ja_impresso, historico } = await buscarStatusAutoImpressaoPreparo(request);
  if (ja_impresso) return { reservado: false, ja_impresso, historico };
  return reserve({ headers: { 'x-bypass-offline': '1' }, timeout: LONGEST_WAIT_MS }).catch(() => reserve());
}

/** The kitchen waits for the ticket. */
const LONGEST_WAIT_MS = 5000;

/** Tells how a print went. */
export async function registrarHistoricoImpressaoPreparo(entry: PrintLogEntry): Promise<StoredPrintLogEntry> {
  return (await apiClient.post<StoredPrintLogEntry>(`${documents}/historico`, entry)).data;
}

const documents = '/itens-preparo/impressao-documentos';
