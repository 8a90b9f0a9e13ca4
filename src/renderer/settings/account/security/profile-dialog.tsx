/*
 * Edits the user's name, email and password in one dialog. An owner's save writes the profile
 * first and then, if all three password fields are filled, the password as a second save with its
 * own messages. For staff the same button goes straight to the password.
 */
import { UserRound } from 'lucide-react';
import { toastApiError } from '../../../data/api-error.ts';
import { authUserQuery, sessoesQuery } from '../../../data/session/account.ts';
import type { StoredUser } from '../../../data/session/session.ts';
import { FormModal } from '../../../shell/form/form-modal.tsx';
import { useForm } from '../../../shell/form/use-form.ts';
import { useSave } from '../../../shell/form/use-save.ts';
import { Field } from '../../../shell/ui/fields/field.tsx';
import { PasswordField } from '../../../shell/ui/fields/password-field.tsx';
import { TextField } from '../../../shell/ui/fields/text-field.tsx';
import { toast } from '../../../shell/ui/toast.ts';
import { changeOwnPassword, saveOwnProfile } from './own-account.ts';

interface ProfileDialogProps {
  isOpen: boolean;
  onClose: () => void;
  user: StoredUser;
  /** Staff change only their password. */
  isOwner: boolean;
}

/**
 * Serves both as the starting values and as the change that empties the three fields later on.
 */
const noPasswords = { senhaAtual: '', novaSenha: '', confirmacao: '' };

/** Stays mounted: it closes on a saved profile, and a refused password is still there for another try. */
export function ProfileDialog({ isOpen, onClose, user, isOwner }: ProfileDialogProps) {
  const form = useForm({
    initial: { nome: user.nome ?? '', sobrenome: user.sobrenome ?? '', email: user.email ?? '', ...noPasswords },
    // The body holds the profile fields alone, which keeps the passwords out of what
    // saveOwnProfile sends. The rules for the passwords are in saveAsOwner and savePassword.
    check: ({ nome, sobrenome, email }) => ({ body: { nome, sobrenome, email }, errors: {} }),
  });
  const saving = useSave();
  const { senhaAtual, novaSenha, confirmacao } = form.values;

  async function saveAsOwner() {
    // Awaited before the password is looked at, so the two saves run one after the other on the
    // one saving state.
    await saving.run({
      write: () => saveOwnProfile(user, form.body),
      success: 'Perfil atualizado',
      failure: (error) => toastApiError(toast.error, error, 'Erro', 'Falha ao atualizar perfil'),
      refresh: [authUserQuery.queryKey],
      onSaved: onClose,
    });
    // Blank fields do not count: "abc", " " and "" give a length of 1, so no password is sent and
    // a toast asks for all three. With none filled the password is simply left alone. The values
    // are those from when the button was pressed.
    const filled = [senhaAtual, novaSenha, confirmacao].filter((typed) => typed.trim());
    if (filled.length === 3) await savePassword();
    else if (filled.length > 0) toast.error('A senha não mudou', 'Preencha os três campos.');
  }

  async function savePassword() {
    // Staff get here without the count of filled fields, so an empty new password has to be
    // stopped at this point: two empty fields would otherwise match.
    if (!novaSenha || novaSenha !== confirmacao) return toast.error('Atenção', 'A confirmação não confere.');
    await saving.run({
      write: () => changeOwnPassword(senhaAtual, novaSenha),
      success: 'Senha alterada',
      failure: (error) => toastApiError(toast.error, error, 'Erro', 'Falha ao alterar senha'),
      refresh: [sessoesQuery.queryKey],
      // Runs on success alone. Left filled, the three fields would make an owner's next save
      // change the password again.
      onSaved: () => form.change(noPasswords),
    });
  }

  // The dialog stays mounted while closed, so without this the typed passwords would be there at
  // the next opening.
  function cancel() {
    form.change(noPasswords);
    onClose();
  }

  return (
    <FormModal
      isOpen={isOpen}
      size={isOwner ? 'lg' : 'sm'}
      headerIcon={<UserRound />}
      title="Editar Perfil e Senha"
      saveText="Salvar alterações"
      loading={saving.isSaving}
      onSave={isOwner ? saveAsOwner : savePassword}
      onCancel={cancel}
      onClose={onClose}
    >
      <div className={isOwner ? 'grid gap-x-5 gap-y-6 md:grid-cols-2' : undefined}>
        {isOwner && (
          <section className="space-y-4">
            <h3 className="font-semibold">Dados pessoais</h3>
            <Field label="Nome">
              <TextField {...form.text('nome')} />
            </Field>
            <Field label="Sobrenome">
              <TextField {...form.text('sobrenome')} />
            </Field>
            <Field label="Email">
              <TextField type="email" {...form.text('email')} />
            </Field>
          </section>
        )}
        <section className="space-y-4">
          {isOwner && (
            <h3 className="font-semibold">
              Alterar senha <span className="font-normal text-ink-muted">(opcional)</span>
            </h3>
          )}
          <Field label="Senha atual">
            <PasswordField autoComplete="new-password" {...form.text('senhaAtual')} />
          </Field>
          <Field label="Nova senha">
            <PasswordField autoComplete="new-password" {...form.text('novaSenha')} />
          </Field>
          <Field label="Confirmar nova senha">
            <PasswordField autoComplete="new-password" {...form.text('confirmacao')} />
          </Field>
        </section>
      </div>
    </FormModal>
  );
}
