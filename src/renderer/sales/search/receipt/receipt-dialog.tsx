import { Download, LoaderCircle, Printer, ReceiptText } from 'lucide-react';
import { useDialogKeys } from '../../../shell/keys/dialog-keys.ts';
import { Choice } from '../../../shell/ui/choice.tsx';
import { Dialog } from '../../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../../shell/ui/dialogs/dialog-body.tsx';
import { DialogHeader } from '../../../shell/ui/dialogs/dialog-header.tsx';
import { walkRows } from '../../../shell/ui/tables/row-keys.ts';
import type { ReceiptDestination } from '../../print-receipt.ts';

interface ReceiptDialogProps {
  numero: number | string;
  /** Where the receipt that is being prepared will go. Meanwhile the dialog can't be left. */
  busyWith: ReceiptDestination | undefined;
  onChoose: (destino: ReceiptDestination) => void;
  onClose: () => void;
}

export function ReceiptDialog({ numero, busyWith, onChoose, onClose }: ReceiptDialogProps) {
  const inside = useDialogKeys(walkRows);
  return (
    <Dialog open size="sm" onOpenChange={() => !busyWith && onClose()}>
      <DialogHeader
        icon={<ReceiptText />}
        title="Recibo da venda"
        subtitle={`Venda #${numero}. Escolha o que deseja fazer.`}
      />
      <DialogBody ref={inside} className="space-y-2">
        <Choice
          data-focus
          icon={busyWith === 'impressora' ? spinner : <Printer />}
          name="Imprimir"
          description="Enviar para a impressora"
          disabled={Boolean(busyWith)}
          onClick={() => onChoose('impressora')}
        />
        <Choice
          icon={busyWith === 'pdf' ? spinner : <Download />}
          name="Salvar em PDF"
          description="Baixar ou escolher onde salvar"
          disabled={Boolean(busyWith)}
          onClick={() => onChoose('pdf')}
        />
      </DialogBody>
    </Dialog>
  );
}

const spinner = <LoaderCircle className="animate-spin" />;
