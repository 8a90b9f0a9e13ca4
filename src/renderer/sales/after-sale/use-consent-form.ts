import { useForm } from '../../shell/form/use-form.ts';
import { noConsent } from './owner-consent.ts';

/** Its body has the reason trimmed and the password as typed. */
export function useConsentForm() {
  return useForm({
    initial: noConsent,
    check: ({ motivo, senha }) => ({ body: { motivo: motivo.trim(), senha }, errors: {} }),
  });
}
