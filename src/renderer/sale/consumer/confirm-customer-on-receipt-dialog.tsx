import { ReceiptText, UserPlus } from 'lucide-react';
import { useRef } from 'react';
import { useDialogKeys } from '../../shell/keys/dialog-keys.ts';
import { Button } from '../../shell/ui/button.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../../shell/ui/dialogs/dialog-footer.tsx';
import { DialogHeader } from '../../shell/ui/dialogs/dialog-header.tsx';
import { ConsumerDialogFrame } from './consumer-dialog-frame.tsx';

interface ConfirmCustomerOnReceiptDialogProps {
  open: boolean;
  /** Escape and a click outside say no too. */
  onNao: () => void;
  onSim: () => void;
}

export function ConfirmCustomerOnReceiptDialog({ open, onNao, onSim }: ConfirmCustomerOnReceiptDialogProps) {
  const no = useRef<HTMLButtonElement>(null);
  const yes = useRef<HTMLButtonElement>(null);
  const keys = useDialogKeys((event) => {
    if (event.key === 'ArrowLeft' || event.key === 'ArrowUp') no.current?.focus();
    else if (event.key === 'ArrowRight' || event.key === 'ArrowDown') yes.current?.focus();
    else if (event.key === 'Escape') onNao();
    else if (event.key === 'Enter' && !(event.target instanceof HTMLButtonElement)) onSim();
    else return false;
    return true;
  });

  return (
    <ConsumerDialogFrame ref={keys} open={open} onOpenChange={onNao}>
      <DialogHeader icon={<ReceiptText />} title="Dados do cliente no cupom" />
      <DialogBody className="text-base">Deseja adicionar dados do cliente ao recibo?</DialogBody>
      <DialogFooter>
        <Button ref={no} size="lg" className={chosenAnswer} onClick={onNao}>
          Não
        </Button>
        <Button
          ref={yes}
          data-focus
          size="lg"
          variant="primary"
          icon={<UserPlus />}
          className={chosenAnswer}
          onClick={onSim}
        >
          Sim, adicionar
        </Button>
      </DialogFooter>
    </ConsumerDialogFrame>
  );
}

/** The ring shows what Enter answers, also when the sale was finished with the mouse. */
const chosenAnswer = 'outline-offset-2 outline-accent focus:outline-2 sm:min-w-28';
