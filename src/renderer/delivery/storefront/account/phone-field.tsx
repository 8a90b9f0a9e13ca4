/*
 * Wraps the text field with the label, mask and autofill that suit a phone number.
 */
import { StorefrontTextField } from '../kit/storefront-text-field.tsx';
import { maskDeliveryPhone } from '../rules/delivery-input-rules.ts';

interface PhoneFieldProps {
  valor: string;
  onValueChange: (phone: string) => void;
  dica?: string;
  erro?: string;
}

/** The number that the store's messages go to. */
export function PhoneField(props: PhoneFieldProps) {
  // The mask shapes what is typed, so the parent must expect signs among the digits.
  return (
    <StorefrontTextField
      rotulo="Telefone (WhatsApp)"
      type="tel"
      autoComplete="tel"
      placeholder="(00) 00000-0000"
      mask={maskDeliveryPhone}
      {...props}
    />
  );
}
