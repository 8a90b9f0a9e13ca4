import { MessageCircle } from 'lucide-react';
import { type FormEvent, type KeyboardEvent, useEffect, useRef, useState } from 'react';
import { supportPhone } from '../../../settings.ts';
import { goToAppEntry } from '../../data/session/app-entry.ts';
import { loginWithOfflineFallback } from '../../data/session/login.ts';
import { getStoredUser } from '../../data/session/session.ts';
import { useSave } from '../form/use-save.ts';
import { Button } from '../ui/button.tsx';
import { Field } from '../ui/fields/field.tsx';
import { PasswordField } from '../ui/fields/password-field.tsx';
import { TextField } from '../ui/fields/text-field.tsx';
import { Notice } from '../ui/notice.tsx';
import { LoginErrorBox } from './login-error-box.tsx';
import { type LoginFailure, loginFailure } from './login-errors.ts';
import { LoginPresentation } from './login-presentation.tsx';
import { typeOver } from './type-over.ts';

export function LoginPage() {
  return (
    <div className="flex min-h-dvh">
      <LoginPresentation />
      <main className="flex flex-1 flex-col items-center justify-center bg-surface p-6">
        <div className="w-full max-w-104">
          <h1 className="text-2xl font-semibold">Bem-vindo de volta</h1>
          <p className="mt-1 text-base text-ink-muted">Faça login para acessar o Tolvarin PDV</p>
          <LoginForm />
          <SupportContact />
          <div className="mt-8 text-center text-ink-muted lg:hidden">
            <p className="font-semibold text-ink">Tolvarin PDV</p>
            <p>Sistema Completo de Gestão Empresarial</p>
          </div>
        </div>
      </main>
    </div>
  );
}

function LoginForm() {
  const [identifier, setIdentifier] = useState('');
  const [password, setPassword] = useState('');
  const [isSent, setSent] = useState(false);
  const { isSaving: isSubmitting, run } = useSave();
  const [failure, setFailure] = useState<LoginFailure | null>(null);
  // A login that expires leaves its user behind, a logout nobody.
  const [hasExpired] = useState(() => getStoredUser() !== null);
  const identifierField = useRef<HTMLInputElement>(null);
  const passwordField = useRef<HTMLInputElement>(null);
  useEffect(() => identifierField.current?.focus(), []);

  const submit = (event: FormEvent) => {
    event.preventDefault();
    setSent(true);
    void run({
      // Not `onSaved`: the new session may take this page away before that.
      write: () => loginWithOfflineFallback(identifier, password).then(() => goToAppEntry()),
      failure: (error) => setFailure(loginFailure(error, failure)),
    });
  };

  return (
    <form className="mt-8 space-y-5" onSubmit={submit} onKeyDownCapture={typeOver}>
      {failure && !isSubmitting && <LoginErrorBox failure={failure} />}
      {hasExpired && !failure && <Notice tone="warning">Sessão expirada. Faça login novamente.</Notice>}
      <Field label="Usuário, e-mail ou CPF">
        <TextField
          ref={identifierField}
          size="lg"
          placeholder="Digite usuário, e-mail ou CPF"
          autoComplete="username"
          autoCapitalize="none"
          spellCheck={false}
          value={identifier}
          onChange={(event) => setIdentifier(event.target.value)}
          onKeyDown={moveTo(passwordField, 'Enter', 'ArrowDown')}
        />
      </Field>
      <Field label="Senha">
        <PasswordField
          autoComplete="current-password"
          ref={passwordField}
          size="lg"
          placeholder="Digite sua senha"
          value={password}
          data-sent={isSent}
          onChange={(event) => {
            setPassword(event.target.value);
            setSent(false);
          }}
          onKeyDown={moveTo(identifierField, 'ArrowUp')}
        />
      </Field>
      <Button
        type="submit"
        variant="primary"
        size="lg"
        className="w-full font-semibold"
        disabled={!identifier || !password}
        busy={isSubmitting && 'Verificando credenciais...'}
      >
        Entrar no Sistema
      </Button>
    </form>
  );
}

function moveTo(field: { current: HTMLInputElement | null }, ...keys: string[]) {
  return (event: KeyboardEvent) => {
    if (!keys.includes(event.key)) return;
    event.preventDefault();
    field.current?.focus();
  };
}

function SupportContact() {
  return (
    <aside className="mt-10 flex items-center gap-3 rounded-card bg-canvas p-4">
      <span className="flex size-10 shrink-0 items-center justify-center rounded-full bg-success-soft text-success-ink">
        <MessageCircle className="size-5" />
      </span>
      <div>
        <p className="text-ink-muted">Precisa de ajuda? Entre em contato conosco!</p>
        <p className="money mt-0.5 text-base font-semibold">{supportPhone}</p>
        <p className="text-xs text-ink-muted">Suporte técnico via WhatsApp</p>
      </div>
    </aside>
  );
}
