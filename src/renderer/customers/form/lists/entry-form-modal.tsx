import type { ComponentType } from 'react';
import { FormModal } from '../../../shell/form/form-modal.tsx';
import { type FormFields, useForm } from '../../../shell/form/use-form.ts';
import { useSave } from '../../../shell/form/use-save.ts';
import { toast } from '../../../shell/ui/toast.ts';
import type { Entry } from './list-kind.ts';
import type { CustomerList } from './use-customer-list.ts';

interface EntryFormModalProps<Values extends object> {
  list: CustomerList<Values>;
  /** Absent for a new one. */
  entry?: Entry<Values>;
  Fields: ComponentType<{ form: FormFields<Values> }>;
  onClose: () => void;
}

export function EntryFormModal<Values extends object>({ list, entry, Fields, onClose }: EntryFormModalProps<Values>) {
  const { kind } = list;
  const form = useForm({ initial: kind.valuesOf(entry), check: (body) => ({ body, errors: kind.errorsOf(body) }) });
  const { isSaving, run } = useSave();

  function save() {
    if (!form.validate((message) => toast.error('Erro', message))) return;
    void run({ ...list.saveOf(form.body, entry?.id), onSaved: onClose });
  }

  return (
    <FormModal
      isOpen
      size="md"
      headerIcon={<kind.Icon />}
      title={`${entry ? 'Editar' : 'Novo'} ${kind.noun}`}
      subtitle={kind.texts.formSubtitle}
      saveText={`${entry ? 'Atualizar' : 'Adicionar'} ${kind.noun}`}
      loading={isSaving}
      onSave={save}
      onClose={onClose}
    >
      <div ref={form.ref} className="grid gap-x-5 gap-y-4 sm:grid-cols-2">
        <Fields form={form} />
      </div>
    </FormModal>
  );
}
