import { type AxiosRequestConfig, CanceledError } from 'axios';
import { apiClient } from './api-client.ts';
import { firstEntries, parseJsonInPieces } from './sync/json-in-pieces.ts';

/**
 * A GET whose answer may be megabytes of JSON: the page takes keys while it is read. Undefined for an empty answer.
 * Of a list that takes long to read, `onBeginning` gets the first entries at once.
 */
export async function getLargeAnswer<Entry>(
  path: string,
  request: AxiosRequestConfig,
  onBeginning?: (entries: Entry[]) => void,
): Promise<unknown> {
  // The browser gathers a blob outside the page; as text or bytes, the megabytes would arrive in one long task.
  const { data } = await apiClient.get<unknown>(path, { ...request, responseType: 'blob' });
  if (!(data instanceof Blob)) return data;
  if (data.size === 0) return undefined;
  if (onBeginning && data.size > SLOW_TO_READ_BYTES) {
    const entries = firstEntries(await bytesOf(data.slice(0, BEGINNING_BYTES)));
    if (entries.length > 0) onBeginning(entries as Entry[]);
  }
  return parseJsonInPieces(await bytesOf(data), () => {
    if (request.signal?.aborted) throw new CanceledError();
    return letPageWork();
  });
}

const SLOW_TO_READ_BYTES = 5_000_000;
const BEGINNING_BYTES = 100_000;

async function bytesOf(blob: Blob): Promise<Uint8Array> {
  const bytes = new Uint8Array(blob.size);
  const reader = blob.stream().getReader();
  let filled = 0;
  for (let piece = await reader.read(); !piece.done; piece = await reader.read()) {
    bytes.set(piece.value, filled);
    filled += piece.value.length;
    await letPageWork();
  }
  return bytes;
}

/** Lets keys and drawing come first. A timer would do, but in a minimised window it runs once a second. */
function letPageWork(): Promise<void> {
  const { port1, port2 } = new MessageChannel();
  return new Promise((resolve) => {
    port1.onmessage = () => resolve(port1.close());
    port2.postMessage(null);
  });
}
