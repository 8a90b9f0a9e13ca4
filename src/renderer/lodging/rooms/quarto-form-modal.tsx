/*
 * Creates, edits and deletes a room from one dialog. The record becomes text for the fields, and
 * checkRoom turns that text back into a request body with its errors. Whether a room was passed
 * decides between update and creation, and also the wording. Saving and deletion run separately
 * but block each other, and both hand over the same refresh and close the dialog once done.
 */
import { DoorOpen, Trash } from 'lucide-react';
import { apiErrorMessage } from '../../data/api-error.ts';
import { ConfirmDialog } from '../../shell/confirm-dialog.tsx';
import { FormModal } from '../../shell/form/form-modal.tsx';
import { type CheckedForm, useForm } from '../../shell/form/use-form.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { asks, typedByHand } from '../../shell/keys/marks.ts';
import { Button } from '../../shell/ui/button.tsx';
import { useEnterInField } from '../../shell/ui/fields/enter-in-field.ts';
import { Field } from '../../shell/ui/fields/field.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { toast } from '../../shell/ui/toast.ts';
import { atualizarQuarto, criarQuarto, excluirQuarto, refreshLodging } from '../hospedagem.ts';
import type { NovoQuarto, Quarto } from '../hospedagem-record.ts';

interface QuartoFormModalProps {
  isOpen: boolean;
  onClose: () => void;
  /** None for a new one. */
  quarto?: Quarto;
}

export function QuartoFormModal({ isOpen, ...props }: QuartoFormModalProps) {
  // Nothing is mounted while closed, so each opening starts with fresh fields. The key does the
  // same when another room is passed to an open dialog; without it the form would keep the state
  // of the previous room.
  return isOpen && <RoomForm key={props.quarto?.id} {...props} />;
}

function RoomForm({ quarto, onClose }: Omit<QuartoFormModalProps, 'isOpen'>) {
  const form = useForm({ initial: roomFormOf(quarto), check: checkRoom });
  const saving = useSave();
  const deletion = useSave();
  const words = quarto ? editWords : newWords;

  function save() {
    // Enter in a field leads here as well as the save button, so a running deletion is checked
    // here too and not only through the button's disabled state.
    if (deletion.isSaving || !form.validate((message) => toast.error(words.failure, message))) return;
    // A new room without a name is sent without the `nome` key, while an update sends the whole
    // body, so that emptying the field sends null for the name.
    const { nome, ...room } = form.body;
    void saving.run({
      write: (once) =>
        quarto ? atualizarQuarto(quarto.id, form.body) : criarQuarto(once({ ...room, ...(nome && { nome }) })),
      success: words.success,
      failure: (error) => toast.error(words.failure, apiErrorMessage(error, 'Tente novamente.')),
      refresh: refreshLodging,
      onSaved: onClose,
    });
  }

  return (
    <FormModal
      isOpen
      size="sm"
      headerIcon={<DoorOpen />}
      title={quarto ? `Editar quarto ${quarto.numero}` : 'Novo quarto'}
      subtitle={quarto ? 'Altere os dados do quarto' : 'Cadastre um quarto pra começar a reservar'}
      saveText={quarto ? 'Salvar alterações' : 'Criar quarto'}
      loading={saving.isSaving}
      disabled={deletion.isSaving}
      onSave={save}
      onClose={onClose}
    >
      <div {...asks} ref={useEnterInField(save)} className="space-y-4">
        <div ref={form.ref} className="space-y-4">
          <Field label="Número" required error={form.errors.numero}>
            <TextField {...typedByHand} placeholder="Ex: 01" maxLength={10} {...form.text('numero')} />
          </Field>
          <Field label="Nome (opcional)">
            <TextField {...typedByHand} placeholder="Ex: Suíte Master" maxLength={50} {...form.text('nome')} />
          </Field>
          <Field label="Capacidade">
            <TextField type="number" inputMode="numeric" min={1} max={20} {...form.text('capacidade')} />
          </Field>
        </div>
        {quarto && <RoomDeletion quarto={quarto} deletion={deletion} disabled={saving.isSaving} onDeleted={onClose} />}
      </div>
    </FormModal>
  );
}

interface RoomDeletionProps {
  quarto: Quarto;
  /**
   * Owned by the form and not by this part, so that the form can block saving while a deletion
   * runs.
   */
  deletion: ReturnType<typeof useSave>;
  disabled: boolean;
  onDeleted: () => void;
}

function RoomDeletion({ quarto, deletion, disabled, onDeleted }: RoomDeletionProps) {
  // One open stay is enough to disable the button and show the reason below it. Reservations don't
  // count here.
  const isOccupied = quarto.estadias_abertas > 0;
  const remove = () =>
    deletion.run({
      write: () => excluirQuarto(quarto.id),
      success: 'Quarto excluído com sucesso!',
      failure: (error) => toast.error('Erro ao excluir quarto', apiErrorMessage(error, 'Tente novamente.')),
      refresh: refreshLodging,
      onSaved: onDeleted,
    });

  return (
    <div className="border-t border-line pt-4">
      <ConfirmDialog
        trigger={
          <Button
            variant="danger-outline"
            icon={<Trash />}
            disabled={disabled || isOccupied}
            busy={deletion.isSaving && 'Excluindo...'}
          >
            Excluir quarto
          </Button>
        }
        title={`Excluir o quarto ${quarto.numero}?`}
        description="Essa ação não pode ser desfeita. O quarto só é excluído se não tiver nenhuma estadia aberta."
        confirmText="Excluir"
        variant="destructive"
        onConfirm={remove}
      />
      {isOccupied && (
        <p className="mt-1.5 text-xs text-ink-muted">Esse quarto tem estadia aberta — não é possível excluir agora.</p>
      )}
    </div>
  );
}

/**
 * All text, as typed; checkRoom makes the number of the capacity.
 */
interface RoomFormValues {
  numero: string;
  nome: string;
  capacidade: string;
}

function roomFormOf(quarto?: Quarto): RoomFormValues {
  // A new room starts with empty texts and a capacity of "2". A missing name becomes an empty
  // string, which checkRoom later turns back into null.
  return { numero: quarto?.numero ?? '', nome: quarto?.nome ?? '', capacidade: String(quarto?.capacidade ?? 2) };
}

function checkRoom({ numero, nome, capacidade }: RoomFormValues): CheckedForm<RoomFormValues, NovoQuarto> {
  // With " 01 ", spaces for a name and an empty capacity, the body is "01", null and 1. The room
  // number stays text, which keeps its leading zero. A capacity of "0" also becomes 1, because 0
  // is falsy. Only a blank room number gives an error.
  return {
    body: { numero: numero.trim(), nome: nome.trim() || null, capacidade: Number.parseInt(capacidade, 10) || 1 },
    errors: { numero: numero.trim() ? null : 'Número do quarto é obrigatório.' },
  };
}

const newWords = { success: 'Quarto criado com sucesso!', failure: 'Erro ao criar quarto' };
const editWords = { success: 'Quarto atualizado com sucesso!', failure: 'Erro ao atualizar quarto' };
