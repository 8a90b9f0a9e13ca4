import { recordKind } from '../frame/record-kind.ts';
import type { Store } from '../frame/store.ts';
import { fillAcessos } from './acessos.ts';
import { fillCategorias } from './categorias.ts';
import { fillClientes } from './clientes.ts';
import { fillColaboradores } from './colaboradores.ts';
import { fillEmpresas } from './empresas.ts';
import { fillMesas } from './mesas.ts';
import { fillProdutos } from './produtos.ts';
import { fillUsuarios } from './usuarios.ts';

/** In this order; a part that is added here also reaches data folders that exist already. */
const parts: Record<string, (store: Store) => void> = {
  usuarios: fillUsuarios,
  empresas: fillEmpresas,
  colaboradores: fillColaboradores,
  acessos: fillAcessos,
  categorias: fillCategorias,
  produtos: fillProdutos,
  clientes: fillClientes,
  mesas: fillMesas,
};

const filledParts = recordKind('demonstracao');

/** A small believable business to start with. Each part is filled in once, so what was changed or deleted stays so. */
export function fillWithDemonstration(store: Store): void {
  for (const [id, fill] of Object.entries(parts)) {
    if (store.everything.find(filledParts, id)) continue;
    fill(store);
    store.everything.insert(filledParts, { id });
  }
}
