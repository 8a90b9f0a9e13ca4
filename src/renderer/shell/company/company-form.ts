import { serverOrigin } from '../../../settings.ts';
import type { Empresa } from '../../data/company/empresa-record.ts';
import type { CheckedForm, FormErrors } from '../form/use-form.ts';

/** Stands for the logo of a company that has none. The server answers it, because the address is stored with the company. */
export const DEFAULT_COMPANY_LOGO_URL = `${serverOrigin}/api/uploads/empresa/sem-imagem.png`;

export function logoUrlOf(company: Empresa | null | undefined): string {
  return company?.url_logo || DEFAULT_COMPANY_LOGO_URL;
}

/** The fields that the form shows. */
const shownFields = [
  'nome',
  'nome_fantasia',
  'cnpj',
  'regime_tributario',
  'telefone',
  'fax',
  'email',
  'site',
  'rua',
  'bairro',
  'cidade_id',
  'estado_id',
  'cep',
  'faturamento_mensal_centavos',
] as const;

/** A new company's form also sets how it begins: `modo_caixa` and `pais_id`. */
export type CompanyForm = Pick<Empresa, (typeof shownFields)[number] | 'modo_caixa' | 'pais_id'>;

export type CompanyFormErrors = FormErrors<CompanyForm>;

export function emptyCompanyForm(): CompanyForm {
  return {
    nome: '',
    modo_caixa: 'empresa',
    nome_fantasia: '',
    cnpj: '',
    regime_tributario: 'simples_nacional',
    telefone: '',
    fax: '',
    email: '',
    site: '',
    rua: '',
    bairro: '',
    cidade_id: '',
    estado_id: '',
    pais_id: '',
    cep: '',
    faturamento_mensal_centavos: 0,
  };
}

/** The form of a stored company. What it doesn't show stays out, or saving would undo what others have changed there. */
export function companyFormOf(company: Empresa): CompanyForm {
  return Object.fromEntries(shownFields.map((field) => [field, company[field]])) as CompanyForm;
}

/** The shown fields go as they were typed, all of them. */
export function checkCompanyForm(form: CompanyForm): CheckedForm<CompanyForm, CompanyForm> {
  return { body: form, errors: validateCompanyForm(form) };
}

/** The message of each field that keeps the form from being saved. */
export function validateCompanyForm(form: CompanyForm): CompanyFormErrors {
  const missing = Object.entries(requiredFields).filter(([field]) => {
    const value = form[field as keyof CompanyForm];
    return field === 'faturamento_mensal_centavos' ? !Number(value) : !textOf(value);
  });
  return Object.fromEntries(missing);
}

const requiredFields: CompanyFormErrors = {
  nome: 'Nome é obrigatório',
  cnpj: 'CNPJ é obrigatório',
  regime_tributario: 'Regime tributário é obrigatório',
  telefone: 'Telefone é obrigatório',
  email: 'E-mail é obrigatório',
  rua: 'Rua e obrigatoria',
  bairro: 'Bairro é obrigatório',
  cep: 'CEP é obrigatório',
  cidade_id: 'Cidade e obrigatoria',
  faturamento_mensal_centavos: 'Faturamento mensal é obrigatório',
};

function textOf(value: unknown): string {
  return String(value ?? '').trim();
}
