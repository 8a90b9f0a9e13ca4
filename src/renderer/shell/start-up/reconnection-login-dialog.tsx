import { LogIn } from 'lucide-react';
import { useState } from 'react';
import { reconnect } from '../../data/session/reconnect.ts';
import { getStoredUser } from '../../data/session/session.ts';
import { FormModal } from '../form/form-modal.tsx';
import { inForm, useSave } from '../form/use-save.ts';
import { useEnterInField } from '../ui/fields/enter-in-field.ts';
import { Field } from '../ui/fields/field.tsx';
import { PasswordField } from '../ui/fields/password-field.tsx';
import { TextField } from '../ui/fields/text-field.tsx';
import { stayingInCompany } from './use-reconnection.ts';

interface ReconnectionLoginDialogProps {
  onLoggedIn: () => void;
  onClose: () => void;
}

/** Logs in again in the middle of the work, for a user whose kept password the server no longer takes. */
export function ReconnectionLoginDialog({ onLoggedIn, onClose }: ReconnectionLoginDialogProps) {
  const [identifier, setIdentifier] = useState(() => getStoredUser()?.nome_usuario || getStoredUser()?.email || '');
  const [password, setPassword] = useState('');
  const saving = useSave();

  function logIn() {
    void saving.run({
      write: () => stayingInCompany(() => reconnect({ identifier, password })),
      failure: inForm,
      onSaved: onLoggedIn,
    });
  }

  const keys = useEnterInField(() => identifier && password && logIn());
  return (
    <FormModal
      isOpen
      size="sm"
      headerIcon={<LogIn />}
      title="Entrar de novo"
      subtitle="O que está aberto na tela continua aberto"
      saveText="Entrar"
      error={saving.error}
      loading={saving.isSaving}
      disabled={!identifier || !password}
      onSave={logIn}
      onClose={onClose}
    >
      <div ref={keys} className="space-y-4">
        <Field label="Usuário, e-mail ou CPF">
          <TextField
            autoComplete="username"
            autoCapitalize="none"
            spellCheck={false}
            value={identifier}
            onChange={(event) => setIdentifier(event.target.value)}
          />
        </Field>
        <Field label="Senha">
          <PasswordField data-focus value={password} onChange={(event) => setPassword(event.target.value)} />
        </Field>
      </div>
    </FormModal>
  );
}
