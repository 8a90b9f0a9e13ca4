/*
 * Gathers the scheduling resources into one list, so that they can be set up together. Each
 * defines its routes in its own module; this one only imports them and fixes their order.
 */
import type { Resource } from '../frame/resource.ts';
import { agendamentosResource } from './resources/agendamentos.ts';
import { agendamentosComandaResource } from './resources/agendamentos-comanda.ts';
import { agendamentosConfiguracoesResource } from './resources/agendamentos-configuracoes.ts';
import { agendamentosNotificacoesResource } from './resources/agendamentos-notificacoes.ts';
import { agendamentosPublicoResource } from './resources/agendamentos-publico.ts';

export const schedulingResources: Resource[] = [
  agendamentosResource,
  agendamentosComandaResource,
  agendamentosConfiguracoesResource,
  agendamentosNotificacoesResource,
  agendamentosPublicoResource,
];
