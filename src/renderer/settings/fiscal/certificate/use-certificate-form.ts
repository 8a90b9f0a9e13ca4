/*
 * Keeps one draft of a file, its password and an open flag, and derives from it and the stored
 * record what a certificate panel shows. An upload passes three checks in turn, each ending in its
 * own toast. It then hands `saving.run` the write, both toasts, the refresh and the reset that
 * empties the draft.
 */
import { useState } from 'react';
import { toast } from '../../../shell/ui/toast.ts';
import { refusalToast } from '../../frame/failure-toasts.ts';
import { enviarCertificadoFiscal } from '../configuracao-fiscal.ts';
import type { ConfiguracaoFiscal } from '../configuracao-fiscal-record.ts';
import { refreshFiscalSetup, type Saving, type ToastText } from '../wizard/fiscal-setup.ts';
import { readFileAsBase64, validateCertificateFile } from './certificate-file.ts';

/** Where the two wizards word the same form differently. */
export interface CertificateTexts {
  fileLabel: (isInstalled: boolean) => string;
  passwordPlaceholder: string;
  passwordHint?: string;
  passwordMissing: string;
  cancel: string;
  saved: string | ToastText;
  failure: ToastText;
}

export type CertificateForm = ReturnType<typeof useCertificateForm>;

const untouched = { file: null as File | null, senha: '', isReplacing: false };

/** The file and its password live here alone, and no longer than until the server has them. */
export function useCertificateForm(stored: ConfiguracaoFiscal, saving: Saving, texts: CertificateTexts) {
  const [{ file, senha, isReplacing }, setDraft] = useState(untouched);
  // A missing or null flag counts as not installed. `isOpen` is then true whatever the draft
  // holds, so cancelling empties the fields but leaves the form open.
  const isInstalled = Boolean(stored.certificado_a1_ativo);
  const reset = () => setDraft(untouched);

  function uploadCertificate(): unknown {
    if (!file) return toast.error('Dados incompletos', 'Selecione o arquivo do certificado');
    if (!senha) return toast.error('Dados incompletos', texts.passwordMissing);
    const verdict = validateCertificateFile(file);
    if (!verdict.valid) return toast.error('Arquivo inválido', verdict.error);

    return saving.run({
      // The file is read inside the async `write`, so a failed read rejects the same promise as a
      // failed request.
      write: async () => enviarCertificadoFiscal({ certificado_base64: await readFileAsBase64(file), senha }),
      success: texts.saved,
      failure: refusalToast(...texts.failure),
      refresh: refreshFiscalSetup,
      onSaved: reset,
    });
  }

  return {
    texts,
    file,
    senha,
    isInstalled,
    validade: stored.certificado_validade,
    isOpen: isReplacing || !isInstalled,
    isComplete: Boolean(file && senha),
    // Another file drops the password typed for the previous one.
    choose: (chosen: File) => setDraft({ file: chosen, senha: '', isReplacing: true }),
    typePassword: (typed: string) => setDraft((draft) => ({ ...draft, senha: typed })),
    replace: () => setDraft({ ...untouched, isReplacing: true }),
    cancel: reset,
    uploadCertificate,
  };
}
