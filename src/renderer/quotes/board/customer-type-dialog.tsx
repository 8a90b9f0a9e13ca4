import { UserPlus, UserRoundSearch, Users } from 'lucide-react';
import { leadsOn } from '../../shell/keys/marks.ts';
import { Button } from '../../shell/ui/button.tsx';
import { Dialog } from '../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../../shell/ui/dialogs/dialog-footer.tsx';
import { DialogHeader } from '../../shell/ui/dialogs/dialog-header.tsx';

interface CustomerTypeDialogProps {
  onRegistered: () => void;
  onNew: () => void;
  onClose: () => void;
}

export function CustomerTypeDialog({ onRegistered, onNew, onClose }: CustomerTypeDialogProps) {
  return (
    <Dialog open onOpenChange={(open) => !open && onClose()} size="sm" {...leadsOn}>
      <DialogHeader icon={<Users />} title="Tipo de cliente" />
      <DialogBody>Antes de criar o pedido, o cliente já está cadastrado?</DialogBody>
      <DialogFooter>
        <Button icon={<UserPlus />} onClick={onNew}>
          Novo cliente
        </Button>
        <Button variant="primary" icon={<UserRoundSearch />} data-focus onClick={onRegistered}>
          Cliente já cadastrado
        </Button>
      </DialogFooter>
    </Dialog>
  );
}
