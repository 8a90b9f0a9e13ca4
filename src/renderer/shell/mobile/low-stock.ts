import { queryOptions } from '@tanstack/react-query';
import { getCompanyId } from '../../data/session/session.ts';
import { listarProdutosPaginado, produtosKey } from '../../products/produtos.ts';

/** How many products have run out or are about to. */
export const lowStockCountQuery = () =>
  queryOptions({
    queryKey: [...produtosKey, getCompanyId(), 'estoque-baixo'],
    queryFn: async () => {
      const [out, low] = await Promise.all([countWithStatus('Acabou o estoque'), countWithStatus('Estoque baixo')]);
      return out + low;
    },
  });

async function countWithStatus(status: 'Acabou o estoque' | 'Estoque baixo'): Promise<number> {
  return (await listarProdutosPaginado('', 1, 1, { status })).total;
}
