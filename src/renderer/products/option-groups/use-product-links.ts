import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useOfflineMode } from '../../data/offline-mode.ts';
import {
  componentesProdutoQuery,
  gruposComponentesQuery,
  listarComponentesProduto,
  salvarComponentesProduto,
} from '../grupos-componentes.ts';
import { inShownOrder, type ProductLink, withCurrentGroups, withLinkChanges } from './product-links.ts';

export type ProductLinks = ReturnType<typeof useProductLinks>;

/** The option groups of the product in a form, for one opening. A new product or a copy has no id, and starts without any. */
export function useProductLinks(produtoId: string | null | undefined) {
  const isOffline = useOfflineMode();
  const [edited, setEdited] = useState<{ before: readonly ProductLink[]; links: ProductLink[] } | null>(null);
  const groupsQuery = useQuery({ ...gruposComponentesQuery(), enabled: !isOffline });
  const linksQuery = useQuery({
    ...componentesProdutoQuery(produtoId ?? ''),
    enabled: Boolean(produtoId) && !isOffline,
    // The form must not start from the links that an earlier opening read.
    gcTime: 0,
  });
  const read = produtoId ? linksQuery.data : [];
  const held = edited?.links ?? read;
  const vinculados = held && inShownOrder(withCurrentGroups(held, groupsQuery.data ?? []));

  return {
    isOffline,
    groupsQuery,
    linksQuery,
    /** Undefined until they have been read. */
    vinculados,
    isChanged: edited !== null,
    change: (links: ProductLink[]) => setEdited({ before: edited?.before ?? read ?? [], links }),
    /** After the product's own write. Links that the user left alone aren't sent, and what others linked meanwhile stays. */
    async save(savedId: string): Promise<void> {
      if (!edited) return;
      const stored = await listarComponentesProduto(savedId);
      await salvarComponentesProduto(savedId, withLinkChanges(stored, edited.before, edited.links));
    },
  };
}
