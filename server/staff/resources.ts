/*
 * Gathers the staff area's resources into one array, so that whoever sets them up needs a single
 * import.
 */
import type { Resource } from '../frame/resource.ts';
import { colaboradoresResource } from './resources/colaboradores.ts';
import { colaboradoresComissoesResource } from './resources/colaboradores-comissoes.ts';
import { colaboradoresCondicoesResource } from './resources/colaboradores-condicoes.ts';
import { colaboradoresPermissoesResource } from './resources/colaboradores-permissoes.ts';
import { colaboradoresValesResource } from './resources/colaboradores-vales.ts';
import { meusRecebimentosResource } from './resources/meus-recebimentos.ts';

/**
 * Importing a resource above isn't enough: it must also be listed here to be part of the array.
 */
export const staffResources: Resource[] = [
  colaboradoresComissoesResource,
  colaboradoresCondicoesResource,
  colaboradoresPermissoesResource,
  colaboradoresValesResource,
  colaboradoresResource,
  meusRecebimentosResource,
];
