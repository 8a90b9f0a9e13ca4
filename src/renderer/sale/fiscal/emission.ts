import { apiErrorDetail, apiErrorMessage } from '../../data/api-error.ts';
import type { NfseReceiptData } from '../../printing/receipts/sale-receipt-content.ts';
import { emitirNfseAgora } from '../../sales/notas-fiscais.ts';

/** How the request for one fiscal note stands. */
export type Emission<Note> =
  { status: 'emitindo' } | { status: 'sucesso'; note: Note } | { status: 'erro'; error: string };

export const running = { status: 'emitindo' } as const;

export function noteOf<Note>(emission: Emission<Note> | null): Note | undefined {
  return emission?.status === 'sucesso' ? emission.note : undefined;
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
    const { status, chave_acesso, numero_nfse } = await emitirNfseAgora(vendaId);
    if (status !== 'autorizada') return { status: 'erro', error: `Status inesperado: ${status}` };
    return { status: 'sucesso', note: { chave: chave_acesso, numero: numero_nfse } };
  } catch (error) {
    return { status: 'erro', error: apiErrorMessage(error, UNKNOWN) };
  }
}

const UNKNOWN = 'Erro desconhecido';
