import { queryOptions } from '@tanstack/react-query';
import { unlessAlreadyDone } from '../data/already-done.ts';
import { apiClient } from '../data/api-client.ts';
import { downloadFile } from '../data/file-download.ts';
import { isNetworkFailure } from '../data/network-failure.ts';
import { pathSegment } from '../data/path-segment.ts';
import type {
  FiscalTestResult,
  NfceEmitida,
  NotaFiscalVenda,
  NotaServicoVenda,
  NoteKind,
} from './nota-fiscal-record.ts';

const nfceKey = ['notaFiscalVenda'];
const nfeKey = ['notaNFeVenda'];
const nfseKey = ['notaNFseVenda'];

/** Of the notes of every sale. */
export const notasDaVendaKeys = [nfceKey, nfeKey, nfseKey];

/** Whoever opens a sale must see its notes as they are now. */
const readAfresh = { staleTime: 0, gcTime: 0 };

export const nfceDaVendaQuery = (vendaId: string) =>
  queryOptions({
    queryKey: [...nfceKey, vendaId],
    queryFn: () => buscarNfceDaVenda(vendaId),
    ...readAfresh,
  });

export const nfeDaVendaQuery = (vendaId: string) =>
  queryOptions({ queryKey: [...nfeKey, vendaId], queryFn: () => buscarNfeDaVenda(vendaId), ...readAfresh });

export const nfseDaVendaQuery = (vendaId: string) =>
  queryOptions({ queryKey: [...nfseKey, vendaId], queryFn: () => buscarNfseDaVenda(vendaId), ...readAfresh });

export async function testarConfiguracaoFiscal(): Promise<FiscalTestResult> {
  return (await apiClient.get<FiscalTestResult>('/fiscal/testar')).data;
}

/** The consumer's document and name stand on the note when they are given. */
export async function emitirNfceAgora(
  venda_id: string,
  cpfConsumidor?: string | null,
  nomeConsumidor?: string | null,
): Promise<{ nfce: NfceEmitida }> {
  const consumer = { cpf_consumidor: cpfConsumidor || undefined, nome_consumidor: nomeConsumidor || undefined };
  return (await apiClient.post('/fiscal/nfce/emitir-agora', { venda_id, ...consumer })).data;
}

export async function buscarNfceDaVenda(vendaId: string): Promise<{ nota: NotaFiscalVenda | null }> {
  return (await apiClient.get(`/fiscal/nfce/venda/${pathSegment(vendaId)}`)).data;
}

export async function cancelarNfce(venda_id: string, justificativa: string): Promise<void> {
  await cancelNote('nfce', { venda_id, justificativa }, buscarNfceDaVenda);
}

export async function emitirNfeAgora(
  venda_id: string,
  clienteId?: string | null,
): Promise<{ nfe: { chave: string; protocolo: string } }> {
  await demandWithoutNfce(venda_id);
  return (await apiClient.post('/fiscal/nfe/emitir-agora', { venda_id, cliente_id: clienteId || undefined })).data;
}

/** With both notes a sale's taxes would be due twice, and a server may let that happen. */
async function demandWithoutNfce(vendaId: string): Promise<void> {
  const issued = await buscarNfceDaVenda(vendaId).catch((failure) => {
    // On a bad line an NFC-e may have lost its answer a moment ago. What else keeps it from being read must not hold up the NF-e.
    if (isNetworkFailure(failure)) throw failure;
    return null;
  });
  if (issued?.nota?.status === 'autorizada') throw new Error('A venda já tem uma NFC-e autorizada.');
}

export async function buscarNfeDaVenda(vendaId: string): Promise<{ nota: NotaFiscalVenda | null }> {
  return (await apiClient.get(`/fiscal/nfe/venda/${pathSegment(vendaId)}`)).data;
}

export async function cancelarNfe(venda_id: string, justificativa: string): Promise<void> {
  await cancelNote('nfe', { venda_id, justificativa }, buscarNfeDaVenda);
}

/** Issued only when the answer's status is "autorizada". */
export async function emitirNfseAgora(venda_id: string): Promise<NotaServicoVenda> {
  return (await apiClient.post<NotaServicoVenda>('/fiscal/nfse/emitir-agora', { venda_id })).data;
}

export async function buscarNfseDaVenda(vendaId: string): Promise<{ nota: NotaServicoVenda | null }> {
  return (await apiClient.get(`/fiscal/nfse/venda/${pathSegment(vendaId)}`)).data;
}

export async function cancelarNfse(venda_id: string, motivo: string): Promise<void> {
  await cancelNote('nfse', { venda_id, motivo }, buscarNfseDaVenda);
}

export async function baixarXmlNota(notaId: string): Promise<ArrayBuffer> {
  return downloadFile({ url: `/fiscal/notas/${pathSegment(notaId)}/xml` });
}

export async function baixarXmlNotasZip(ids: string[]): Promise<ArrayBuffer> {
  return downloadFile({ method: 'post', url: '/fiscal/notas/xml-zip', data: { ids } });
}

export async function baixarDanfePdf(notaId: string): Promise<ArrayBuffer> {
  return downloadFile({ url: `/fiscal/notas/${pathSegment(notaId)}/danfe-pdf` });
}

/** How the NF-e of a sale would look; it has no fiscal value. */
export async function baixarEspelhoNfePdf(vendaId: string): Promise<ArrayBuffer> {
  return downloadFile({ url: `/fiscal/nfe/venda/${pathSegment(vendaId)}/espelho-pdf` });
}

async function cancelNote(
  kind: NoteKind,
  body: { venda_id: string; justificativa?: string; motivo?: string },
  read: (vendaId: string) => Promise<{ nota: { status: string } | null }>,
): Promise<void> {
  await unlessAlreadyDone(
    () => apiClient.post(`/fiscal/${kind}/cancelar`, body),
    async () => (await read(body.venda_id)).nota?.status === 'cancelada',
  );
}
