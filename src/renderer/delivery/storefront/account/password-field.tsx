/*
 * Joins the password input to a field's label, hint and error. The field hands out the ids that
 * link them, and the rest of the props go straight to the input.
 */
import type { ComponentProps } from 'react';
import { StorefrontField } from '../kit/storefront-field.tsx';
import { StorefrontPasswordInput } from '../kit/storefront-password-input.tsx';

/**
 * Taken from the input's own props, so their types can't drift apart.
 */
interface PasswordFieldProps
  extends Pick<ComponentProps<typeof StorefrontPasswordInput>, 'valor' | 'onChange' | 'placeholder' | 'autoComplete'> {
  rotulo: string;
  dica?: string;
  erro?: string;
}

export function PasswordField({ rotulo, dica, erro, ...input }: PasswordFieldProps) {
  return (
    <StorefrontField rotulo={rotulo} dica={dica} erro={erro}>
      {(id, messageId) => (
        <StorefrontPasswordInput id={id} comErro={Boolean(erro)} descritoPor={messageId} {...input} />
      )}
    </StorefrontField>
  );
}
