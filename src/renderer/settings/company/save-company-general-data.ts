import { editarEmpresa } from '../../data/company/empresa.ts';
import type { Empresa } from '../../data/company/empresa-record.ts';
import { isOfflineMode } from '../../data/offline-mode.ts';
import { logoUrlOf } from '../../shell/company/company-form.ts';
import { uploadImage } from '../../shell/upload-image.ts';
import { salvarConfiguracaoFiscal } from '../fiscal/configuracao-fiscal.ts';
import type { GeneralForm } from './general-form.ts';

interface GeneralData {
  form: GeneralForm;
  /** Only a regime that the user chose is sent: the one that shows may be a default. */
  newRegime: GeneralForm['regime_tributario'];
  newLogo: File | null;
}

export async function saveCompanyGeneralData(
  company: Empresa,
  { form, newRegime, newLogo }: GeneralData,
): Promise<void> {
  const { regime_tributario: _, ...fields } = form;
  const body = { ...fields, url_logo: newLogo ? await uploadImage(newLogo, 'empresa') : logoUrlOf(company) };

  if (!newRegime) await editarEmpresa(company.id, body);
  else if (isOfflineMode()) await editarEmpresa(company.id, { ...body, regime_tributario: newRegime });
  else await Promise.all([editarEmpresa(company.id, body), salvarConfiguracaoFiscal({ regime_tributario: newRegime })]);
}
