import type { Resource } from '../frame/resource.ts';
import { contratosNotificacoesResource } from './resources/contratos-notificacoes.ts';

export const contractsResources: Resource[] = [contratosNotificacoesResource];
