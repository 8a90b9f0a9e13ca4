import { useState } from 'react';
import type { Empresa } from '../../data/company/empresa-record.ts';
import { getDesktopBridge } from '../../data/desktop-bridge.ts';
import { useStore } from '../../shell/store.ts';
import { SuccessDialog } from '../../shell/success-dialog.tsx';
import { saveFinishedSalePdf } from './finished-sale-receipt.ts';
import { endFollowUp, type FollowUp } from './follow-up.ts';
import { offeredActions } from './offered-actions.tsx';
import { ReceiptPdfFormatDialog } from './receipt-pdf-format-dialog.tsx';
import { saleFacts } from './sale-facts.ts';

interface SaleSuccessDialogProps {
  followUp: FollowUp;
  company: Empresa | null | undefined;
}

export function SaleSuccessDialog({ followUp, company }: SaleSuccessDialogProps) {
  const { sale } = useStore(followUp);
  const [isChoosingPdf, setChoosingPdf] = useState(false);
  const close = () => endFollowUp(followUp);

  const choosePdf = getDesktopBridge() && (() => setChoosingPdf(true));
  const [primary, secondary, ...extra] = offeredActions(followUp, company, choosePdf);

  return (
    <>
      <SuccessDialog
        isOpen
        onClose={close}
        title="Venda Finalizada com Sucesso!"
        description="Transação concluída. Deseja imprimir o cupom?"
        showConfetti={false}
        infoItems={saleFacts(sale, company)}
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
