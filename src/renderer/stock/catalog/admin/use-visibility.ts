import { queryClient } from '../../../data/query-client.ts';
import type { Produto } from '../../../products/produto-record.ts';
import { produtosKey } from '../../../products/produtos.ts';
import { refreshProducts } from '../../../products/refresh-products.ts';
import { useInstantSwitches } from '../../../shell/form/use-instant-switches.ts';
import { toast } from '../../../shell/ui/toast.ts';
import { definirVisibilidadeCatalogo, produtosCatalogoQuery } from '../catalogo.ts';

/** Shows and hides products in the catalogue, several side by side. */
export function useVisibility() {
  const { position, isSaving, turn } = useInstantSwitches();
  return {
    isVisible: ({ id, visivel_catalogo }: Produto) => position(id, visivel_catalogo),
    isSaving,
    change: (id: string, isVisible: boolean) =>
      turn(id, isVisible, { write: () => saveVisibility(id, isVisible), failure: tellFailure }),
  };
}

async function saveVisibility(id: string, visivel_catalogo: boolean): Promise<void> {
  const { queryKey } = produtosCatalogoQuery();
  await definirVisibilidadeCatalogo(id, visivel_catalogo);
  queryClient.setQueryData(queryKey, (produtos) =>
    produtos?.map((produto) => (produto.id === id ? { ...produto, visivel_catalogo } : produto)),
  );
  // The long list isn't read for each switch; only a read under way, which may bring the old position, begins anew.
  const refetchType = queryClient.isFetching({ queryKey }) ? 'active' : 'none';
  void queryClient.invalidateQueries({ queryKey: produtosKey, refetchType });
}

function tellFailure(): void {
  toast.error('Erro', 'Não foi possível atualizar o produto.');
  // The server may have taken the change, and only its answer was lost.
  refreshProducts();
}
