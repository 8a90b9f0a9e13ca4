import { LogIn } from 'lucide-react';
import { useState } from 'react';
import type { Credentials } from '../../data/session/online-login.ts';
import { getStoredUser } from '../../data/session/session.ts';
import { inForm, useSave } from '../form/use-save.ts';
import { typedByHand } from '../keys/marks.ts';
import { typeOver } from '../login/type-over.ts';
import { Button } from '../ui/button.tsx';
import { Dialog } from '../ui/dialogs/dialog.tsx';
import { DialogBody } from '../ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../ui/dialogs/dialog-footer.tsx';
import { DialogHeader } from '../ui/dialogs/dialog-header.tsx';
import { useEnterInField } from '../ui/fields/enter-in-field.ts';
import { Field } from '../ui/fields/field.tsx';
import { PasswordField } from '../ui/fields/password-field.tsx';
import { TextField } from '../ui/fields/text-field.tsx';
import { Notice } from '../ui/notice.tsx';
import { stayingInCompany } from './use-reconnection.ts';

interface LoginAgainDialogProps {
  title: string;
  subtitle: string;
  /** Takes the login of the user who works here, and of nobody else. */
  logIn: (credentials: Credentials) => Promise<void>;
  onLoggedIn?: () => void;
  /** The way out without a login. Unless it `isFinal`, all that closes a dialog leads there. */
  leaving: { text: string; run: () => void; isFinal?: boolean };
}

/** In the middle of the work: what is open on the screen stays open. */
export function LoginAgainDialog({ title, subtitle, logIn, onLoggedIn, leaving }: LoginAgainDialogProps) {
  const [identifier, setIdentifier] = useState(() => getStoredUser()?.nome_usuario || getStoredUser()?.email || '');
  const [password, setPassword] = useState('');
  const [isSent, setSent] = useState(false);
  const { run, isSaving, error } = useSave();

  function submit() {
    if (!identifier || !password) return;
    setSent(true);
    void run({
      write: () => stayingInCompany(() => logIn({ identifier, password })),
      failure: inForm,
      onSaved: onLoggedIn,
    });
  }

  const keys = useEnterInField(submit);
  return (
    <Dialog ref={keys} open size="sm" overlayClassName="z-70" onOpenChange={leaving.isFinal ? undefined : leaving.run}>
      <DialogHeader icon={<LogIn />} title={title} subtitle={subtitle} closable={!leaving.isFinal} />
      <DialogBody isLocked={isSaving} className="space-y-4" onKeyDownCapture={typeOver}>
        {error && <Notice tone="danger">{error}</Notice>}
        <Field label="Usuário, e-mail ou CPF">
          <TextField
            {...typedByHand}
            autoComplete="username"
            autoCapitalize="none"
            spellCheck={false}
            value={identifier}
            onChange={(event) => setIdentifier(event.target.value)}
          />
        </Field>
        <Field label="Senha">
          <PasswordField
            {...typedByHand}
            autoComplete="current-password"
            data-focus
            value={password}
            data-sent={isSent}
            onChange={(event) => {
              setPassword(event.target.value);
              setSent(false);
            }}
          />
        </Field>
      </DialogBody>
      <DialogFooter>
        <Button onClick={leaving.run}>{leaving.text}</Button>
        <Button
          variant="primary"
          icon={<LogIn />}
          busy={isSaving && 'Entrando...'}
          disabled={!identifier || !password}
          onClick={submit}
        >
          Entrar
        </Button>
      </DialogFooter>
    </Dialog>
  );
}
