import { BuildingComplex } from 'lucide-react';
import { type ChangeEvent, useEffect, useRef, useState } from 'react';
import { flushSync } from 'react-dom';
import { toastApiError } from '../../data/api-error.ts';
import type { Empresa } from '../../data/company/empresa-record.ts';
import { focusFirstError } from '../form/first-error.ts';
import { FormModal } from '../form/form-modal.tsx';
import { toast } from '../ui/toast.ts';
import { uploadImage } from '../upload-image.ts';
import { useIsMounted } from '../use-is-mounted.ts';
import {
  type CompanyForm,
  type CompanyFormErrors,
  companyFormOf,
  DEFAULT_COMPANY_LOGO_URL,
  emptyCompanyForm,
  validateCompanyForm,
} from './company-form.ts';
import { CompanyFormFields } from './company-form-fields.tsx';

interface CompanyFormModalProps {
  isOpen: boolean;
  onClose: () => void;
  /** The company to change; none for a new one. */
  company?: Empresa | null;
  /** Saves the company and closes the form, which stays busy until a promise is settled. */
  onSubmit: (form: CompanyForm & Pick<Empresa, 'url_logo'>) => void | Promise<void>;
}

export function CompanyFormModal({ isOpen, ...form }: CompanyFormModalProps) {
  return isOpen && <OpenCompanyForm {...form} />;
}

function OpenCompanyForm({ onClose, company, onSubmit }: Omit<CompanyFormModalProps, 'isOpen'>) {
  const [form, setForm] = useState(() => (company ? companyFormOf(company) : emptyCompanyForm()));
  const [errors, setErrors] = useState<CompanyFormErrors>({});
  const [isSaving, setIsSaving] = useState(false);
  const logo = useNewLogo();
  const storedLogo = company?.url_logo || DEFAULT_COMPANY_LOGO_URL;
  const fields = useRef<HTMLDivElement>(null);
  const isOpen = useIsMounted();

  function change(field: keyof CompanyForm, value: string | number) {
    setForm((current) => ({ ...current, [field]: value }));
    setErrors((current) => ({ ...current, [field]: undefined }));
  }

  async function save() {
    const wrong = validateCompanyForm(form);
    flushSync(() => setErrors(wrong));
    if (Object.keys(wrong).length > 0) {
      toast.error('Erro', 'Preencha os campos obrigatórios da empresa para continuar.');
      focusFirstError(fields.current);
      return;
    }

    setIsSaving(true);
    try {
      const url_logo = logo.file ? await uploadImage(logo.file, 'empresa') : storedLogo;
      // Closing the form during the upload was a no.
      if (isOpen.current) await onSubmit({ ...form, url_logo });
    } catch (error) {
      toastApiError(toast.error, error, 'Erro', 'Erro ao salvar empresa');
    } finally {
      setIsSaving(false);
    }
  }

  return (
    <FormModal
      isOpen
      onClose={onClose}
      headerIcon={<BuildingComplex />}
      title={company ? 'Editar Empresa' : 'Nova Empresa'}
      subtitle={company ? 'Atualize as informacoes da empresa' : 'Cadastre uma nova empresa'}
      saveText={company ? 'Atualizar Empresa' : 'Criar Empresa'}
      onSave={save}
      loading={isSaving}
    >
      <div ref={fields}>
        <CompanyFormFields
          formData={form}
          errors={errors}
          onInputChange={change}
          preview={logo.preview ?? storedLogo}
          fileInputRef={logo.input}
          onSelectLogo={() => logo.input.current?.click()}
          onLogoChange={logo.choose}
        />
      </div>
    </FormModal>
  );
}

/** A picture chosen on this machine, shown before it is sent. Leaving the file chooser without a choice keeps the one before. */
function useNewLogo() {
  const input = useRef<HTMLInputElement>(null);
  const [file, setFile] = useState<File | null>(null);
  const [preview, setPreview] = useState<string | null>(null);

  function choose({ target }: ChangeEvent<HTMLInputElement>) {
    const chosen = target.files?.[0];
    if (!chosen) return;
    setFile(chosen);
    setPreview(URL.createObjectURL(chosen));
    // Else the same file, corrected meanwhile, can't be chosen again.
    target.value = '';
  }

  useEffect(() => {
    if (preview) return () => URL.revokeObjectURL(preview);
  }, [preview]);

  return { input, file, preview, choose };
}
