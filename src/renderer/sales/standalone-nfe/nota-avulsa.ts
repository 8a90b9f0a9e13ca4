/*
 * Talks to the server about notes issued without a sale: earlier recipients, the sale being
 * returned, preview, issue, cancellation and return of goods. Calls go through withReason, so
 * callers can show the message as it is and still examine the original failure. The list of
 * recipients is the exception, as it never rejects over a failed request.
 */
import { queryOptions } from '@tanstack/react-query';
import { apiClient } from '../../data/api-client.ts';
import { apiErrorDetail } from '../../data/api-error.ts';
import { downloadFile } from '../../data/file-download.ts';
import { pathSegment } from '../../data/path-segment.ts';
import { receivedList } from '../../data/received-list.ts';
import { getCompanyId } from '../../data/session/session.ts';
import type {
  DestinatarioRecebido,
  NotaAvulsaEmitida,
  NotaAvulsaPayload,
  VendaDevolvida,
} from './nota-avulsa-record.ts';

const path = '/fiscal/nfe/avulsa';

/**
 * The start of the query's key, without the company. React Query matches keys by prefix, so this
 * alone reaches the lists of all companies.
 */
export const destinatariosNotaAvulsaKey = ['nfe-avulsa-destinatarios'];

/**
 * The company's id in the key keeps one company's recipients from being shown to another out of
 * the cache.
 */
export const destinatariosNotaAvulsaQuery = () =>
  queryOptions({ queryKey: [...destinatariosNotaAvulsaKey, getCompanyId()], queryFn: listarDestinatariosNotaAvulsa });

/** Those of earlier notes. They only save typing, so a failure gives none. */
export async function listarDestinatariosNotaAvulsa(): Promise<DestinatarioRecebido[]> {
  // A caught failure counts as a successful, empty answer to React Query, so it is neither retried
  // nor reported. Null entries are dropped afterwards.
  const answer = await apiClient.get<(DestinatarioRecebido | null)[] | null>(`${path}/destinatarios`).catch(() => null);
  return receivedList(answer?.data).filter((entry): entry is DestinatarioRecebido => Boolean(entry));
}

export function buscarVendaNotaAvulsa(numeroVenda: string): Promise<VendaDevolvida> {
  return withReason('Não foi possível carregar a venda.', async () => {
    const { data } = await apiClient.get<VendaDevolvida>(`${path}/venda/${pathSegment(numeroVenda)}`);
    // The items pass through receivedList because saleRows maps over them directly. The other
    // fields stay as received.
    return { ...data, itens: receivedList(data.itens) };
  });
}

/** How the note would look, as a PDF without fiscal value. */
export function gerarEspelhoNotaAvulsa(payload: NotaAvulsaPayload): Promise<ArrayBuffer> {
  return withReason('Não foi possível gerar o espelho.', () =>
    downloadFile({ method: 'post', url: `${path}/espelho`, data: payload }),
  );
}

export function emitirNotaAvulsa(payload: NotaAvulsaPayload): Promise<NotaAvulsaEmitida> {
  return withReason('Não foi possível emitir a nota.', async () => {
    // The server wraps the note in nfe; callers get the note alone.
    return (await apiClient.post<{ nfe: NotaAvulsaEmitida }>(path, payload)).data.nfe;
  });
}

export function cancelarNotaAvulsa(id: string, justificativa: string): Promise<void> {
  return withReason('Não foi possível cancelar a nota.', async () => {
    await apiClient.post(`${path}/${pathSegment(id)}/cancelar`, { justificativa });
  });
}

/** Whether goods sent for repair have come back. */
export function marcarRetornoNotaAvulsa(id: string, retornou = true): Promise<void> {
  return withReason('Não foi possível marcar o retorno.', async () => {
    await apiClient.post(`${path}/${pathSegment(id)}/retorno`, { retornou });
  });
}

/** A failure's message becomes the server's most exact reason. */
async function withReason<Answer>(fallback: string, call: () => Promise<Answer>): Promise<Answer> {
  try {
    // The await matters: without it the promise would leave the try block before it settled, and a
    // rejection would skip the catch.
    return await call();
  } catch (cause) {
    // Keeping the cause lets the dialog tell a lost connection from a refusal, which the message
    // alone doesn't show.
    throw new Error(apiErrorDetail(cause, fallback), { cause });
  }
}
