import { withListChanges } from '../../shell/form/list-changes.ts';
import {
  type GrupoComponentes,
  type ProdutoGrupoComponentes,
  toApiVinculos,
  type VinculoGrupoComponentes,
} from '../grupo-componentes-record.ts';

/** A product's link to a group, stored or not. */
export type ProductLink = Omit<ProdutoGrupoComponentes, 'vinculo_id'>;

export type LinkRules = Pick<ProductLink, 'obrigatorio' | 'minimo_escolhas' | 'maximo_escolhas' | 'ordem'>;

export function inShownOrder(links: readonly ProductLink[]): ProductLink[] {
  return links.toSorted((a, b) => a.ordem - b.ordem || a.grupo_nome.localeCompare(b.grupo_nome, 'pt-BR'));
}

/** The links with the names and options that their groups have now. */
export function withCurrentGroups(links: readonly ProductLink[], grupos: readonly GrupoComponentes[]): ProductLink[] {
  return links.map((link) => {
    const grupo = grupos.find(({ id }) => id === link.grupo_id);
    return grupo ? { ...link, ...fieldsOfGroup(grupo) } : link;
  });
}

export function withLink(links: readonly ProductLink[], grupo: GrupoComponentes): ProductLink[] {
  const rules = { obrigatorio: false, minimo_escolhas: 0, maximo_escolhas: 1, ordem: links.length };
  return [...links, { ...fieldsOfGroup(grupo), ...rules, ativo: true }];
}

export function withoutLink(links: readonly ProductLink[], grupoId: string): ProductLink[] {
  return inShownOrder(links)
    .filter(({ grupo_id }) => grupo_id !== grupoId)
    .map((link, ordem) => ({ ...link, ordem }));
}

/** A required group asks for one choice at least, and the maximum never lies below the minimum. */
export function withRules(link: ProductLink, changes: Partial<LinkRules>): ProductLink {
  const changed = { ...link, ...changes };
  const minimo_escolhas = Math.max(changed.minimo_escolhas, changed.obrigatorio ? 1 : 0);
  return { ...changed, minimo_escolhas, maximo_escolhas: Math.max(changed.maximo_escolhas, minimo_escolhas, 1) };
}

/** The links as they are stored, with what the form has changed of those that it was filled with. */
export function withLinkChanges(
  stored: readonly ProductLink[],
  filledWith: readonly ProductLink[],
  edited: readonly ProductLink[],
): VinculoGrupoComponentes[] {
  const sent = (links: readonly ProductLink[]) => toApiVinculos(inShownOrder(links));
  const groupOf = ({ grupo_id }: VinculoGrupoComponentes) => grupo_id;
  return withListChanges({
    stored: sent(stored),
    before: sent(filledWith),
    typed: sent(edited),
    idOf: groupOf,
    markOf: groupOf,
  });
}

function fieldsOfGroup({ id, nome, descricao, tipo_calculo, componentes }: GrupoComponentes) {
  return { grupo_id: id, grupo_nome: nome, grupo_descricao: descricao, tipo_calculo, componentes };
}
