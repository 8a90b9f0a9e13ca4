/*
 * Gathers the shell's resources into one list. Each is a function that is handed the routes and
 * the store and registers its own endpoints.
 */
import type { Resource } from '../frame/resource.ts';
import { authResource } from './resources/auth.ts';
import { avisosResource } from './resources/avisos.ts';
import { dimensoesResource } from './resources/dimensoes.ts';
import { lembretesResource } from './resources/lembretes.ts';
import { onboardingResource } from './resources/onboarding.ts';
import { uploadsResource } from './resources/uploads.ts';

export const shellResources: Resource[] = [
  authResource,
  avisosResource,
  dimensoesResource,
  lembretesResource,
  onboardingResource,
  uploadsResource,
];
