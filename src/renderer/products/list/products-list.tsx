import { Boxes, Plus } from 'lucide-react';
import { DataTable } from '../../shell/page/data-table.tsx';
import { FailedReadNotice } from '../../shell/page/list-states.tsx';
import type { ViewMode } from '../../shell/page/view-mode-toggle.tsx';
import { Button } from '../../shell/ui/button.tsx';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import { LowStockAlert } from './low-stock-alert.tsx';
import { ProductCard } from './product-card.tsx';
import { productColumns } from './product-columns.tsx';
import type { ProductActions } from './use-product-actions.ts';
import type { ProductList } from './use-product-list.ts';

interface ProductsListProps {
  list: ProductList;
  actions: ProductActions;
  viewMode: ViewMode;
  isSearching: boolean;
}

export function ProductsList({ list, actions, viewMode, isSearching }: ProductsListProps) {
  const { shop, selection } = list;
  const isNarrowed = isSearching || Object.keys(list.filtros).length > 0;
  return (
    <>
      {!list.query.isError && (
        <FailedReadNotice query={list.optionsQuery}>Não foi possível carregar os filtros.</FailedReadNotice>
      )}
      <LowStockAlert products={list.runningOut} figures={list.figures} adjustStock={actions.adjustStock} />
      <DataTable
        rows={list.shown}
        query={list.query}
        columns={productColumns(shop)}
        selection={selection}
        actions={actions.ofProduct}
        viewMode={viewMode}
        card={(product) => <ProductCard product={product} shop={shop} selection={selection} actions={actions} />}
        empty={
          <EmptyState
            icon={<Boxes />}
            title="Nenhum produto encontrado"
            description={isNarrowed ? 'Tente ajustar os filtros de busca' : 'Comece adicionando seu primeiro produto'}
          >
            {!isNarrowed && (
              <Button icon={<Plus />} onClick={actions.create}>
                Adicionar Produto
              </Button>
            )}
          </EmptyState>
        }
      />
    </>
  );
}
