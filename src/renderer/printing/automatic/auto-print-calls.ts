import type {
  PrintLogEntry,
  PrintReservationRequest,
  PrintReservationResult,
  PrintStatusResult,
  StoredPrintLogEntry,
} from '../../comandas/preparo-record.ts';
import { apiClient } from '../../data/api-client.ts';
import { sixAtATime } from '../../data/six-at-a-time.ts';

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

/** Asks to be the one station that prints the group. */
export async function reservarAutoImpressaoPreparo(request: PrintReservationRequest): Promise<PrintReservationResult> {
  return (await apiClient.post<PrintReservationResult>(`${documents}/auto-reservar`, request)).data;
}

/** Tells how a print went. */
export async function registrarHistoricoImpressaoPreparo(entry: PrintLogEntry): Promise<StoredPrintLogEntry> {
  return (await apiClient.post<StoredPrintLogEntry>(`${documents}/historico`, entry)).data;
}

const documents = '/itens-preparo/impressao-documentos';
