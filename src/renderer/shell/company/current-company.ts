import { useQuery } from '@tanstack/react-query';
import { useEffect } from 'react';
import { apiErrorMessage } from '../../data/api-error.ts';
import { empresasQuery } from '../../data/company/empresa.ts';
import type { Empresa } from '../../data/company/empresa-record.ts';
import { selecionarEmpresa } from '../../data/session/company-choice.ts';
import { getCompanyId } from '../../data/session/session.ts';
import { storeCompanyId } from '../../data/session/session-store.ts';
import { createStore, useStore } from '../store.ts';
import { toast } from '../ui/toast.ts';
import { useCompanyId } from '../use-company-id.ts';

export interface CompanyChoice {
  companies: Empresa[];
  /** The company that the user works in. */
  current: Empresa | undefined;
  isLoading: boolean;
  /** The user has chosen another one, in which the page is about to begin anew. */
  isChanging: boolean;
}

const isChangingCompany = createStore(false);

/** When the stored company isn't one of the user's, the first one takes its place, and `onReplaced` brings the screen up to date. */
export function useCompanyChoice(onReplaced: () => void): CompanyChoice {
  const { data: companies = [], isPending } = useQuery(empresasQuery());
  const companyId = useCompanyId();
  const isChanging = useStore(isChangingCompany);
  const [first] = companies;
  const current = companies.find(({ id }) => id === companyId) ?? first;

  useEffect(() => {
    if (!first || companies.some(({ id }) => id === getCompanyId())) return;
    storeCompanyId(first.id);
    onReplaced();
  }, [companies]);

  return { companies, current, isLoading: isPending, isChanging };
}

/** The whole page begins anew, so that nothing of the company before stays on the screen. */
export async function changeCompany(companyId: string): Promise<void> {
  if (isChangingCompany.get()) return;
  isChangingCompany.set(true);
  try {
    await selecionarEmpresa(companyId);
  } catch (error) {
    isChangingCompany.set(false);
    toast.error('Erro ao trocar empresa', apiErrorMessage(error, 'Tente novamente.'));
    return;
  }
  window.location.reload();
}

export function companyName({ nome_fantasia, nome }: Empresa): string {
  return nome_fantasia || nome;
}
