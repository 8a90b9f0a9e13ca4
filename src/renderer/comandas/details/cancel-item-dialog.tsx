/*
 * Asks why one line of a comanda is cancelled and sends the cancellation with that reason. The
 * request runs inside `changeDishes`, which is told the comanda and the line it concerns.
 * `useSave` gets the write together with its messages, the refresh of the comandas and the closing
 * of the dialog.
 */
import { Trash } from 'lucide-react';
import { useState } from 'react';
import { apiErrorMessage } from '../../data/api-error.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { Button } from '../../shell/ui/button.tsx';
import { Dialog } from '../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../../shell/ui/dialogs/dialog-footer.tsx';
import { DialogHeader } from '../../shell/ui/dialogs/dialog-header.tsx';
import { Field } from '../../shell/ui/fields/field.tsx';
import { TextArea } from '../../shell/ui/fields/text-area.tsx';
import { toast } from '../../shell/ui/toast.ts';
import { cancelarItemComanda } from '../comandas.ts';
import { changeDishes } from '../kitchen/change-dishes.ts';
import { refreshComandas } from '../refresh-comandas.ts';
import type { ItemDialogProps } from './edit-comanda-item-modal.tsx';

/** Mounted once per opening. */
export function CancelItemDialog({ comandaId, item, onClose }: ItemDialogProps) {
  // Starts empty for every line, since the state goes with the dialog when it unmounts.
  const [reason, setReason] = useState('');
  const saving = useSave();

  // Doesn't check the reason itself: the confirm button stays disabled while the trimmed text is
  // empty, so a reason of spaces alone is never sent.
  function confirm() {
    void saving.run({
      write: () =>
        changeDishes([{ comanda_id: comandaId, comanda_item_id: item.id }], () =>
          cancelarItemComanda(comandaId, item.id, reason.trim()),
        ),
      success: ['Item cancelado', 'Item foi cancelado na comanda.'],
      // The text given here is the fallback for an error that brings no message of its own.
      failure: (error) => toast.error('Erro', apiErrorMessage(error, 'Erro ao remover item')),
      refresh: refreshComandas,
      onSaved: onClose,
    });
  }

  // `open` is constant, so the dialog leaves the screen only when the parent stops rendering it in
  // answer to `onClose`.
  return (
    <Dialog open size="sm" onOpenChange={onClose}>
      <DialogHeader
        tone="danger"
        icon={<Trash />}
        title="Cancelar item"
        subtitle={item.descricao || 'Informe o motivo do cancelamento.'}
      />
      <DialogBody isLocked={saving.isSaving}>
        <Field label="Motivo do cancelamento" required>
          <TextArea
            rows={3}
            placeholder="Descreva o motivo do cancelamento"
            value={reason}
            onChange={(event) => setReason(event.target.value)}
          />
        </Field>
      </DialogBody>
      <DialogFooter>
        <Button onClick={onClose}>Voltar</Button>
        <Button variant="danger" busy={saving.isSaving && 'Cancelando...'} disabled={!reason.trim()} onClick={confirm}>
          Confirmar cancelamento
        </Button>
      </DialogFooter>
    </Dialog>
  );
}
