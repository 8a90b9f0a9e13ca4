/*
 * Gathers what the contract area serves into one list of resources, so that whoever mounts them
 * needs a single import; a resource takes the routes and adds its own paths to them.
 */
import type { Resource } from '../frame/resource.ts';
import { contratosResource } from './resources/contratos.ts';
import { contratosNotificacoesResource } from './resources/contratos-notificacoes.ts';
import { contratosWhatsappResource } from './resources/contratos-whatsapp.ts';
import { modelosContratoResource } from './resources/modelos-contrato.ts';
import { produtosDisponibilidadeResource } from './resources/produtos-disponibilidade.ts';

export const contractsResources: Resource[] = [
  contratosNotificacoesResource,
  contratosResource,
  contratosWhatsappResource,
  modelosContratoResource,
  produtosDisponibilidadeResource,
];
