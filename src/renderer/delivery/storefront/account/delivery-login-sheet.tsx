/*
 * Shows one sheet in which a customer signs in or opens an account, switched by two tabs. The mode
 * picks one of two records of words, and decides whether the name field or the link for a
 * forgotten password appears. The sheet keeps nothing itself: typed values come in as props and
 * changes go out through callbacks, so text survives a change of tab for as long as the parent
 * keeps it. The submit button stands in the sheet's footer and reaches the form by its id.
 */
import { LoaderCircle } from 'lucide-react';
import { useId } from 'react';
import { classes } from '../../../shell/ui/classes.ts';
import { StorefrontPrimaryButton } from '../kit/storefront-primary-button.tsx';
import { StorefrontSheet } from '../kit/storefront-sheet.tsx';
import { StorefrontTextButton } from '../kit/storefront-text-button.tsx';
import { StorefrontTextField } from '../kit/storefront-text-field.tsx';
import { AccountForm } from './account-form.tsx';
import { PasswordField } from './password-field.tsx';
import { PhoneField } from './phone-field.tsx';
import { SheetErrorAlert } from './sheet-error-alert.tsx';

export type AuthMode = 'login' | 'cadastro';

interface DeliveryLoginSheetProps {
  open: boolean;
  modo: AuthMode;
  nome: string;
  telefone: string;
  senha: string;
  erro?: string;
  /**
   * Swaps the button's label for the busy one and marks it as loading. The fields and tabs aren't
   * told of it.
   */
  loading?: boolean;
  /** A code for a new password is on its way. */
  pedindoCodigo?: boolean;
  onClose: () => void;
  onChangeModo: (mode: AuthMode) => void;
  onChangeNome: (text: string) => void;
  onChangeTelefone: (text: string) => void;
  onChangeSenha: (text: string) => void;
  /**
   * This sheet puts no check of its own before it, so the caller decides whether the fields are
   * complete.
   */
  onSubmit: () => void;
  /**
   * Without it there is no link for a forgotten password; with it, the link shows in login mode
   * alone.
   */
  onEsqueciSenha?: () => void;
}

export function DeliveryLoginSheet({
  open,
  modo,
  nome,
  telefone,
  senha,
  erro = '',
  loading = false,
  pedindoCodigo = false,
  onClose,
  onChangeModo,
  onChangeNome,
  onChangeTelefone,
  onChangeSenha,
  onSubmit,
  onEsqueciSenha,
}: DeliveryLoginSheetProps) {
  // Ties the footer's button to the form, which it isn't nested in. useId gives each mounted sheet
  // its own id, so two of them on a page don't submit each other's form.
  const formId = useId();
  const words = modo === 'cadastro' ? signUpWords : signInWords;
  return (
    <StorefrontSheet
      open={open}
      titulo={words.action}
      subtitulo={words.subtitle}
      iconeVoltar="fechar"
      onVoltar={onClose}
      rodape={
        <StorefrontPrimaryButton tipo="submit" form={formId} carregando={loading}>
          {loading ? words.busy : words.action}
        </StorefrontPrimaryButton>
      }
    >
      <AccountForm id={formId} onSubmit={onSubmit}>
        <div role="tablist" aria-label="Entrar ou criar conta" className="flex rounded-card bg-sunken p-1">
          {tabs.map(({ mode, label }) => (
            <button
              key={mode}
              type="button"
              role="tab"
              aria-selected={mode === modo}
              onClick={() => onChangeModo(mode)}
              className={classes(
                'h-10 flex-1 rounded-control font-medium',
                mode === modo ? 'bg-surface text-(--delivery-primary) shadow-card' : 'text-ink-muted',
              )}
            >
              {label}
            </button>
          ))}
        </div>
        <p className="text-ink-muted">{words.explanation}</p>
        {modo === 'cadastro' && (
          <StorefrontTextField
            rotulo="Nome"
            autoComplete="name"
            maxLength={100}
            placeholder="Seu nome"
            valor={nome}
            onValueChange={onChangeNome}
          />
        )}
        <PhoneField valor={telefone} onValueChange={onChangeTelefone} />
        <PasswordField
          rotulo="Senha"
          dica={words.passwordHint}
          placeholder={words.passwordPlaceholder}
          autoComplete={words.passwordKind}
          valor={senha}
          onChange={onChangeSenha}
        />
        {modo === 'login' && onEsqueciSenha && (
          <div className="-mt-2 -ml-2">
            <StorefrontTextButton onClick={onEsqueciSenha}>
              Esqueci minha senha
              {pedindoCodigo && <LoaderCircle className="size-4 animate-spin" />}
            </StorefrontTextButton>
          </div>
        )}
        <SheetErrorAlert texto={erro} />
      </AccountForm>
    </StorefrontSheet>
  );
}

/**
 * Read when the sheet renders, so it may stand below the component. The const assertion keeps mode
 * as the two literals instead of string, which lets onChangeModo take it as an AuthMode.
 */
const tabs = [
  { mode: 'login', label: 'Já tenho conta' },
  { mode: 'cadastro', label: 'Sou novo aqui' },
] as const;

/**
 * Must keep the same keys as signUpWords, because the sheet reads either record by the same names.
 * That is why passwordHint is listed here with no value.
 */
const signInWords = {
  action: 'Entrar',
  busy: 'Entrando...',
  subtitle: 'Use o telefone da sua conta',
  explanation: 'Entre pra usar seus endereços salvos e o saldo na loja.',
  passwordHint: undefined,
  passwordPlaceholder: 'Sua senha',
  passwordKind: 'current-password',
};

/**
 * passwordKind becomes the input's autoComplete: new-password lets a password manager suggest one,
 * where current-password has it fill in the saved one. The length in the hint is text and enforces
 * nothing here.
 */
const signUpWords = {
  action: 'Criar conta',
  busy: 'Criando conta...',
  subtitle: 'Leva menos de 1 minuto',
  explanation:
    'Com a conta, seus endereços ficam salvos e você acompanha os pedidos. Vamos confirmar o telefone pelo WhatsApp.',
  passwordHint: 'De 6 a 72 caracteres.',
  passwordPlaceholder: 'Crie uma senha',
  passwordKind: 'new-password',
};
