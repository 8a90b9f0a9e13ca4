import { FileDown } from 'lucide-react';
import { type PaperModel, PaperModels } from '../../sales/details/reprint-model-chooser.tsx';
import { useDialogKeys } from '../../shell/keys/dialog-keys.ts';
import { Button } from '../../shell/ui/button.tsx';
import { Dialog } from '../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../../shell/ui/dialogs/dialog-footer.tsx';
import { DialogHeader } from '../../shell/ui/dialogs/dialog-header.tsx';
import { walkRows } from '../../shell/ui/tables/row-keys.ts';

interface ReceiptPdfFormatDialogProps {
  open: boolean;
  /** `onClose` follows. */
  onChoose: (modelo: PaperModel) => void;
  onClose: () => void;
}

export function ReceiptPdfFormatDialog({ open, onChoose, onClose }: ReceiptPdfFormatDialogProps) {
  const inside = useDialogKeys(walkRows);

  function choose(modelo: PaperModel) {
    onChoose(modelo);
    onClose();
  }

  return (
    <Dialog open={open} onOpenChange={onClose} size="sm">
      <DialogHeader icon={<FileDown />} title="Salvar PDF" subtitle="Escolha o formato do recibo." />
      <DialogBody ref={inside} className="space-y-2">
        <PaperModels onChoose={choose} />
      </DialogBody>
      <DialogFooter>
        <Button onClick={onClose}>Cancelar</Button>
      </DialogFooter>
    </Dialog>
  );
}
