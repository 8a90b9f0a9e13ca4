import type { PrintLogEntry, PrintReservationRequest, StoredPrintLogEntry } from '../comandas/preparo-record.ts';
import { apiClient } from '../data/api-client.ts';

/** Whether some station printed the document by itself already. */
export async function buscarStatusImpressaoAutomatica(
  params: Pick<PrintReservationRequest, 'tipo_origem' | 'tipo_documento' | 'chave_grupo'>,
): Promise<{ ja_impresso: boolean }> {
  return (await apiClient.get(`${documents}/auto-status`, { params })).data;
}

export async function registrarHistoricoImpressao(entry: PrintLogEntry): Promise<StoredPrintLogEntry> {
  return (await apiClient.post<StoredPrintLogEntry>(`${documents}/historico`, entry)).data;
}

const documents = '/empresa/impressao-documentos';
