/*
 * Lets a customer set a new password with the code sent to their phone. Code, password and
 * repetition are held by the parent, and every render derives the errors and the state of the
 * button from them. The button opens once the code is whole, the password is acceptable and the
 * repetition equals it; the parent's own error text shows below the fields.
 */
import { useId } from 'react';
import { StorefrontPrimaryButton } from '../kit/storefront-primary-button.tsx';
import { StorefrontSheet } from '../kit/storefront-sheet.tsx';
import { isNewPassword, isWholeCode } from './account-checks.ts';
import { AccountForm } from './account-form.tsx';
import { CodeExplanation, CodeField, ResendCode } from './code-fields.tsx';
import { PasswordField } from './password-field.tsx';
import { SheetErrorAlert } from './sheet-error-alert.tsx';

interface PasswordResetSheetProps {
  open: boolean;
  telefone: string;
  codigo: string;
  novaSenha: string;
  confirmarNovaSenha: string;
  loading?: boolean;
  erro?: string;
  onClose: () => void;
  onResendCode: () => void;
  onChangeCodigo: (digits: string) => void;
  onChangeNovaSenha: (text: string) => void;
  onChangeConfirmarNovaSenha: (text: string) => void;
  onSubmit: () => void;
}

export function PasswordResetSheet({
  open,
  telefone,
  codigo,
  novaSenha,
  confirmarNovaSenha,
  loading = false,
  erro = '',
  onClose,
  onResendCode,
  onChangeCodigo,
  onChangeNovaSenha,
  onChangeConfirmarNovaSenha,
  onSubmit,
}: PasswordResetSheetProps) {
  // The button is in the footer, outside the form, and submits it through this id.
  const formId = useId();
  // Also true while both are empty, so it can't open the button alone; the check of the password
  // has to stand beside it.
  const isSame = confirmarNovaSenha === novaSenha;
  // An untouched field shows no error, though the button stays disabled by the same check.
  const passwordError = novaSenha && !isNewPassword(novaSenha) ? 'Use de 6 a 72 caracteres.' : undefined;
  // Compares whole texts, so with abcdef above, the repetition shows the error from its first
  // letter until all six are there. A later change to the first password brings it back.
  const repetitionError = confirmarNovaSenha && !isSame ? 'As senhas não são iguais.' : undefined;
  return (
    <StorefrontSheet
      open={open}
      titulo="Criar nova senha"
      onVoltar={onClose}
      rodape={
        <StorefrontPrimaryButton
          tipo="submit"
          form={formId}
          carregando={loading}
          desabilitado={!isWholeCode(codigo) || !isNewPassword(novaSenha) || !isSame}
        >
          {loading ? 'Salvando...' : 'Salvar nova senha'}
        </StorefrontPrimaryButton>
      }
    >
      <AccountForm id={formId} onSubmit={onSubmit}>
        <CodeExplanation telefone={telefone} />
        <CodeField codigo={codigo} onChange={onChangeCodigo} />
        <PasswordField
          rotulo="Nova senha"
          dica="De 6 a 72 caracteres."
          erro={passwordError}
          autoComplete="new-password"
          valor={novaSenha}
          onChange={onChangeNovaSenha}
        />
        <PasswordField
          rotulo="Repita a nova senha"
          erro={repetitionError}
          autoComplete="new-password"
          valor={confirmarNovaSenha}
          onChange={onChangeConfirmarNovaSenha}
        />
        <SheetErrorAlert texto={erro} />
        <ResendCode onResendCode={onResendCode} />
      </AccountForm>
    </StorefrontSheet>
  );
}
