import { recordKind } from '../frame/record-kind.ts';
import type { Store } from '../frame/store.ts';
import { fillAcessos } from './acessos.ts';
import { fillCarteira } from './carteira.ts';
import { fillBalcao, fillCatalogo } from './catalogo.ts';
import { fillCategorias } from './categorias.ts';
import { fillClientes } from './clientes.ts';
import { fillColaboradores } from './colaboradores.ts';
import { fillComandas } from './comandas.ts';
import { fillEmpresas } from './empresas.ts';
import { fillHorariosFuncionamento } from './horarios-funcionamento.ts';
import { fillLembretes } from './lembretes.ts';
import { lojaGrandeParts } from './loja-grande/loja-grande.ts';
import { fillMesas } from './mesas.ts';
import { fillOrcamentos } from './orcamentos.ts';
import { fillProdutos } from './produtos.ts';
import { fillUsuarios } from './usuarios.ts';
import { fillVendas } from './vendas.ts';

/** In this order; a part that is added here also reaches data folders that exist already. */
const parts: Record<string, (store: Store) => void> = {
  usuarios: fillUsuarios,
  empresas: fillEmpresas,
  colaboradores: fillColaboradores,
  acessos: fillAcessos,
  categorias: fillCategorias,
  produtos: fillProdutos,
  catalogo: fillCatalogo,
  clientes: fillClientes,
  mesas: fillMesas,
  horariosFuncionamento: fillHorariosFuncionamento,
  carteira: fillCarteira,
  vendas: fillVendas,
  comandas: fillComandas,
  orcamentos: fillOrcamentos,
  lembretes: fillLembretes,
  balcao: fillBalcao,
};

const filledParts = recordKind('demonstracao');

/** A small believable business to start with. Each part is filled in once, so what was changed or deleted stays so. */
export function fillWithDemonstration(store: Store, { largeShop = false } = {}): void {
  for (const [id, fill] of Object.entries({ ...parts, ...(largeShop && lojaGrandeParts) })) {
    if (store.everything.find(filledParts, id)) continue;
    fill(store);
    store.everything.insert(filledParts, { id });
  }
}
