import { FileKey, RefreshCw, Upload } from 'lucide-react';
import { type ChangeEvent, type DragEvent, useEffect, useId, useRef } from 'react';
import { Button } from '../../../shell/ui/button.tsx';
import { Field } from '../../../shell/ui/fields/field.tsx';
import { PasswordField } from '../../../shell/ui/fields/password-field.tsx';
import { StoredSecret } from '../wizard/stored-secret.tsx';
import { certificateValidity } from './certificate-file.ts';
import type { CertificateForm } from './use-certificate-form.ts';

/** The installed certificate, or the form that takes one. */
export function CertificatePanel({ form }: { form: CertificateForm }) {
  if (form.isOpen) return <UploadFields form={form} />;
  return (
    <StoredSecret title="Certificado Digital Instalado" {...certificateValidity(form.validade, new Date())}>
      <Button icon={<RefreshCw />} onClick={form.replace}>
        Atualizar Certificado
      </Button>
    </StoredSecret>
  );
}

function UploadFields({ form }: { form: CertificateForm }) {
  const { texts, file, isInstalled } = form;
  const password = useRef<HTMLInputElement>(null);
  useEffect(() => {
    if (file) password.current?.focus();
  }, [file]);

  return (
    <>
      <FileChooser label={texts.fileLabel(isInstalled)} file={file} onChoose={form.choose} />
      {file && (
        <Field label="Senha do Certificado" required hint={texts.passwordHint}>
          <PasswordField
            ref={password}
            placeholder={texts.passwordPlaceholder}
            value={form.senha}
            onChange={(event) => form.typePassword(event.target.value)}
            onKeyDown={(event) => event.key === 'Enter' && form.uploadCertificate()}
          />
        </Field>
      )}
      {isInstalled && (
        <Button variant="quiet" onClick={form.cancel} className="self-start">
          {texts.cancel}
        </Button>
      )}
    </>
  );
}

function FileChooser({ label, file, onChoose }: { label: string; file: File | null; onChoose: (file: File) => void }) {
  const id = useId();
  const input = useRef<HTMLInputElement>(null);

  function pick({ currentTarget }: ChangeEvent<HTMLInputElement>) {
    const picked = currentTarget.files?.[0];
    if (picked) onChoose(picked);
    // A chooser that still holds the file reports no change when it is picked again.
    currentTarget.value = '';
  }

  function drop(event: DragEvent) {
    event.preventDefault();
    const dropped = event.dataTransfer.files[0];
    if (dropped) onChoose(dropped);
  }

  return (
    <div>
      <label htmlFor={id} className="mb-1.5 block font-medium">
        {label}
      </label>
      <input ref={input} id={id} type="file" accept=".pfx,.p12" hidden onChange={pick} />
      <button
        type="button"
        onClick={() => input.current?.click()}
        onDragOver={(event) => event.preventDefault()}
        onDrop={drop}
        className="flex w-full flex-col items-center rounded-card border border-dashed border-edge px-4 py-5 transition-colors hover:border-accent hover:bg-accent-soft"
      >
        <Upload className="mb-2 size-5 text-accent" />
        <span className="font-medium">{file ? 'Trocar arquivo' : 'Clique para selecionar o certificado'}</span>
        <span className="text-xs text-ink-muted">Formatos: .pfx ou .p12</span>
      </button>
      {file && (
        <p className="mt-2 flex items-center gap-2 font-medium">
          <FileKey className="size-4 shrink-0 text-ink-muted" />
          <span className="truncate" title={file.name}>
            {file.name}
          </span>
        </p>
      )}
    </div>
  );
}
