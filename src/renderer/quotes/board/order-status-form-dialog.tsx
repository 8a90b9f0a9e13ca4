/*
 * Shows a small form for the name and colour of one column and saves it. The presence of `status`
 * decides between editing and creating, which changes the texts, the request and the fallback
 * error. Typed values pass through checkStatus on their way to the request, and a successful save
 * closes the dialog and refreshes the lists that show the status.
 */
import { Tag } from 'lucide-react';
import { FormModal } from '../../shell/form/form-modal.tsx';
import { useForm } from '../../shell/form/use-form.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { asks, typedByHand } from '../../shell/keys/marks.ts';
import { useEnterInField } from '../../shell/ui/fields/enter-in-field.ts';
import { Field } from '../../shell/ui/fields/field.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { toast } from '../../shell/ui/toast.ts';
import type { NovoStatusPedido, StatusPedido } from './pedido-record.ts';
import { createOrderStatus, pedidosKey, statusPedidosKey, updateOrderStatus } from './pedidos.ts';
import { statusRefusal } from './status-refusal.ts';

interface OrderStatusFormDialogProps {
  /** None for a new one. */
  status?: StatusPedido;
  /** The title that tells of a failed save. */
  failure: string;
  onClose: () => void;
}

/** A column's name and colour. Open while it is mounted. */
export function OrderStatusFormDialog({ status, failure, onClose }: OrderStatusFormDialogProps) {
  // The colour uses || so that an empty string gets the default as well as null does: a colour
  // input can only show a full #rrggbb value.
  const form = useForm({
    initial: { descricao: status?.descricao ?? '', cor_hexa: status?.cor_hexa || '#1976d2' },
    check: checkStatus,
  });
  const saving = useSave();
  const { descricao, cor_hexa } = form.values;
  // Looks at the trimmed name of the body, not at the typed one, so a name of three spaces counts
  // as empty.
  const isNamed = form.body.descricao !== '';

  function save() {
    // The Enter key calls save directly, past the button that `disabled` holds back, so the name
    // is tested here again.
    if (!isNamed) return;
    void saving.run({
      write: (once) => (status ? updateOrderStatus(status.id, form.body) : createOrderStatus(once(form.body))),
      failure: (error) =>
        toast.error(failure, statusRefusal(error, status ? 'Erro ao editar status.' : 'Erro ao criar status.')),
      // Pedidos carry the name of their status.
      refresh: [statusPedidosKey, pedidosKey],
      onSaved: onClose,
    });
  }

  return (
    <FormModal
      isOpen
      size="sm"
      headerIcon={<Tag />}
      title={status ? 'Editar Status' : 'Novo Status'}
      saveText={status ? 'Salvar alterações' : 'Criar status'}
      loading={saving.isSaving}
      disabled={!isNamed}
      onSave={save}
      onClose={onClose}
    >
      <div {...asks} ref={useEnterInField(save)} className="space-y-4">
        <Field label="Nome do Status" required>
          <TextField
            {...typedByHand}
            autoFocus
            placeholder="Ex: Em análise"
            maxLength={NAME_LENGTH}
            className={descricao.length === NAME_LENGTH ? 'border-warning hover:border-warning' : undefined}
            {...form.text('descricao')}
          />
        </Field>
        <Field label="Cor do Status">
          <input
            type="color"
            aria-label="Selecionar cor"
            title="Clique para escolher a cor"
            value={cor_hexa}
            onChange={(event) => form.change({ cor_hexa: event.target.value })}
            className="block h-10 w-full cursor-pointer rounded-control border border-edge bg-surface p-1"
          />
        </Field>
      </div>
    </FormModal>
  );
}

/**
 * Counted on the name as typed, before it is trimmed. The field takes no more than this, and its
 * border turns to the warning colour once the length is exactly 32.
 */
const NAME_LENGTH = 32;

/**
 * Gives no errors, as an empty name is held back by isNamed instead of by a message under the
 * field.
 */
const checkStatus = ({ descricao, cor_hexa }: NovoStatusPedido) => ({
  body: { descricao: descricao.trim(), cor_hexa },
  errors: {},
});
