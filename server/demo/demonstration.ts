import { fillComandas } from '../comandas/demo/comandas.ts';
import { fillMesas } from '../comandas/demo/mesas.ts';
import { fillClientes } from '../customers/demo/clientes.ts';
import { recordKind } from '../frame/record-kind.ts';
import type { Store } from '../frame/store.ts';
import { fillBalcao, fillCatalogo } from '../products/demo/catalogo.ts';
import { fillCategorias } from '../products/demo/categorias.ts';
import { fillProdutos } from '../products/demo/produtos.ts';
import { fillOrcamentos } from '../quotes/demo/orcamentos.ts';
import { fillVendas } from '../sales/demo/vendas.ts';
import { fillCarteira } from '../settings/demo/carteira.ts';
import { fillHorariosFuncionamento } from '../settings/demo/horarios-funcionamento.ts';
import { fillAcessos } from '../shell/demo/acessos.ts';
import { fillLembretes } from '../shell/demo/lembretes.ts';
import { fillUsuarios } from '../shell/demo/usuarios.ts';
import { fillColaboradores } from '../staff/demo/colaboradores.ts';
import { fillEmpresas } from './empresas.ts';
import { lojaGrandeParts } from './loja-grande/loja-grande.ts';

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
