/*
 * Talks to the server for the onboarding: it reads the configuration and creates the first
 * company.
 */
import { queryOptions } from '@tanstack/react-query';
import { apiClient } from '../../data/api-client.ts';
import type { ConfigOnboarding, EmpresaInicial, EmpresaInicialCriada } from './onboarding-record.ts';

/**
 * The page and useFirstCompany both go through this key, so they share one cached configuration.
 */
export const onboardingConfigQuery = () =>
  queryOptions({ queryKey: ['onboarding-config'], queryFn: fetchOnboardingConfig });

export async function fetchOnboardingConfig(): Promise<ConfigOnboarding> {
  return (await apiClient.get<ConfigOnboarding>('auth/onboarding-config')).data;
}

export async function createInitialCompany(company: EmpresaInicial): Promise<EmpresaInicialCriada> {
  return (await apiClient.post<EmpresaInicialCriada>('auth/onboarding/empresa-inicial', company)).data;
}
