/*
 * Asks a guest for name, phone and, if wanted, a document before the order goes on. The typed
 * values belong to the parent; the sheet's own state is just whether errors may be seen. Errors
 * are worked out on each render but stay hidden until the first attempt to submit, and onConfirm
 * is called once name and phone pass.
 */
import { useId, useState } from 'react';
import { onlyDigits } from '../../../data/digits.ts';
import { StorefrontPrimaryButton } from '../kit/storefront-primary-button.tsx';
import { StorefrontSheet } from '../kit/storefront-sheet.tsx';
import { StorefrontTextField } from '../kit/storefront-text-field.tsx';
import { maskDeliveryDocument } from '../rules/delivery-input-rules.ts';
import { AccountForm } from './account-form.tsx';
import { PhoneField } from './phone-field.tsx';

interface GuestDataSheetProps extends OpenGuestDataSheetProps {
  open: boolean;
}

/**
 * Apart from open, which the outer component uses up, so the inner one exists only while the sheet
 * is shown.
 */
interface OpenGuestDataSheetProps {
  nome: string;
  telefone: string;
  documento: string;
  onClose: () => void;
  onChangeNome: (text: string) => void;
  onChangeTelefone: (text: string) => void;
  onChangeDocumento: (text: string) => void;
  /** Name and phone are there by then; the document isn't checked. */
  onConfirm: () => void;
}

/** For whom the order is. */
export function GuestDataSheet({ open, ...props }: GuestDataSheetProps) {
  // Closing unmounts the inner sheet instead of hiding it. Its state goes with it, so the next
  // opening starts without errors, while the typed values stay with the parent.
  return open && <OpenGuestDataSheet {...props} />;
}

function OpenGuestDataSheet({
  nome,
  telefone,
  documento,
  onClose,
  onChangeNome,
  onChangeTelefone,
  onChangeDocumento,
  onConfirm,
}: OpenGuestDataSheetProps) {
  const formId = useId();
  const [showsErrors, setShowsErrors] = useState(false);
  // A name of spaces alone counts as missing. The text itself is handed on untrimmed.
  const nameError = nome.trim() ? undefined : 'Informe seu nome.';
  const phoneError = guestPhoneError(telefone);

  function submit() {
    // Stays true until the sheet closes, so from here on the messages follow the typing: each
    // disappears as soon as its field is right. The check below uses the errors of the current
    // render and doesn't wait for this change.
    setShowsErrors(true);
    if (!nameError && !phoneError) onConfirm();
  }

  return (
    <StorefrontSheet
      open
      titulo="Seus dados"
      subtitulo="Pra loja saber de quem é o pedido"
      onVoltar={onClose}
      rodape={
        <StorefrontPrimaryButton tipo="submit" form={formId}>
          Continuar
        </StorefrontPrimaryButton>
      }
    >
      <AccountForm id={formId} onSubmit={submit}>
        <StorefrontTextField
          rotulo="Nome"
          autoComplete="name"
          maxLength={100}
          placeholder="Seu nome"
          erro={showsErrors ? nameError : undefined}
          valor={nome}
          onValueChange={onChangeNome}
        />
        <PhoneField
          dica="A loja e os avisos do pedido chegam nesse número."
          erro={showsErrors ? phoneError : undefined}
          valor={telefone}
          onValueChange={onChangeTelefone}
        />
        <StorefrontTextField
          rotulo="CPF ou CNPJ"
          opcional
          inputMode="numeric"
          autoComplete="off"
          placeholder="000.000.000-00"
          dica="Só se quiser o documento na nota."
          mask={maskDeliveryDocument}
          valor={documento}
          onValueChange={onChangeDocumento}
        />
      </AccountForm>
    </StorefrontSheet>
  );
}

/**
 * Counts digits and ignores the mask's signs: (11) 9999-999 has 9 and is refused, (11) 9999-9999
 * has 10 and passes. There is no upper limit here.
 */
function guestPhoneError(phone: string): string | undefined {
  const digits = onlyDigits(phone).length;
  if (digits === 0) return 'Informe seu telefone.';
  return digits < 10 ? 'O telefone precisa do DDD e do número.' : undefined;
}
