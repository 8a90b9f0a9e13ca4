import { type AxiosRequestConfig, isAxiosError } from 'axios';
import { apiClient } from './api-client.ts';

/** A call that answers with a file. Its refusal comes as bytes too, and is read here for those who show its `mensagem`. */
export async function downloadFile(request: AxiosRequestConfig): Promise<ArrayBuffer> {
  try {
    return (await apiClient.request<ArrayBuffer>({ ...request, responseType: 'arraybuffer' })).data;
  } catch (error) {
    if (isAxiosError(error) && error.response) error.response.data = readRefusal(error.response.data);
    throw error;
  }
}

/** Hands a file to the browser's downloads. */
export function saveAsDownload(fileName: string, content: Blob): void {
  const link = document.createElement('a');
  link.href = URL.createObjectURL(content);
  link.download = fileName;
  link.click();
  setTimeout(() => URL.revokeObjectURL(link.href), 60_000);
}

function readRefusal(body: unknown): unknown {
  if (!(body instanceof ArrayBuffer)) return body;
  try {
    return { ...body, ...JSON.parse(new TextDecoder().decode(body)) };
  } catch {
    // No JSON, as from a proxy: what the client itself said of the refusal remains.
    return { ...body };
  }
}
