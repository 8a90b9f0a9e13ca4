/*
 * Fills a demo barber shop with a shelf of products and with services grouped by category. Unlike
 * the products, the services get ids worked out from company and name, so that other demo data can
 * point to a service without searching for it. `demoServico` is the one place that forms such an
 * id.
 */
import type { DemoCompany } from '../../demo/business.ts';
import { demoId } from '../../demo/demo-id.ts';
import type { Records } from '../../frame/records.ts';
import { categorias } from '../records/categorias.ts';
import { addService } from './catalogo.ts';
import { addCategories, addProducts, type Shelves } from './shelves.ts';

export function fillProdutos({ company }: DemoCompany): void {
  addCategories(company, shelf);
  addProducts(company, shelf, 5000);

  for (const [descricao, offered] of Object.entries(services)) {
    const category = { descricao, tipo: 'servico', url_imagem: null, ordem_delivery: null } as const;
    // Each key of `services` becomes a category, and its id is handed to the services in that
    // group.
    const { id: categoria_id } = company.insert(categorias, category);
    // This `descricao` is the service's own and hides the category's name from the outer loop. A
    // row without one gets null.
    for (const [nome, preco, minutes, descricao = null] of offered) {
      const id = demoServico(company, nome);
      addService(company, nome, preco, minutes, { id, descricao, categoria_id, codigo_tributacao_nacional: '060101' });
    }
  }
}

/**
 * The same company and name give the same id, so a name may occur once per company. The company's
 * id in the text keeps equal names in two companies apart.
 */
export function demoServico({ companyId }: Records, nome: string): string {
  return demoId('servico', `${companyId} ${nome}`);
}

const shelf: Shelves = {
  Cuidados: [
    ['Pomada Modeladora 80 g', 18, 42, 24, { ncm: '33059000', estoque_minimo: 6 }],
    ['Óleo para Barba 30 ml', 15, 38, 18, { ncm: '33079000', estoque_minimo: 4 }],
    ['Shampoo Mentolado 250 ml', 12, 29.9, 20, { ncm: '33051000' }],
  ],
  Bebidas: [
    ['Refrigerante Lata 350 ml', 2.6, 6, 48],
    ['Água Mineral 500 ml', 1, 4, 60],
  ],
};

/**
 * The fourth entry may be left out. The order of keys and rows is the order in which categories
 * and services are inserted.
 */
const services: Record<string, [nome: string, preco: number, minutes: number, descricao?: string][]> = {
  Cabelo: [
    ['Corte Masculino', 45, 30, 'Na tesoura ou na máquina, com lavagem.'],
    ['Corte Infantil', 40, 30],
    ['Platinado', 180, 120, 'Descoloração global, com matização e hidratação.'],
  ],
  Barba: [
    ['Barba', 35, 30, 'Com toalha quente.'],
    ['Sobrancelha', 20, 15],
  ],
  Combos: [['Corte e Barba', 75, 60]],
};
