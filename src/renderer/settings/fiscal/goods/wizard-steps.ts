import type { Empresa } from '../../../data/company/empresa-record.ts';
import { isValidCsc } from '../configuracao-fiscal-record.ts';
import type { FiscalSetup } from '../wizard/fiscal-setup.ts';
import type { BasicsValues, CscValues } from './basics-form.ts';

export type FiscalWizardStep = keyof typeof STEP_LABELS;

/** What the buttons of the open step can do. */
export interface StepMoves {
  isLast: boolean;
  isSaving: boolean;
  back: () => void;
  next: () => void;
  /** Saves the first step's fields and the CSC. The last step stays open after it. */
  saveAndGoOn: () => void;
}

export const STEP_LABELS = {
  empresa: 'Dados da Empresa',
  certificado: 'Certificado',
  csc: 'Configuração NFCe',
  nfse: 'NFS-e Municipal',
};

export function fiscalWizardSteps({ tipo_cupom, emite_nfse_venda_mista }: Empresa): FiscalWizardStep[] {
  const steps: FiscalWizardStep[] = ['empresa', 'certificado'];
  if (tipo_cupom === 'nfce' || tipo_cupom === 'sat' || tipo_cupom === 'nfce_nfe') steps.push('csc');
  if (emite_nfse_venda_mista) steps.push('nfse');
  return steps;
}

/** In percent. What is typed counts before it is saved. */
export function fiscalSetupProgress({ company, stored }: FiscalSetup, basics: BasicsValues, csc: CscValues): number {
  const hasCsc = (stored.csc_codigo_encrypted || isValidCsc(csc.csc_codigo)) && (stored.csc_id || csc.csc_id);
  return (
    25 * [company.cnpj, basics.inscricao_estadual.trim(), stored.certificado_a1_ativo, hasCsc].filter(Boolean).length
  );
}
