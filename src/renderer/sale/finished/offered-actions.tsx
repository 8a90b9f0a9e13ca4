import { FileDown, FileText, Printer, ReceiptText, X } from 'lucide-react';
import type { Empresa, TipoCupom } from '../../data/company/empresa-record.ts';
import type { SuccessAction } from '../../shell/success-actions.ts';
import { emitNfe, emitNotes } from './finished-sale-notes.ts';
import { printFinishedSale } from './finished-sale-receipt.ts';
import { fiscalObstacle, needsOnlyNfse } from './finished-sale-record.ts';
import { endFollowUp, type FollowUp } from './follow-up.ts';

/** What can be done after a sale: the primary action, the secondary one, then the others. */
export function offeredActions(
  followUp: FollowUp,
  company: Empresa | null | undefined,
  savePdf?: () => void,
): SuccessAction[] {
  const { sale, isPrinted } = followUp.get();
  const close = () => endFollowUp(followUp);
  return actionsOf(company?.tipo_cupom, {
    isPrinted,
    canEmit: !fiscalObstacle(sale, company),
    isServiceNote: needsOnlyNfse(sale, company),
    print: () => {
      close();
      void printFinishedSale(sale, isPrinted ? 'reimpressao' : 'manual');
    },
    emitNotes: () => emitNotes(followUp, company, { isAutomatic: false }),
    emitNfe: () => emitNfe(followUp),
    savePdf,
    close,
  });
}

interface Offer {
  isPrinted: boolean;
  canEmit: boolean;
  print: () => void;
  /** The sale's only note is that of its services. */
  isServiceNote: boolean;
  emitNotes: () => void;
  emitNfe: () => void;
  /** In the desktop edition. */
  savePdf?: () => void;
  close: () => void;
}

function actionsOf(tipoCupom: TipoCupom | null | undefined, offer: Offer): SuccessAction[] {
  const { isPrinted, canEmit, isServiceNote, savePdf } = offer;
  const emit = (action: SuccessAction): SuccessAction =>
    canEmit ? action : { ...action, label: `${action.label} (indisponível)`, hotkey: undefined, disabled: true };

  const kind = isServiceNote ? 'NFS-e' : 'NFC-e';
  const notes = emit({ label: `Emitir ${kind}`, icon: <ReceiptText />, hotkey: 'N', onClick: offer.emitNotes });
  const nfe = { icon: <FileText />, onClick: offer.emitNfe };
  const print = { icon: <Printer />, onClick: offer.print };
  const cupom = { ...print, label: isPrinted ? 'Reimprimir Cupom' : 'Imprimir Cupom', hotkey: 'Enter' };
  // Enter issues the note, and prints only while there can be none.
  const besideNote = canEmit ? { ...cupom, hotkey: undefined } : cupom;
  const pdf = savePdf ? [{ label: 'Salvar PDF', icon: <FileDown />, onClick: savePdf }] : [];
  const skip = { label: 'Não Imprimir', icon: <X />, hotkey: 'ESC', onClick: offer.close };

  if (isServiceNote) return [notes, cupom, ...pdf, skip];
  switch (tipoCupom) {
    case 'nfce':
      return [notes, besideNote, ...pdf, skip];
    case 'nfe':
      return [emit({ ...nfe, label: 'Emitir NF', hotkey: 'N' }), besideNote, ...pdf, skip];
    case 'nfce_nfe': {
      const recibo = { ...print, label: isPrinted ? 'Reimprimir recibo' : 'Imprimir recibo' };
      return [notes, emit({ ...nfe, label: 'Emitir NF-e' }), recibo, ...pdf, skip];
    }
    default:
      return isPrinted
        ? [{ ...cupom, label: 'Reimprimir' }, { ...skip, label: 'Fechar' }, ...pdf]
        : [cupom, skip, ...pdf];
  }
}
