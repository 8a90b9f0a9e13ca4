/*
 * Holds the owner's answers while the onboarding steps are filled in and turns them into the
 * request that creates the company. The page starts from noAnswers, the steps replace parts of it,
 * and initialCompany cleans up the result when it is to be sent.
 */
import type { HorarioFuncionamento } from '../../data/company/horarios-funcionamento-record.ts';
import { onlyDigits } from '../../data/digits.ts';
import { toE164Phone } from '../../data/international-phone.ts';
import { type CompanyAnswers, emptyCompanyAnswers } from './company-answers.ts';
import { type DeviceOptionId, type FiscalOptionId, ONBOARDING_DEVICE_OPTIONS } from './onboarding-options.ts';
import type { EmpresaInicial } from './onboarding-record.ts';
import { defaultOnboardingHours } from './opening-hours.ts';

/** All that the owner has answered so far. */
export interface OnboardingAnswers {
  /**
   * Null until a card is chosen; the segment step cannot be left before that.
   */
  segmento: string | null;
  company: CompanyAnswers;
  fiscal: FiscalOptionId | null;
  devices: DeviceOptionId | null;
  hours: HorarioFuncionamento[];
}

export function noAnswers(): OnboardingAnswers {
  return { segmento: null, company: emptyCompanyAnswers, fiscal: null, devices: null, hours: defaultOnboardingHours() };
}

/**
 * Blank or unchosen values become defaults: a blank trade name is undefined, a missing city gives
 * empty strings, and no device choice counts as 1. The choice '5-10' is sent as its valor, 5.
 */
export function initialCompany({ segmento, company, fiscal, devices }: OnboardingAnswers): EmpresaInicial {
  const { estado, cidade } = company;
  return {
    nome_empresa: company.nomeEmpresa.trim(),
    nome_fantasia: company.nomeFantasia.trim() || undefined,
    cnpj: onlyDigits(company.cnpj),
    rua: company.rua.trim(),
    bairro: company.bairro.trim(),
    cidade: cidade?.nome.trim() ?? '',
    cidade_id: cidade?.id ?? '',
    estado: estado?.codigo_uf ?? '',
    estado_id: estado?.id ?? '',
    cep: onlyDigits(company.cep),
    email: company.email.trim().toLowerCase(),
    telefone: toE164Phone(company.telefone),
    regime_tributario: company.regimeTributario,
    faturamento_mensal_centavos: company.faturamentoMensal ?? 0,
    segmento: segmento ?? '',
    emite_fiscal: fiscal === 'sim',
    quantidade_computadores: ONBOARDING_DEVICE_OPTIONS.find(({ id }) => id === devices)?.valor ?? 1,
    usar_celular: true,
  };
}
