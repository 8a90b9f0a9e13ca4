import { Check } from 'lucide-react';
import { Button } from '../../../shell/ui/button.tsx';
import { Dialog } from '../../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../../shell/ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../../../shell/ui/dialogs/dialog-footer.tsx';
import { DialogHeader } from '../../../shell/ui/dialogs/dialog-header.tsx';

interface AddedDialogProps {
  open: boolean;
  onClose: () => void;
  onContinue: () => void;
  onAddMore: () => void;
}

export function AddedDialog({ open, onClose, onContinue, onAddMore }: AddedDialogProps) {
  return (
    <Dialog
      open={open}
      onOpenChange={onClose}
      size="sm"
      className="max-sm:h-auto max-sm:self-end max-sm:rounded-t-dialog"
    >
      <DialogHeader icon={<Check />} tone="success" title="Serviço adicionado" />
      <DialogBody>Serviço adicionado ao carrinho. O que gostaria de fazer agora?</DialogBody>
      <DialogFooter className="sm:flex-wrap">
        <Button onClick={onContinue}>Ver carrinho</Button>
        <Button onClick={onAddMore}>Adicionar + serviço</Button>
        <Button variant="primary" onClick={onContinue}>
          Continuar
        </Button>
      </DialogFooter>
    </Dialog>
  );
}
