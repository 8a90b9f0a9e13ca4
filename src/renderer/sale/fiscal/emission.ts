import { isAxiosError } from 'axios';
import { apiErrorDetail, apiErrorMessage } from '../../data/api-error.ts';
import { isServerRefusal } from '../../data/network-failure.ts';
import { type NfceReceiptData, nfceReceiptData } from '../../printing/receipts/nfce-receipt-data.ts';
import type { NfseReceiptData } from '../../printing/receipts/sale-receipt-content.ts';
import type { NotaServicoVenda } from '../../sales/nota-fiscal-record.ts';
import {
  buscarNfceDaVenda,
  buscarNfeDaVenda,
  buscarNfseDaVenda,
  emitirNfceAgora,
  emitirNfeAgora,
  emitirNfseAgora,
} from '../../sales/notas-fiscais.ts';

/** How the request for one fiscal note stands. */
export type Emission<Note> =
  { status: 'emitindo' } | { status: 'sucesso'; note: Note } | { status: 'erro'; error: string };

export const running = { status: 'emitindo' } as const;

export function noteOf<Note>(emission: Emission<Note> | null): Note | undefined {
  return emission?.status === 'sucesso' ? emission.note : undefined;
}

/** Whether an NF-e was refused because its recipient's record is incomplete. */
export function lacksRecipientData(emission: Emission<unknown>): boolean {
  return emission.status === 'erro' && /sem (CPF|CNPJ|endereço|cidade|estado|CEP)/.test(emission.error);
}

/** The consumer's document and name stand on the note when they are given. */
export function emitNfceNote(
  vendaId: string,
  documento?: string | null,
  nome?: string | null,
): Promise<Emission<NfceReceiptData>> {
  return emitGoodsNote(() =>
    issueOnce<NfceReceiptData>(
      `nfce ${vendaId}`,
      async () => (await emitirNfceAgora(vendaId, documento, nome)).nfce,
      async () => nfceReceiptData((await buscarNfceDaVenda(vendaId)).nota),
    ),
  );
}

/** The answer to an emission lacks the note's foot and the site that shows it, which the note itself has. */
export async function withNoteFoot(vendaId: string, nfce: NfceReceiptData | undefined): Promise<NfceReceiptData> {
  const issued = await buscarNfceDaVenda(vendaId).catch(() => null);
  const { dadosAdicionais, urlChave } = nfceReceiptData(issued?.nota) ?? nfce ?? {};
  return { ...nfce, dadosAdicionais, urlChave };
}

export function emitNfeNote(vendaId: string, clienteId?: string | null): Promise<Emission<{ chave: string }>> {
  return emitGoodsNote(() =>
    issueOnce(
      `nfe ${vendaId}`,
      async () => (await emitirNfeAgora(vendaId, clienteId)).nfe,
      async () => {
        const { nota } = await buscarNfeDaVenda(vendaId);
        return nota?.status === 'autorizada' && nota.chave ? { chave: nota.chave } : undefined;
      },
    ),
  );
}

/** For an NFC-e or an NF-e, whose refusals give the tax authority's reason in `detalhe`. */
export function emitGoodsNote<Note>(emit: () => Promise<Note>): Promise<Emission<Note>> {
  return emit().then(
    (note) => ({ status: 'sucesso', note }),
    (error) => ({ status: 'erro', error: apiErrorDetail(error, UNKNOWN) }),
  );
}

export async function emitServiceNote(vendaId: string): Promise<Emission<NfseReceiptData>> {
  try {
    const { status, chave_acesso, numero_nfse } = await issueOnce<NotaServicoVenda>(
      `nfse ${vendaId}`,
      () => emitirNfseAgora(vendaId),
      async () => {
        const { nota } = await buscarNfseDaVenda(vendaId);
        return nota?.status === 'autorizada' ? nota : undefined;
      },
    );
    if (status !== 'autorizada') return { status: 'erro', error: `Status inesperado: ${status}` };
    return { status: 'sucesso', note: { chave: chave_acesso, numero: numero_nfse } };
  } catch (error) {
    return { status: 'erro', error: apiErrorMessage(error, UNKNOWN) };
  }
}

/** Requests that got no answer. The note may have been authorised all the same. */
const unanswered = new Set<string>();

/** After a lost answer, a retry looks for the note first and goes on with what it finds. */
async function issueOnce<Note>(
  request: string,
  issue: () => Promise<Note>,
  find: () => Promise<Note | undefined>,
): Promise<Note> {
  const found = unanswered.has(request) ? await find() : undefined;
  try {
    const note = found ?? (await issue());
    unanswered.delete(request);
    return note;
  } catch (error) {
    if (isAxiosError(error) && !isServerRefusal(error)) unanswered.add(request);
    throw error;
  }
}

const UNKNOWN = 'Erro desconhecido';
