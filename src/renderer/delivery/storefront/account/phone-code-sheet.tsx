/*
 * Asks for the code that confirms a phone number and then signs the customer in. The parent holds
 * the code and does the work behind onSubmit and onResendCode; the sheet keeps the button disabled
 * until the code is whole.
 */
import { useId } from 'react';
import { StorefrontPrimaryButton } from '../kit/storefront-primary-button.tsx';
import { StorefrontSheet } from '../kit/storefront-sheet.tsx';
import { isWholeCode } from './account-checks.ts';
import { AccountForm } from './account-form.tsx';
import { CodeExplanation, CodeField, ResendCode } from './code-fields.tsx';
import { SheetErrorAlert } from './sheet-error-alert.tsx';

interface PhoneCodeSheetProps {
  open: boolean;
  telefone: string;
  /**
   * Checked for the button as it stands, while the field shows just its digits. Keep in it what
   * onChangeCodigo gave, so that the two agree.
   */
  codigo: string;
  erro?: string;
  loading?: boolean;
  onClose: () => void;
  onResendCode: () => void;
  onChangeCodigo: (digits: string) => void;
  onSubmit: () => void;
}

export function PhoneCodeSheet({
  open,
  telefone,
  codigo,
  erro = '',
  loading = false,
  onClose,
  onResendCode,
  onChangeCodigo,
  onSubmit,
}: PhoneCodeSheetProps) {
  // Links the button in the footer to the form, which doesn't contain it.
  const formId = useId();
  return (
    <StorefrontSheet
      open={open}
      titulo="Confirme seu telefone"
      onVoltar={onClose}
      rodape={
        <StorefrontPrimaryButton tipo="submit" form={formId} carregando={loading} desabilitado={!isWholeCode(codigo)}>
          {loading ? 'Confirmando...' : 'Confirmar e entrar'}
        </StorefrontPrimaryButton>
      }
    >
      <AccountForm id={formId} onSubmit={onSubmit}>
        <CodeExplanation telefone={telefone} />
        <CodeField codigo={codigo} onChange={onChangeCodigo} />
        <SheetErrorAlert texto={erro} />
        <ResendCode onResendCode={onResendCode} />
      </AccountForm>
    </StorefrontSheet>
  );
}
