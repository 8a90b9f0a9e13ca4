import { Boxes } from 'lucide-react';
import { useState } from 'react';
import { flushSync } from 'react-dom';
import { scannedText } from '../../sale/search/scanned-text.ts';
import { useFirstPageKeys } from '../../shell/keys/page-keys.ts';
import { ActionButton } from '../../shell/page/action.tsx';
import { PageButton } from '../../shell/page/page-button.tsx';
import { PageFrame } from '../../shell/page/page-frame.tsx';
import { PageHeader, type PageMetric } from '../../shell/page/page-header.tsx';
import { PagingFooter } from '../../shell/page/paging-footer.tsx';
import { SearchFilterBar } from '../../shell/page/search-filter-bar.tsx';
import { SelectionBar } from '../../shell/page/selection-bar.tsx';
import { useViewMode } from '../../shell/page/use-view-mode.ts';
import { ViewModeToggle } from '../../shell/page/view-mode-toggle.tsx';
import { type Choice, ViewSwitch } from '../../shell/ui/view-switch.tsx';
import { useDebounced } from '../../shell/use-debounced.ts';
import { CombosList } from '../combos/combos-list.tsx';
import { useComboActions } from '../combos/use-combo-actions.ts';
import { useComboList } from '../combos/use-combo-list.ts';
import { type PageDialog, PageDialogs } from './page-dialogs.tsx';
import { ProductsList } from './products-list.tsx';
import { useProductActions } from './use-product-actions.ts';
import { type ProductList, useProductList } from './use-product-list.ts';

type Tab = 'produtos' | 'combos';

/** The catalogue: products and combos, under one search box. */
export function ProductsPage() {
  const [tab, setTab] = useState<Tab>('produtos');
  const [typed, setTyped] = useState('');
  const [viewMode, setViewMode] = useViewMode('produtos-view-mode');
  const [dialog, open] = useState<PageDialog | null>(null);
  const search = useDebounced(typed.trim(), 300);
  const isTyping = search !== typed.trim();
  const isSearching = Boolean(typed || search);
  const showsProducts = tab === 'produtos';

  // What is scanned would press the button that was used for the last article, or follow its code in the search field.
  useFirstPageKeys((event) => {
    const code = scannedText(event);
    if (!code) return false;
    flushSync(() => setTyped(code));
    if (event.target instanceof HTMLInputElement) event.target.select();
    return true;
  });

  const products = useProductList(search, isTyping);
  const productActions = useProductActions(products, open);
  const combos = useComboList({ search, isTyping, isShown: !showsProducts });
  const comboActions = useComboActions(combos.selection, {
    openForm: (combo) => open({ name: 'combo', combo }),
    openItems: (combo) => open({ name: 'comboItems', combo }),
  });

  function changeTab(next: Tab) {
    setTab(next);
    products.selection.clear();
    combos.selection.clear();
  }

  const managerButtons = productActions.managers.map(({ label, icon: Icon, run }) => (
    <PageButton key={label} icon={<Icon />} title={`Gerenciar ${label}`} onClick={run}>
      {label}
    </PageButton>
  ));

  return (
    <PageFrame
      header={
        <PageHeader
          icon={Boxes}
          title="Produtos"
          subtitle="Gerencie seu catálogo de produtos e estoque"
          isFetching={products.query.isFetching}
          metrics={metricsOf(products)}
          actions={productActions.ofPage.map((action, place) => (
            <ActionButton key={action.label} action={action} variant={place === 0 ? 'primary' : 'secondary'} />
          ))}
        />
      }
      filters={
        <>
          <SearchFilterBar
            searchPlaceholder={`Buscar ${tab}...`}
            searchValue={typed}
            onSearchChange={setTyped}
            actions={showsProducts && managerButtons}
            selects={(showsProducts ? products : combos).filterSelects}
          />
          <SelectionBar
            selection={(showsProducts ? products : combos).selection}
            actions={(showsProducts ? productActions : comboActions).ofSelection}
            idleActions={showsProducts ? productActions.withoutSelection : []}
          >
            <ViewSwitch label="Lista" choices={tabs} value={tab} onValueChange={changeTab} className="max-sm:*:px-2" />
            <ViewModeToggle viewMode={viewMode} onViewModeChange={setViewMode} />
          </SelectionBar>
        </>
      }
      footer={showsProducts && <PagingFooter paging={products.paging} noun="produto(s)" />}
    >
      {showsProducts ? (
        <ProductsList list={products} actions={productActions} viewMode={viewMode} isSearching={isSearching} />
      ) : (
        <CombosList list={combos} actions={comboActions} viewMode={viewMode} isSearching={isSearching} />
      )}
      <PageDialogs dialog={dialog} open={open} list={products} search={typed.trim()} />
    </PageFrame>
  );
}

const tabs: Choice<Tab>[] = [
  { value: 'produtos', label: 'Produtos' },
  { value: 'combos', label: 'Combos' },
];

function metricsOf({ paging, figures }: ProductList): PageMetric[] {
  const metrics: PageMetric[] = [
    { label: 'produtos', value: paging.total, icon: Boxes },
    { label: 'ativos', value: figures.ativos, color: 'green' },
    { label: 'baixo estoque', value: figures.baixo_estoque, color: 'orange' },
    { label: 'vencidos', value: figures.vencidos, color: 'red' },
  ];
  return metrics.filter(({ value }) => value !== 0);
}
