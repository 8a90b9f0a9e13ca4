/*
 * Collects the product resources into one list and wraps each in guardedWrites with what a person
 * must hold to change its records. Registries and categories name three permissions, because the
 * screens for products, services and payables share them. The others name one, and services have
 * their own, apart from products.
 */
import { guardedWrites } from '../frame/guarded-writes.ts';
import type { Resource } from '../frame/resource.ts';
import { cadastrosResource } from './resources/cadastros.ts';
import { categoriasResource } from './resources/categorias.ts';
import { produtosResource } from './resources/produtos.ts';
import { produtosCombosResource } from './resources/produtos-combos.ts';
import { produtosComponentesResource } from './resources/produtos-componentes.ts';
import { produtosImagensResource } from './resources/produtos-imagens.ts';
import { servicosResource } from './resources/servicos.ts';

export const productsResources: Resource[] = [
  guardedWrites(['produtos:listar', 'servicos:listar', 'contas_pagar:listar'], cadastrosResource),
  guardedWrites(['produtos:listar', 'servicos:listar', 'contas_pagar:listar'], categoriasResource),
  guardedWrites('produtos:listar', produtosCombosResource),
  guardedWrites('produtos:listar', produtosComponentesResource),
  guardedWrites('produtos:listar', produtosImagensResource),
  guardedWrites('produtos:listar', produtosResource),
  guardedWrites('servicos:listar', servicosResource),
];
