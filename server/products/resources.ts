import type { Resource } from '../frame/resource.ts';
import { cadastrosResource } from './resources/cadastros.ts';
import { produtosResource } from './resources/produtos.ts';
import { produtosCombosResource } from './resources/produtos-combos.ts';
import { produtosComponentesResource } from './resources/produtos-componentes.ts';
import { servicosResource } from './resources/servicos.ts';

export const productsResources: Resource[] = [
  cadastrosResource,
  produtosCombosResource,
  produtosComponentesResource,
  produtosResource,
  servicosResource,
];
