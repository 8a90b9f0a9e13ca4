import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useOfflineMode } from '../../data/offline-mode.ts';
import { componentesProdutoQuery, gruposComponentesQuery, salvarComponentesProduto } from '../grupos-componentes.ts';
import { inShownOrder, type ProductLink, withCurrentGroups } from './product-links.ts';

export type ProductLinks = ReturnType<typeof useProductLinks>;

/** The option groups of the product in a form, for one opening. A new product or a copy has no id, and starts without any. */
export function useProductLinks(produtoId: string | null | undefined) {
  const isOffline = useOfflineMode();
  const [edited, setEdited] = useState<ProductLink[] | null>(null);
  const groupsQuery = useQuery({ ...gruposComponentesQuery(), enabled: !isOffline });
  const linksQuery = useQuery({
    ...componentesProdutoQuery(produtoId ?? ''),
    enabled: Boolean(produtoId) && !isOffline,
    // A save replaces all links, so it must not start from those that an earlier opening read.
    gcTime: 0,
  });
  const held = edited ?? (produtoId ? linksQuery.data : []);
  const vinculados = held && inShownOrder(withCurrentGroups(held, groupsQuery.data ?? []));

  return {
    isOffline,
    groupsQuery,
    linksQuery,
    /** Undefined until they have been read. */
    vinculados,
    isChanged: edited !== null,
    change: (links: ProductLink[]) => setEdited(links),
    /** After the product's own write. Links that the user left alone aren't sent. */
    async save(savedId: string): Promise<void> {
      if (edited && vinculados) await salvarComponentesProduto(savedId, vinculados);
    },
  };
}
