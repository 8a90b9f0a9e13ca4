import { Check } from 'lucide-react';
import { Button } from '../../../shell/ui/button.tsx';
import { DialogBody } from '../../../shell/ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../../../shell/ui/dialogs/dialog-footer.tsx';
import { BookingDialog } from '../booking-dialog.tsx';

interface AddedDialogProps {
  onClose: () => void;
  onContinue: () => void;
  onAddMore: () => void;
}

export function AddedDialog({ onClose, onContinue, onAddMore }: AddedDialogProps) {
  return (
    <BookingDialog icon={<Check />} tone="success" title="Serviço adicionado" onClose={onClose}>
      <DialogBody>Serviço adicionado ao carrinho. O que gostaria de fazer agora?</DialogBody>
      <DialogFooter className="sm:flex-wrap">
        <Button onClick={onContinue}>Ver carrinho</Button>
        <Button onClick={onAddMore}>Adicionar + serviço</Button>
        <Button variant="primary" onClick={onContinue}>
          Continuar
        </Button>
      </DialogFooter>
    </BookingDialog>
  );
}
