import type { DemoCompany } from '../../demo/business.ts';
import { demoProduto } from '../../products/demo/shelves.ts';
import { produtos } from '../../products/records/produtos.ts';
import { catalogos } from '../records/catalogos.ts';

export function publishCatalogo({ company }: DemoCompany): void {
  company.insert(catalogos, { catalogo_ativo: true, slug_catalogo: 'varal-de-linho' });
  for (const [nome, changes] of Object.entries(showcase)) company.update(produtos, demoProduto(company, nome), changes);
}

const showcase = {
  'Vestido Midi Verde M': {
    descricao:
      'Viscose leve com forro, alças reguláveis e bolsos laterais. Vai até o meio da canela e não amassa na mala.',
  },
  'Cinto de Couro': { descricao: 'Couro legítimo, fivela de latão.' },
  'Vestido de Linho Cru P': { descricao: 'Linho puro, última coleção.', preco_promocional: 175.92 },
  'Camiseta Básica Preta G': { visivel_catalogo: false },
};
