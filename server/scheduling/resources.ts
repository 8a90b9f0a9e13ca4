import type { Resource } from '../frame/resource.ts';
import { agendamentosNotificacoesResource } from './resources/agendamentos-notificacoes.ts';

export const schedulingResources: Resource[] = [agendamentosNotificacoesResource];
