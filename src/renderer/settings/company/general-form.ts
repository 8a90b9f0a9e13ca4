import type { Empresa } from '../../data/company/empresa-record.ts';
import {
  type CompanyForm,
  companyFormOf,
  emptyCompanyForm,
  validateCompanyForm,
} from '../../shell/company/company-form.ts';
import type { CheckedForm } from '../../shell/form/use-form.ts';

/** How the company's cash registers work. */
export type CaixaModoEmpresa = Pick<Empresa, 'modo_caixa' | 'caixa_fechamento_diario'>;

export type GeneralForm = CompanyForm & CaixaModoEmpresa;

/** The regime of the fiscal configuration goes before the company's own. */
export function generalFormOf(company: Empresa | undefined, fiscalRegime?: string | null): GeneralForm {
  if (!company) return emptyCompanyForm();
  return {
    ...companyFormOf(company),
    regime_tributario: fiscalRegime || company.regime_tributario || 'simples_nacional',
    modo_caixa: company.modo_caixa || 'empresa',
    caixa_fechamento_diario: Boolean(company.caixa_fechamento_diario),
  };
}

export function checkGeneralForm(form: GeneralForm): CheckedForm<GeneralForm, GeneralForm> {
  return { body: form, errors: validateCompanyForm(form) };
}
