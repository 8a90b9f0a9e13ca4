import type {
  PrintLogEntry,
  PrintReservationRequest,
  PrintReservationResult,
  PrintStatusResult,
  StoredPrintLogEntry,
} from '../../comandas/preparo-record.ts';
import { apiClient } from '../../data/api-client.ts';

type PrintGroup = Pick<PrintReservationRequest, 'tipo_origem' | 'tipo_documento' | 'chave_grupo'>;

/** Whether some station printed the group by itself already. */
export async function buscarStatusAutoImpressaoPreparo(group: PrintGroup): Promise<PrintStatusResult> {
  const { tipo_origem, tipo_documento, chave_grupo } = group;
  const params = { tipo_origem, tipo_documento, chave_grupo };
  return (await apiClient.get<PrintStatusResult>(`${documents}/auto-status`, { params })).data;
}

/** Asks to be the one station that prints the group. */
export async function reservarAutoImpressaoPreparo(request: PrintReservationRequest): Promise<PrintReservationResult> {
  return (await apiClient.post<PrintReservationResult>(`${documents}/auto-reservar`, request)).data;
}

/** Tells how a print went. */
export async function registrarHistoricoImpressaoPreparo(entry: PrintLogEntry): Promise<StoredPrintLogEntry> {
  return (await apiClient.post<StoredPrintLogEntry>(`${documents}/historico`, entry)).data;
}

const documents = '/itens-preparo/impressao-documentos';
