import { UserRoundPlus } from 'lucide-react';
import { useState } from 'react';
import { refusalMessage } from '../../../data/api-error.ts';
import { queryClient } from '../../../data/query-client.ts';
import { FormModal } from '../../../shell/form/form-modal.tsx';
import { useForm } from '../../../shell/form/use-form.ts';
import { useSave } from '../../../shell/form/use-save.ts';
import { Field } from '../../../shell/ui/fields/field.tsx';
import { PasswordField } from '../../../shell/ui/fields/password-field.tsx';
import { TextField } from '../../../shell/ui/fields/text-field.tsx';
import { toast } from '../../../shell/ui/toast.ts';
import type { Colaborador } from '../../colaborador-record.ts';
import { colaboradoresQuery, criarColaborador } from '../../colaboradores.ts';
import { checkNewStaff, EMPTY_STAFF_FORM, type NewStaffForm } from './create-staff-form.ts';

interface CreateStaffDialogProps {
  isOpen: boolean;
  /** Also after the creation. */
  onClose: () => void;
  onCreated: (colaborador: Colaborador) => void;
}

/** What was typed is still there when the dialog opens again, until the member is created. */
export function CreateStaffDialog({ isOpen, onClose, onCreated }: CreateStaffDialogProps) {
  const [draft, setDraft] = useState(EMPTY_STAFF_FORM);
  if (!isOpen) return null;
  return <OpenStaffForm draft={draft} keepDraft={setDraft} onClose={onClose} onCreated={onCreated} />;
}

interface OpenStaffFormProps extends Omit<CreateStaffDialogProps, 'isOpen'> {
  draft: NewStaffForm;
  keepDraft: (draft: NewStaffForm) => void;
}

function OpenStaffForm({ draft, keepDraft, onClose, onCreated }: OpenStaffFormProps) {
  const form = useForm({ initial: draft, check: checkNewStaff, isQuick: true });
  const saving = useSave();
  const [error, setError] = useState<string | null>(null);

  function save() {
    setError(null);
    if (!form.validate(setError)) return;
    void saving.run({
      async write(once) {
        const created = await criarColaborador(once(form.body));
        // The answer may come after the dialog was closed.
        keepDraft(EMPTY_STAFF_FORM);
        queryClient.setQueryData(colaboradoresQuery().queryKey, (staff) => staff && [...staff, created]);
        return created;
      },
      success: ['Colaborador criado', 'Colaborador criado com sucesso.'],
      failure(reason) {
        const message = refusalMessage(reason, 'Não foi possível criar o colaborador');
        setError(message);
        toast.error('Erro', message);
      },
      refresh: () => queryClient.invalidateQueries(colaboradoresQuery()),
      onSaved(created) {
        onClose();
        onCreated(created);
      },
    });
  }

  function close() {
    keepDraft(form.values);
    onClose();
  }

  return (
    <FormModal
      isOpen
      size="md"
      headerIcon={<UserRoundPlus />}
      title="Criar colaborador"
      subtitle="Adicione um novo colaborador"
      error={error}
      loading={saving.isSaving}
      onSave={save}
      onClose={close}
    >
      <div ref={form.ref} className="grid gap-4 sm:grid-cols-2">
        <Field label="Nome" required className="sm:col-span-2">
          <TextField placeholder="Nome completo" aria-invalid={Boolean(form.errors.nome)} {...form.text('nome')} />
        </Field>
        <Field label="Email" required>
          <TextField
            inputMode="email"
            placeholder="nome@exemplo.com.br"
            aria-invalid={Boolean(form.errors.email)}
            {...form.text('email')}
          />
        </Field>
        <Field label="CPF">
          <TextField placeholder="000.000.000-00" {...form.text('cpf')} />
        </Field>
        <Field label="Senha">
          <PasswordField placeholder="Senha de acesso" {...form.text('senha')} />
        </Field>
        <Field label="Telefone">
          <TextField inputMode="tel" placeholder="(99) 9 9999-9999" {...form.text('telefone')} />
        </Field>
      </div>
    </FormModal>
  );
}
