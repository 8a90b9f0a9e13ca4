import { Check } from 'lucide-react';
import type { ReactNode, RefObject } from 'react';
import { Button } from '../../shell/ui/button.tsx';
import { Dialog } from '../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../../shell/ui/dialogs/dialog-footer.tsx';
import { DialogHeader } from '../../shell/ui/dialogs/dialog-header.tsx';
import { useEnterInField } from '../../shell/ui/fields/enter-in-field.ts';
import type { CartItem } from './cart-item-record.ts';

export interface LineEditProps {
  item: CartItem;
  /** Changes the line and closes the dialog. */
  onChange: (change: (item: CartItem) => CartItem) => void;
  onClose: () => void;
}

interface LineDialogProps extends Pick<LineEditProps, 'item' | 'onClose'> {
  icon: ReactNode;
  title: string;
  /** Opens with its text selected, so that typing replaces it. Enter in it applies. */
  field: RefObject<HTMLInputElement | null>;
  apply: { label: string; run: () => void; disabled?: boolean };
  /** Takes back what the line holds; false when it holds nothing. */
  undo: { label: string; run: () => void } | false;
  children: ReactNode;
}

/** The frame of the dialogs that change one thing of a line. */
export function LineDialog({ item, onClose, icon, title, field, apply, undo, children }: LineDialogProps) {
  const keys = useEnterInField(() => !apply.disabled && apply.run());

  function enterField(event: Event) {
    event.preventDefault();
    field.current?.focus();
    field.current?.select();
  }

  return (
    <Dialog ref={keys} open onOpenChange={onClose} size="sm" onOpenAutoFocus={enterField}>
      <DialogHeader icon={icon} title={title} subtitle={item.product.nome} />
      <DialogBody className="space-y-4">{children}</DialogBody>
      <DialogFooter>
        <Button onClick={onClose}>Cancelar</Button>
        {undo && <Button onClick={undo.run}>{undo.label}</Button>}
        <Button variant="confirm" icon={<Check />} disabled={apply.disabled} onClick={apply.run}>
          {apply.label}
        </Button>
      </DialogFooter>
    </Dialog>
  );
}
