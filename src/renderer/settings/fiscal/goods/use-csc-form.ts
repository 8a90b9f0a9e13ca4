import { useState } from 'react';
import { useForm } from '../../../shell/form/use-form.ts';
import { type ConfiguracaoFiscal, isValidCsc } from '../configuracao-fiscal-record.ts';
import { type CscValues, cscBody, isHalfTypedCsc } from './basics-form.ts';

export type CscForm = ReturnType<typeof useCscForm>;

/** The code with which a company signs the QR code of its NFC-e. It is saved along with the first step's fields. */
export function useCscForm(stored: ConfiguracaoFiscal) {
  const initial: CscValues = { csc_id: stored.csc_id ?? '', csc_codigo: '' };
  const form = useForm({
    initial,
    followsRecord: true,
    isQuick: false,
    check: (values) => ({ body: cscBody(values), errors: {} }),
  });
  const [isReplacing, setReplacing] = useState(false);

  const isStored = Boolean(stored.csc_codigo_encrypted);
  const isValid = isValidCsc(form.values.csc_codigo);
  const isHalfTyped = isHalfTypedCsc(form.values.csc_codigo);

  function startOver(replacing: boolean): void {
    form.change(initial);
    setReplacing(replacing);
  }

  return {
    ...form,
    isStored,
    isValid,
    isHalfTyped,
    isOpen: !isStored || isReplacing || isHalfTyped,
    canSave: isValid || (isStored && !isHalfTyped),
    replace: () => startOver(true),
    cancel: () => startOver(false),
    /** The id and the code belong together: an id beside another's code would stop every NFC-e. */
    changedPair: () => (Object.keys(form.changes()).length > 0 ? form.body : {}),
    /** After a save. A half-typed code didn't travel, and stays in sight. */
    close: () => setReplacing(isHalfTyped),
  };
}
