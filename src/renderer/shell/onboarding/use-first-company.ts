import { useRef, useState } from 'react';
import { mayHaveBeenTaken } from '../../data/api-error.ts';
import { listarEmpresas } from '../../data/company/empresa.ts';
import { onlyDigits } from '../../data/digits.ts';
import { createInitialCompany } from './onboarding.ts';
import { initialCompany, type OnboardingAnswers } from './onboarding-answers.ts';
import type { EmpresaInicialCriada } from './onboarding-record.ts';

/** The owner gets one company, however often its creation is tried: the server may have carried out a try whose answer was lost. */
export function useFirstCompany() {
  const [created, setCreated] = useState<EmpresaInicialCriada | null>(null);
  const unansweredCnpj = useRef('');

  async function create(answers: OnboardingAnswers): Promise<EmpresaInicialCriada> {
    const company = created ?? (await findUnanswered()) ?? (await send(answers));
    setCreated(company);
    return company;
  }

  async function findUnanswered(): Promise<EmpresaInicialCriada | undefined> {
    if (!unansweredCnpj.current) return undefined;
    const empresa = (await listarEmpresas()).find(({ cnpj }) => onlyDigits(cnpj) === unansweredCnpj.current);
    return empresa && { empresa };
  }

  async function send(answers: OnboardingAnswers): Promise<EmpresaInicialCriada> {
    const body = initialCompany(answers);
    try {
      return await createInitialCompany(body);
    } catch (error) {
      unansweredCnpj.current = mayHaveBeenTaken(error) ? body.cnpj : '';
      throw error;
    }
  }

  return { created, create };
}
