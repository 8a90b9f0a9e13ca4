import { Pencil } from 'lucide-react';
import type { SubmitEvent } from 'react';
import { apiErrorMessage } from '../../data/api-error.ts';
import { finiteNumber, formatTrimmedDecimal, keepDecimal, parseCommaDecimalText } from '../../data/numbers.ts';
import { holdsNoNumber } from '../../shell/form/incomplete-entries.ts';
import { SaveButton } from '../../shell/form/save-button.tsx';
import { useForm } from '../../shell/form/use-form.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { typedByHand } from '../../shell/keys/marks.ts';
import { Button } from '../../shell/ui/button.tsx';
import { Dialog } from '../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../../shell/ui/dialogs/dialog-footer.tsx';
import { DialogHeader } from '../../shell/ui/dialogs/dialog-header.tsx';
import { Field } from '../../shell/ui/fields/field.tsx';
import { TextArea } from '../../shell/ui/fields/text-area.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { toast } from '../../shell/ui/toast.ts';
import type { ComandaItem } from '../comanda-record.ts';
import { atualizarItemComanda } from '../comandas.ts';
import { changeDishes } from '../kitchen/change-dishes.ts';
import { refreshComandas } from '../refresh-comandas.ts';

export interface ItemDialogProps {
  comandaId: string;
  /** As last read: its status goes back with an edit, and the kitchen may have moved it on since the opening. */
  item: ComandaItem;
  onClose: () => void;
}

/** Mounted once per opening. */
export function EditComandaItemModal({ comandaId, item, onClose }: ItemDialogProps) {
  const form = useForm({
    initial: { quantidade: formatTrimmedDecimal(item.quantidade), observacoes: item.observacoes ?? '' },
    followsRecord: true,
    check: ({ quantidade, observacoes }) => ({
      body: { quantidade: parseCommaDecimalText(quantidade) || 1, observacoes },
      errors: {},
    }),
  });
  const { quantidade } = form.body;
  const ordered = finiteNumber(item.quantidade);
  // The line's price is that of its weight.
  const isPortion = finiteNumber(item.peso_kg) > 0;
  const saving = useSave();

  function save(event: SubmitEvent) {
    event.preventDefault();
    const { id, status, brinde } = item;
    void saving.run({
      write(once) {
        const { offline_id: lote_pedido_id } = once({ quantidade });
        return form.sendChanges((changes) => {
          const send = () => atualizarItemComanda(comandaId, id, { ...changes, status, brinde, lote_pedido_id });
          const isOnTicket = 'observacoes' in changes || (changes.quantidade ?? ordered) < ordered;
          return isOnTicket ? changeDishes([{ comanda_id: comandaId, comanda_item_id: id }], send) : send();
        });
      },
      success: ['Item atualizado', 'Item da comanda foi atualizado com sucesso.'],
      failure: (error) => toast.error('Erro', apiErrorMessage(error, 'Erro ao atualizar item')),
      refresh: refreshComandas,
      onSaved: onClose,
    });
  }

  return (
    <Dialog open size="sm" onOpenChange={onClose}>
      <DialogHeader icon={<Pencil />} title="Editar Item" subtitle={item.descricao} />
      <form className="flex min-h-0 flex-1 flex-col" onSubmit={save}>
        <DialogBody isLocked={saving.isSaving}>
          <div ref={form.ref} className="space-y-4">
            <Field
              label="Quantidade"
              required
              hint={isPortion && 'Para outro peso, cancele este item e lance a porção de novo.'}
            >
              <TextField
                inputMode={isPortion ? 'numeric' : 'decimal'}
                required
                pattern={isPortion ? WHOLE_UNITS : UP_TO_THREE_DECIMALS}
                {...form.text('quantidade', keepDecimal)}
                onBlur={({ currentTarget }) =>
                  !holdsNoNumber(currentTarget) && form.change({ quantidade: formatTrimmedDecimal(quantidade) })
                }
              />
            </Field>
            <Field label="Observações">
              <TextArea
                {...typedByHand}
                rows={3}
                placeholder="Observações sobre o item..."
                {...form.text('observacoes')}
              />
            </Field>
          </div>
        </DialogBody>
        <DialogFooter>
          <Button onClick={onClose}>Cancelar</Button>
          <SaveButton type="submit" loading={saving.isSaving} />
        </DialogFooter>
      </form>
    </Dialog>
  );
}

// Of quantities above 0.
const WHOLE_UNITS = '0*[1-9]\\d*';
const UP_TO_THREE_DECIMALS = '(?=.*[1-9])\\d*[,.]?\\d{0,3}';
