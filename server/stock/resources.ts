import type { Resource } from '../frame/resource.ts';
import { estoqueResource } from './resources/estoque.ts';
import { produtosPromocaoResource } from './resources/produtos-promocao.ts';

export const stockResources: Resource[] = [estoqueResource, produtosPromocaoResource];
