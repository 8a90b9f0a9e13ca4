import { CreditCard } from 'lucide-react';
import { useState } from 'react';
import { Button } from '../../shell/ui/button.tsx';
import { Dialog } from '../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../../shell/ui/dialogs/dialog-footer.tsx';
import { DialogHeader } from '../../shell/ui/dialogs/dialog-header.tsx';
import { useEnterInField } from '../../shell/ui/fields/enter-in-field.ts';
import { Field } from '../../shell/ui/fields/field.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { takesCards } from './use-scanned-cards.ts';

/** For scanners, and for a comanda's number that is typed. */
export function ComandaCardReadDialog({ onCode, onClose }: { onCode: (code: string) => void; onClose: () => void }) {
  const [typed, setTyped] = useState('');

  function handOver() {
    if (!typed.trim()) return;
    onClose();
    onCode(typed.trim());
  }

  return (
    <Dialog
      open
      {...takesCards}
      size="sm"
      ref={useEnterInField(handOver)}
      onOpenChange={onClose}
      onOpenAutoFocus={focusCodeField}
    >
      <DialogHeader icon={<CreditCard />} title="Ler comanda pelo cartão" />
      <DialogBody>
        <Field label="Leia com o bip o código de barra da comanda">
          <TextField
            {...takesCards}
            size="lg"
            placeholder="Aguardando leitura..."
            value={typed}
            onChange={(event) => setTyped(event.target.value)}
          />
        </Field>
      </DialogBody>
      <DialogFooter>
        <Button onClick={onClose}>Cancelar</Button>
      </DialogFooter>
    </Dialog>
  );
}

/** On touch screens too: a tablet's scanner types into the focused field. */
function focusCodeField(event: Event) {
  event.preventDefault();
  (event.currentTarget as HTMLElement).querySelector('input')?.focus();
}
