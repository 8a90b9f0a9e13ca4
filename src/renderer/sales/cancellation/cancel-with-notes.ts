import { withinTime } from '../../data/time-limit.ts';
import type { OwnerConsent } from '../after-sale/owner-consent.ts';
import type { NoteCancelled, NoteKind } from '../nota-fiscal-record.ts';
import { cancelarNfce, cancelarNfe, cancelarNfse } from '../notas-fiscais.ts';
import { refreshAfterSale } from '../refresh-after-sale.ts';
import { cancelarVenda, validarSenhaProprietario } from '../vendas.ts';

interface Cancellation extends OwnerConsent {
  vendaId: string;
  kinds: readonly NoteKind[];
  /** How many of the three steps are done: password, notes, sale. */
  onProgress: (doneSteps: number) => void;
  onNoteCancelled?: NoteCancelled;
}

/**
 * The password first, so that a wrong one touches no note; the sale last, so that none of these notes outlives it. The pauses
 * let the user follow the steps.
 */
export async function cancelWithNotes({ vendaId, kinds, motivo, senha, onProgress, onNoteCancelled }: Cancellation) {
  await validarSenhaProprietario(senha);
  onProgress(1);
  await pause(300);

  for (const kind of kinds) {
    await cancelNote[kind](vendaId, motivo);
    onNoteCancelled?.(vendaId, kind);
  }
  onProgress(2);
  await pause(800);

  const request = cancelarVenda(vendaId, motivo, senha);
  const answer = await withinTime(request, LONGEST_WAIT_MS, TOO_SLOW).catch((error) => {
    // A request that was given up may still cancel the sale.
    request.then(refreshAfterSale, () => {});
    throw error;
  });
  onProgress(3);
  await pause(400);
  return answer;
}

const cancelNote = { nfce: cancelarNfce, nfe: cancelarNfe, nfse: cancelarNfse };

const LONGEST_WAIT_MS = 30_000;
const TOO_SLOW = 'Tempo limite excedido ao cancelar venda no sistema';

function pause(milliseconds: number): Promise<void> {
  return new Promise((resolve) => setTimeout(resolve, milliseconds));
}
