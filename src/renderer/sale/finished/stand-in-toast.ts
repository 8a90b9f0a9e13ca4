import type { Empresa } from '../../data/company/empresa-record.ts';
import { toast } from '../../shell/ui/toast.ts';
import { savedNews } from '../checkout/confirm-venda.ts';
import { type Emission, noteOf } from '../fiscal/emission.ts';
import { emitNfce, emitNfe, emitNfse, goOnAfterNfe } from './finished-sale-notes.ts';
import { printFiscalReceipt, printServiceReceipt } from './finished-sale-receipt.ts';
import { endFollowUp, type FollowUp, shownFollowUp } from './follow-up.ts';
import { offeredActions } from './offered-actions.tsx';

/**
 * Tells what a dialog would have told, with its main action, while the next sale
 * is under way. A note that is being issued is waited for.
 */
export function standIn(followUp: FollowUp, company: Empresa | null | undefined): void {
  const { sale, dialog, nfse } = followUp.get();
  const notes = [nfse, dialog?.name === 'nfce' ? dialog.nfce : null, dialog?.name === 'nfe' ? dialog.nfe : null];
  if (!dialog || notes.some((note) => note?.status === 'emitindo')) return;
  endFollowUp(followUp);
  toast.dismiss(savedNews(sale.venda));

  const name = `Venda ${sale.venda.numero_venda}`;
  /** What it opens was asked for, and needs no turn. */
  const called = (label: string, run: () => unknown) => ({
    label,
    run() {
      shownFollowUp.set(followUp);
      void run();
    },
  });
  function tellNote<Note>(
    kind: string,
    emission: Emission<Note> | null,
    retry: () => unknown,
    print?: (note: Note) => unknown,
  ) {
    const note = noteOf(emission);
    if (note) {
      const reprint = print && { label: 'Reimprimir', run: () => void print(note) };
      return toast.success(`${kind} autorizada`, name, reprint);
    }
    const reason = emission?.status === 'erro' ? emission.error : '';
    toast.lastingError(`note:${sale.venda.id}`, `${name} sem ${kind}`, reason, called('Tentar Novamente', retry));
  }

  if (dialog.name === 'nfce') {
    const print = (nfce: Parameters<typeof printFiscalReceipt>[1]) => printFiscalReceipt(sale, nfce, noteOf(nfse));
    tellNote('NFC-e', dialog.nfce, () => emitNfce(followUp, dialog.request), print);
    if (nfse?.status === 'erro') toast.lastingError(`nfse:${sale.venda.id}`, `${name} sem NFS-e`, nfse.error);
  } else if (dialog.name === 'nfse') {
    tellNote(
      'NFS-e',
      nfse,
      () => emitNfse(followUp, dialog),
      (note) => printServiceReceipt(sale, note),
    );
  } else if (dialog.name === 'nfe') {
    tellNote('NF-e', dialog.nfe, () => emitNfe(followUp));
    // The services have a note of their own.
    if (noteOf(dialog.nfe)) void goOnAfterNfe(followUp, company);
  } else {
    // Any other dialog needs words of its own.
    dialog.name satisfies 'consumer' | 'success' | 'recipient';
    const main = offeredActions(followUp, company).find(({ disabled }) => !disabled);
    toast.success(`${name} finalizada`, undefined, main && called(main.label, main.onClick));
  }
}
