/*
 * Creates or changes a company in a dialog. Saving runs in up to two steps: a newly picked logo is
 * uploaded first, and only then is the company written, with the address that the upload gave.
 * Whether a company was passed in decides the starting values, the texts and the kind of write.
 * After a successful write the list of companies is refreshed and the dialog closes.
 */
import { BuildingComplex } from 'lucide-react';
import { refusalMessage, toastApiError } from '../../data/api-error.ts';
import { criarEmpresa, editarEmpresa, empresasQuery } from '../../data/company/empresa.ts';
import type { Empresa } from '../../data/company/empresa-record.ts';
import { FormModal } from '../form/form-modal.tsx';
import { useForm } from '../form/use-form.ts';
import { useSave } from '../form/use-save.ts';
import { toast } from '../ui/toast.ts';
import { uploadImage } from '../upload-image.ts';
import { checkCompanyForm, companyFormOf, DEFAULT_COMPANY_LOGO_URL, emptyCompanyForm } from './company-form.ts';
import { CompanyFormFields } from './company-form-fields.tsx';
import { useLostCompany } from './lost-company.ts';
import { useNewLogo } from './use-new-logo.ts';

interface CompanyFormModalProps {
  isOpen: boolean;
  onClose: () => void;
  /** The company to change; none for a new one. */
  company?: Empresa | null;
}

/**
 * The form is mounted only while open, so what was typed and not saved is gone at the next
 * opening. The key also starts it afresh if another company is passed in while it is open.
 */
export function CompanyFormModal({ isOpen, ...form }: CompanyFormModalProps) {
  return isOpen && <OpenCompanyForm key={form.company?.id} {...form} />;
}

function OpenCompanyForm({ onClose, company }: Omit<CompanyFormModalProps, 'isOpen'>) {
  const form = useForm({ initial: company ? companyFormOf(company) : emptyCompanyForm(), check: checkCompanyForm });
  // Apart from `saving`, since each covers its own step; the dialog counts as busy during either.
  const upload = useSave();
  const saving = useSave();
  const logo = useNewLogo();
  const lost = useLostCompany();
  const texts = company ? editing : creating;

  // Nothing is sent while a required field is missing. Without a new picture the upload is skipped
  // and `saveCompany` runs with no address. If the upload fails, the company isn't written.
  function save() {
    if (!form.validate(() => toast.error('Erro', 'Preencha os campos obrigatórios da empresa para continuar.'))) return;
    const { file } = logo;
    if (!file) return saveCompany();
    void upload.run({
      write: () => uploadImage(file, 'empresa'),
      failure: (error) => toastApiError(toast.error, error, 'Erro', 'Erro ao salvar empresa'),
      // Closing the form during the upload was a no.
      onSaved: saveCompany,
    });
  }

  // For a stored company only the changes are sent, and `url_logo` joins them only after an
  // upload, so the present logo stays otherwise. A new company is sent whole, with the default
  // logo if none was picked.
  function saveCompany(url_logo?: string) {
    void saving.run({
      write: () =>
        company
          ? form.sendChanges((changes) => editarEmpresa(company.id, { ...changes, ...(url_logo && { url_logo }) }))
          : create({ ...form.body, url_logo: url_logo ?? DEFAULT_COMPANY_LOGO_URL }),
      success: [texts.saved, texts.savedDetail],
      failure: (error) => toast.error(texts.failed, refusalMessage(error, texts.failedDetail)),
      refresh: [empresasQuery().queryKey],
      onSaved: onClose,
    });
  }

  // A company found from an earlier try is brought up to date with the present body, where
  // creating again would make a second one.
  async function create(body: Partial<Empresa>) {
    const found = await lost.find();
    // The form may have been changed since that try.
    return found ? editarEmpresa(found.id, body) : lost.create(body.cnpj ?? '', () => criarEmpresa(body));
  }

  return (
    <FormModal
      isOpen
      onClose={onClose}
      headerIcon={<BuildingComplex />}
      title={texts.title}
      subtitle={texts.subtitle}
      saveText={texts.save}
      onSave={save}
      loading={upload.isSaving || saving.isSaving}
    >
      <div ref={form.ref}>
        <CompanyFormFields form={form} company={company} logo={logo} />
      </div>
    </FormModal>
  );
}

/**
 * Has the same keys as `editing`, because the form picks one of the two and reads either alike.
 */
const creating = {
  title: 'Nova Empresa',
  subtitle: 'Cadastre uma nova empresa',
  save: 'Criar Empresa',
  saved: 'Empresa criada',
  savedDetail: 'A nova empresa foi cadastrada com sucesso.',
  failed: 'Erro ao criar empresa',
  failedDetail: 'Não foi possível cadastrar a empresa.',
};

const editing = {
  title: 'Editar Empresa',
  subtitle: 'Atualize as informacoes da empresa',
  save: 'Atualizar Empresa',
  saved: 'Empresa atualizada',
  savedDetail: 'Empresa atualizada com sucesso.',
  failed: 'Erro',
  failedDetail: 'Não foi possível salvar a empresa.',
};
