import { useQuery } from '@tanstack/react-query';
import { Eye, Package, Settings, Store } from 'lucide-react';
import { useState } from 'react';
import { ListStates } from '../../../shell/page/list-states.tsx';
import { PageFrame } from '../../../shell/page/page-frame.tsx';
import { PageHeader } from '../../../shell/page/page-header.tsx';
import { usePagedRows } from '../../../shell/page/paging.ts';
import { PagingFooter } from '../../../shell/page/paging-footer.tsx';
import { SearchFilterBar } from '../../../shell/page/search-filter-bar.tsx';
import { EmptyState } from '../../../shell/ui/empty-state.tsx';
import { IconButton } from '../../../shell/ui/icon-button.tsx';
import { Loading } from '../../../shell/ui/loading.tsx';
import { produtosCatalogoQuery } from '../catalogo.ts';
import { productsNamed } from '../catalogo-record.ts';
import { CatalogSettingsSheet } from './catalog-settings-sheet.tsx';
import { useVisibility } from './use-visibility.ts';
import { VisibilityCard } from './visibility-card.tsx';

const PRODUCTS_PER_PAGE = 24;

export function CatalogAdminPage() {
  const query = useQuery(produtosCatalogoQuery());
  const visibility = useVisibility();
  const [search, setSearch] = useState('');
  const [showsSettings, setShowsSettings] = useState(false);

  const { rows, paging } = usePagedRows(query.data && productsNamed(query.data, search), PRODUCTS_PER_PAGE, { search });
  const count = query.data?.length ?? 0;
  const visibleCount = query.data?.filter(visibility.isVisible).length ?? 0;

  return (
    <PageFrame
      header={
        <PageHeader
          icon={Store}
          title="Catálogo Online"
          subtitle="Gerencie quais produtos aparecem no seu catálogo público"
          metrics={[
            { label: 'visíveis', value: visibleCount, icon: Eye, color: 'green', hidden: visibleCount === 0 },
            { label: 'produtos', value: count, icon: Package, hidden: count === 0 },
          ]}
          actions={
            <IconButton label="Configurações do catálogo" variant="secondary" onClick={() => setShowsSettings(true)}>
              <Settings />
            </IconButton>
          }
        />
      }
      filters={
        <SearchFilterBar searchPlaceholder="Buscar produto..." searchValue={search} onSearchChange={setSearch} />
      }
      footer={
        <PagingFooter
          paging={paging}
          rangeText={(first, last, total) => `Mostrando ${first}–${last} de ${total} produtos`}
        />
      }
    >
      <ListStates
        rows={rows}
        query={query}
        skeleton={<Loading>Carregando produtos...</Loading>}
        empty={
          <EmptyState icon={<Package />} title={search ? 'Nenhum produto encontrado.' : 'Nenhum produto cadastrado.'} />
        }
      >
        {(produtos) => (
          <ul className="grid grid-cols-[repeat(auto-fill,minmax(9.5rem,1fr))] gap-3 md:gap-4">
            {produtos.map((produto) => (
              <VisibilityCard
                key={produto.id}
                produto={produto}
                isVisible={visibility.isVisible(produto)}
                isSaving={visibility.isSaving(produto.id)}
                onVisibleChange={(isVisible) => visibility.change(produto.id, isVisible)}
              />
            ))}
          </ul>
        )}
      </ListStates>
      <CatalogSettingsSheet open={showsSettings} onOpenChange={setShowsSettings} />
    </PageFrame>
  );
}
