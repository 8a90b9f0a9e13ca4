/*
 * Gives the sheets that ask for a code sent by WhatsApp their shared parts: the text that tells
 * where it went, the input, and the button that asks for another. No part keeps state, so the code
 * typed so far lives with whoever renders them.
 */
import { StorefrontTextButton } from '../kit/storefront-text-button.tsx';
import { StorefrontTextField } from '../kit/storefront-text-field.tsx';
import { codeDigits, isWholeCode } from './account-checks.ts';

export function CodeExplanation({ telefone }: { telefone: string }) {
  return (
    <p className="text-ink-muted">
      Mandamos um código de 6 números pro WhatsApp{' '}
      <strong className="font-semibold text-ink">{telefone || 'informado'}</strong>. Ele vale por 10 minutos.
    </p>
  );
}

export function CodeField({ codigo, onChange }: { codigo: string; onChange: (digits: string) => void }) {
  // Stored text goes through the same function as typed text, so the check and the field see the
  // same digits. An empty field shows no error, but an incomplete code shows it while it is still
  // being typed.
  const digits = codeDigits(codigo);
  return (
    <StorefrontTextField
      rotulo="Código"
      erro={digits && !isWholeCode(digits) ? 'O código tem 6 números.' : undefined}
      mask={codeDigits}
      inputMode="numeric"
      autoComplete="one-time-code"
      placeholder="000000"
      className="text-center text-2xl font-semibold tracking-[0.4em]"
      valor={digits}
      onValueChange={onChange}
    />
  );
}

export function ResendCode({ onResendCode }: { onResendCode: () => void }) {
  return (
    <p className="flex items-center text-ink-muted">
      Não chegou?
      <StorefrontTextButton onClick={onResendCode}>Mandar de novo</StorefrontTextButton>
    </p>
  );
}
