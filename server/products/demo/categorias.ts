/*
 * Creates the product categories of two demo companies, the market and the bar, under ids computed
 * from company and name. Products compute the same ids through demoCategoria, so a name spelled
 * differently here would leave them pointing at no category.
 */
import { demoId } from '../../demo/demo-id.ts';
import { bar, mercado } from '../../demo/empresas.ts';
import type { Store } from '../../frame/store.ts';
import { categorias } from '../records/categorias.ts';

const names = {
  [mercado]: ['Hortifruti', 'Mercearia', 'Padaria', 'Frios e Laticínios', 'Bebidas', 'Limpeza', 'Higiene'],
  [bar]: ['Petiscos', 'Pratos', 'Espetos', 'Cervejas', 'Drinques', 'Sem Álcool', 'Sobremesas'],
};

export function fillCategorias(store: Store): void {
  for (const [companyId, descricoes] of Object.entries(names)) {
    descricoes.forEach((descricao, index) => {
      // Array order counts for the bar alone: Petiscos gets ordem_delivery 1, Sobremesas 7.
      store.company(companyId).insert(categorias, {
        id: demoCategoria(companyId, descricao),
        descricao,
        tipo: 'produto',
        url_imagem: null,
        ordem_delivery: companyId === bar ? index + 1 : null,
      });
    });
  }
}

export function demoCategoria(companyId: string, descricao: string): string {
  return demoId('categoria', `${companyId} ${descricao}`);
}
