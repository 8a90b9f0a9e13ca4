/*
 * Shows that a load succeeded and offers its receipt for printing, saving as PDF or sending over
 * WhatsApp. The three actions are built by useReceiptAction, which wraps a run function with a
 * busy label, a disabled state and an error toast. Printing and saving finish inside their run,
 * while the WhatsApp one only builds the HTML and keeps it in state, which opens a second dialog
 * on top.
 */
import { FileDown, MessageCircle, Printer } from 'lucide-react';
import { useState } from 'react';
import { apiErrorMessage } from '../../data/api-error.ts';
import { formatCentavos } from '../../data/money.ts';
import { isOfflineMode } from '../../data/offline-mode.ts';
import {
  buildCreditReceiptHtml,
  type CreditReceiptData,
  printCreditReceipt,
  saveCreditReceiptPdf,
} from '../../printing/receipts/credit-receipt.ts';
import { useSave } from '../../shell/form/use-save.ts';
import type { SuccessAction } from '../../shell/success-actions.ts';
import { SuccessDialog } from '../../shell/success-dialog.tsx';
import { toast } from '../../shell/ui/toast.ts';
import type { Cliente } from '../cliente-record.ts';
import { CreditReceiptWhatsAppDialog } from '../whatsapp/credit-receipt-whatsapp-dialog.tsx';

interface CreditLoadedDialogProps {
  customer: Cliente;
  receipt: CreditReceiptData;
  onClose: () => void;
}

/** After a load: its receipt on paper, as a file or over WhatsApp. */
export function CreditLoadedDialog({ customer, receipt, onClose }: CreditLoadedDialogProps) {
  // Holds the receipt's HTML while the WhatsApp dialog is open; null closes that dialog and leaves
  // this one in place.
  const [htmlToSend, setHtmlToSend] = useState<string | null>(null);

  const print = useReceiptAction({
    label: 'Imprimir recibo',
    busyLabel: 'Imprimindo...',
    failure: ['Erro ao imprimir', 'Não foi possível imprimir o recibo.'],
    run: () => printCreditReceipt(receipt),
  });
  const savePdf = useReceiptAction({
    label: 'Salvar PDF',
    busyLabel: 'Salvando...',
    failure: ['Erro ao salvar PDF', 'Não foi possível salvar o PDF.'],
    run: () => saveCreditReceiptPdf(receipt),
  });
  const send = useReceiptAction({
    label: 'Enviar WhatsApp',
    busyLabel: 'Preparando...',
    failure: ['Erro', 'Não foi possível preparar o recibo para envio.'],
    // Success here means that the HTML is ready, not that a message went out. The offline case
    // throws before anything is built, so it takes the same failure path as a build that fails.
    async run() {
      if (isOfflineMode()) throw new Error('O envio por WhatsApp fica disponível apenas com conexão ao servidor.');
      setHtmlToSend(await buildCreditReceiptHtml(receipt));
      // run reports success by its result, so without this line a prepared receipt would be told
      // as a failure.
      return true;
    },
  });

  return (
    <>
      <SuccessDialog
        isOpen
        onClose={onClose}
        showConfetti={false}
        title="Crédito adicionado com sucesso!"
        description="Deseja imprimir o recibo da recarga?"
        infoItems={[
          { label: 'Cliente', value: receipt.clienteNome || 'Não informado' },
          { label: 'Valor adicionado', value: formatCentavos(receipt.valorAdicionadoCentavos), highlight: true },
          { label: 'Saldo atual', value: formatCentavos(receipt.saldoAtualCentavos) },
        ]}
        primaryAction={{ ...print, icon: <Printer />, hotkey: 'Enter' }}
        secondaryAction={{ label: 'Fechar', hotkey: 'Esc', onClick: onClose }}
        extraActions={[
          { ...savePdf, icon: <FileDown /> },
          { ...send, icon: <MessageCircle /> },
        ]}
      />
      {htmlToSend && (
        <CreditReceiptWhatsAppDialog
          customer={customer}
          loadedCentavos={receipt.valorAdicionadoCentavos}
          html={htmlToSend}
          onClose={() => setHtmlToSend(null)}
        />
      )}
    </>
  );
}

interface ReceiptAction {
  label: string;
  busyLabel: string;
  failure: [title: string, fallback: string];
  /** False is a failure like a thrown one. */
  run: () => Promise<boolean>;
}

/**
 * Each call has its own useSave, so a running print disables only its own button and the PDF can
 * be saved meanwhile. As a hook, it has to be called unconditionally and in the same order on each
 * render.
 */
function useReceiptAction({ label, busyLabel, failure: [title, fallback], run }: ReceiptAction): SuccessAction {
  const saving = useSave();
  // The error is optional because a run that resolves to false has none to give, which leaves the
  // fallback text for the toast.
  const failure = (error?: unknown) => toast.error(title, apiErrorMessage(error, fallback));
  // A false result is told here and write still resolves, while a thrown error passes through to
  // saving, which is given the same failure function.
  async function write() {
    if (!(await run())) failure();
  }
  return {
    label: saving.isSaving ? busyLabel : label,
    disabled: saving.isSaving,
    onClick: () => void saving.run({ write, failure }),
  };
}
