/*
 * Fills a demo company that repairs devices with products and services. The shelves come first,
 * since the supplier and the picture are then attached to products that must already exist. The
 * services follow under a category of their own. The tables below the function are read when it is
 * called, so they may stand after it.
 */
import type { DemoCompany } from '../../demo/business.ts';
import { categorias } from '../records/categorias.ts';
import { addService, supply } from './catalogo.ts';
import { illustrate } from './pictures.ts';
import { addCategories, addProducts, type Shelves } from './shelves.ts';

export function fillProdutos({ company }: DemoCompany): void {
  addCategories(company, shelves);
  addProducts(company, shelves, 6000);
  // Gives supplier, brand and place to the four products under "Peças"; the name must match that
  // key of `shelves`. The accessories stay without them.
  supply(company, 'Distribuidora Pinça Fina', 'Pinça Fina', 'Gaveta 1', 'Peças');
  illustrate(company, 'Capa Transparente', 'phone', ['#0e7490']);

  const category = { descricao: 'Reparos', tipo: 'servico', url_imagem: null, ordem_delivery: null } as const;
  // The new category's id is needed by each service below, so it is inserted first.
  const { id: categoria_id } = company.insert(categorias, category);
  for (const [nome, preco, minutes] of services) {
    addService(company, nome, preco, minutes, { categoria_id, codigo_tributacao_nacional: '140201' });
  }
}

/**
 * The key is the category's name, and the object that may end a row sets further product fields
 * for that row alone.
 */
const shelves: Shelves = {
  Peças: [
    ['Tela Aurora 8', 182, 389, 6, { ncm: '85177099', estoque_minimo: 2 }],
    ['Bateria Aurora 8', 64, 169, 9, { ncm: '85076000', estoque_minimo: 3 }],
    ['Conector de Carga', 9.5, 39.9, 20, { ncm: '85369090' }],
    ['Memória de 8 GB', 118, 229, 5, { ncm: '84733042' }],
  ],
  Acessórios: [
    ['Película de Vidro', 4.2, 29.9, 60, { ncm: '70071900' }],
    ['Capa Transparente', 7.8, 39.9, 35, { ncm: '39269090' }],
    ['Carregador 20 W', 28, 79.9, 18, { ncm: '85044010' }],
  ],
};

/**
 * The minutes become `tempo_estimado_minutos` of the service.
 */
const services: [nome: string, preco: number, minutes: number][] = [
  ['Troca de tela', 120, 60],
  ['Troca de bateria', 70, 40],
  ['Limpeza após contato com líquido', 150, 180],
  ['Formatação de notebook', 130, 120],
  ['Diagnóstico', 50, 30],
];
