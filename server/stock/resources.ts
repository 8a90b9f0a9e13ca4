import { guardedWrites } from '../frame/guarded-writes.ts';
import type { Resource } from '../frame/resource.ts';
import { catalogoResource } from './resources/catalogo.ts';
import { empresaCatalogoResource } from './resources/empresa-catalogo.ts';
import { estoqueResource } from './resources/estoque.ts';
import { fiscalNfeEntradaResource } from './resources/fiscal-nfe-entrada.ts';
import { patrimonioResource } from './resources/patrimonio.ts';
import { precosEmLoteResource } from './resources/precos-em-lote.ts';
import { produtosPromocaoResource } from './resources/produtos-promocao.ts';

export const stockResources: Resource[] = [
  catalogoResource,
  empresaCatalogoResource,
  guardedWrites(['produtos:listar', 'contratos:listar'], estoqueResource),
  guardedWrites('produtos:listar', precosEmLoteResource),
  patrimonioResource,
  guardedWrites('produtos:listar', fiscalNfeEntradaResource),
  guardedWrites('produtos:listar', produtosPromocaoResource),
];
