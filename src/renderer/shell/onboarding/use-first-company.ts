/*
 * Creates the owner's first company and remembers it, so that trying again does not create
 * another. It looks first in its own state, then for a company from an earlier attempt, and sends
 * the answers only if neither is there.
 */
import { useState } from 'react';
import { queryClient } from '../../data/query-client.ts';
import { useLostCompany } from '../company/lost-company.ts';
import { createInitialCompany, onboardingConfigQuery } from './onboarding.ts';
import { initialCompany, type OnboardingAnswers } from './onboarding-answers.ts';
import type { EmpresaInicialCriada } from './onboarding-record.ts';

/** The owner gets one company, however often its creation is tried. */
export function useFirstCompany() {
  const [created, setCreated] = useState<EmpresaInicialCriada | null>(null);
  const lost = useLostCompany();

  async function create(answers: OnboardingAnswers): Promise<EmpresaInicialCriada> {
    const company = created ?? (await findOrSend(answers));
    setCreated(company);
    return company;
  }

  async function findOrSend(answers: OnboardingAnswers): Promise<EmpresaInicialCriada> {
    const empresa = await lost.find();
    if (empresa) {
      const { segmentos } = await queryClient.ensureQueryData(onboardingConfigQuery());
      // A company found this way comes without its segment, so that is looked up by the chosen
      // key; without a match it stays undefined.
      return { empresa, segmento: segmentos.find(({ chave }) => chave === answers.segmento) };
    }
    const body = initialCompany(answers);
    return lost.create(body.cnpj, () => createInitialCompany(body));
  }

  return { created, create };
}
