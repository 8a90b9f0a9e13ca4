import { FileDown, FileText, Printer, ReceiptText, X } from 'lucide-react';
import { useState } from 'react';
import type { Empresa, TipoCupom } from '../../data/company/empresa-record.ts';
import { getDesktopBridge } from '../../data/desktop-bridge.ts';
import { useStore } from '../../shell/store.ts';
import type { SuccessAction } from '../../shell/success-actions.ts';
import { SuccessDialog } from '../../shell/success-dialog.tsx';
import { companyFiscalFlags } from '../fiscal-needs.ts';
import { emitNfce, emitNfe } from './finished-sale-notes.ts';
import { printFinishedSale, saveFinishedSalePdf } from './finished-sale-receipt.ts';
import { fiscalObstacle } from './finished-sale-record.ts';
import { endFollowUp, type FollowUp } from './follow-up.ts';
import { ReceiptPdfFormatDialog } from './receipt-pdf-format-dialog.tsx';
import { saleFacts } from './sale-facts.ts';

interface SaleSuccessDialogProps {
  followUp: FollowUp;
  company: Empresa | null | undefined;
}

export function SaleSuccessDialog({ followUp, company }: SaleSuccessDialogProps) {
  const { sale, isPrinted } = useStore(followUp);
  const [isChoosingPdf, setChoosingPdf] = useState(false);
  const close = () => endFollowUp(followUp);

  const [primary, secondary, ...extra] = offeredActions(company?.tipo_cupom, {
    isPrinted,
    canEmit: !fiscalObstacle(sale),
    print: () => {
      close();
      printFinishedSale(sale, isPrinted ? 'reimpressao' : 'manual');
    },
    emitNfce: () => emitNfce(followUp, { isAutomatic: false, issuesNfse: companyFiscalFlags(company).habilitaNFSe }),
    emitNfe: () => emitNfe(followUp),
    savePdf: getDesktopBridge() && (() => setChoosingPdf(true)),
    close,
  });

  return (
    <>
      <SuccessDialog
        isOpen
        onClose={close}
        title="Venda Finalizada com Sucesso!"
        description="Transação concluída. Deseja imprimir o cupom?"
        showConfetti={false}
        infoItems={saleFacts(sale, company?.tipo_cupom)}
        primaryAction={primary}
        secondaryAction={secondary}
        extraActions={extra}
      />
      <ReceiptPdfFormatDialog
        open={isChoosingPdf}
        onChoose={(modelo) => saveFinishedSalePdf(sale, modelo)}
        onClose={() => setChoosingPdf(false)}
      />
    </>
  );
}

interface Offer {
  isPrinted: boolean;
  canEmit: boolean;
  print: () => void;
  emitNfce: () => void;
  emitNfe: () => void;
  /** In the desktop edition. */
  savePdf?: () => void;
  close: () => void;
}

/** The primary action, the secondary one, then the others. */
function offeredActions(tipoCupom: TipoCupom | null | undefined, offer: Offer): SuccessAction[] {
  const { isPrinted, canEmit, savePdf } = offer;
  const emit = (action: SuccessAction): SuccessAction =>
    canEmit ? action : { ...action, label: `${action.label} (indisponível)`, hotkey: undefined, disabled: true };

  const nfce = emit({ label: 'Emitir NFC-e', icon: <ReceiptText />, hotkey: 'N', onClick: offer.emitNfce });
  const nfe = { icon: <FileText />, onClick: offer.emitNfe };
  const print = { icon: <Printer />, onClick: offer.print };
  const cupom = { ...print, label: isPrinted ? 'Reimprimir Cupom' : 'Imprimir Cupom', hotkey: 'Enter' };
  const pdf = savePdf ? [{ label: 'Salvar PDF', icon: <FileDown />, onClick: savePdf }] : [];
  const skip = { label: 'Não Imprimir', icon: <X />, hotkey: 'ESC', onClick: offer.close };

  switch (tipoCupom) {
    case 'nfce':
      return [nfce, cupom, ...pdf, skip];
    case 'nfe':
      return [emit({ ...nfe, label: 'Emitir NF', hotkey: 'N' }), cupom, ...pdf, skip];
    case 'nfce_nfe': {
      const recibo = { ...print, label: isPrinted ? 'Reimprimir recibo' : 'Imprimir recibo' };
      return [nfce, emit({ ...nfe, label: 'Emitir NF-e' }), recibo, ...pdf, skip];
    }
    default:
      return isPrinted
        ? [{ ...cupom, label: 'Reimprimir' }, { ...skip, label: 'Fechar' }, ...pdf]
        : [cupom, skip, ...pdf];
  }
}
