import { LoaderCircle, PackageOpen, Search } from 'lucide-react';
import { memo, type Ref, useDeferredValue, useMemo, useRef, useState } from 'react';
import { flushSync } from 'react-dom';
import { formatCentavos } from '../../../data/money.ts';
import { matchesSearch } from '../../../data/search-text.ts';
import { CachedImage } from '../../../shell/cached-image.tsx';
import type { FormFields } from '../../../shell/form/use-form.ts';
import { useDialogKeys } from '../../../shell/keys/dialog-keys.ts';
import type { ListQuery } from '../../../shell/page/list-states.tsx';
import { EmptyState } from '../../../shell/ui/empty-state.tsx';
import { ErrorState } from '../../../shell/ui/error-state.tsx';
import { TextField } from '../../../shell/ui/fields/text-field.tsx';
import { PillFilter } from '../../../shell/ui/pill-filter.tsx';
import { walkRows } from '../../../shell/ui/tables/row-keys.ts';
import { isTouchScreen } from '../../../shell/ui/touch-screen.ts';
import {
  isCombo,
  type PublicDeliveryStore,
  type StorefrontCombo,
  type StorefrontProduct,
} from '../../storefront/api/public-store-record.ts';
import { priceWithPromotion } from '../../storefront/rules/store-price-rules.ts';
import { ItemSheet } from './item-sheet.tsx';
import type { ManualOrderForm } from './manual-order-form.ts';
import { type ManualOrderLine, plainLine } from './manual-order-lines.ts';
import { OrderCart } from './order-cart.tsx';

interface ItemsStepProps {
  form: FormFields<ManualOrderForm>;
  catalogue: ListQuery & { data?: PublicDeliveryStore };
}

export function ItemsStep({ form, catalogue }: ItemsStepProps) {
  const [configured, setConfigured] = useState<StorefrontProduct | null>(null);
  const [search, setSearch] = useState('');
  const searchField = useRef<HTMLInputElement>(null);
  const deferredSearch = useDeferredValue(search);
  const [awaitedSearch, setAwaitedSearch] = useState('');
  const keys = useDialogKeys((event, dialog) => {
    // The arrow leads into what was found, not into what stood there while it was typed.
    if (event.key === 'ArrowDown') flushSync(() => setAwaitedSearch(search));
    return walkRows(event, dialog);
  });
  const { change } = form;

  function addLine(line: ManualOrderLine) {
    change(({ linhas }) => ({ linhas: [...linhas, line] }));
  }

  function press(produto: StorefrontProduct | StorefrontCombo) {
    // For the next product. The sheet of this one returns the focus to it. A phone's keyboard goes, as it hides the order.
    if (isTouchScreen()) searchField.current?.blur();
    else searchField.current?.focus();
    if (!isCombo(produto) && produto.grupos_componentes.length > 0) setConfigured(produto);
    else addLine(plainLine(produto));
  }

  return (
    <div ref={keys} className="flex min-h-0 flex-1 flex-col sm:short:flex-row lg:flex-row">
      {catalogue.data ? (
        <Catalogue
          store={catalogue.data}
          search={search}
          shownSearch={search === awaitedSearch ? search : deferredSearch}
          onSearch={setSearch}
          searchField={searchField}
          onPress={press}
        />
      ) : (
        <div className="flex flex-1 items-center justify-center">
          {catalogue.isError ? (
            <ErrorState onRetry={() => catalogue.refetch()} retrying={catalogue.isFetching} />
          ) : (
            <p role="status" className="flex items-center gap-2 text-ink-muted">
              <LoaderCircle className="size-5 animate-spin" />
              Carregando catalogo...
            </p>
          )}
        </div>
      )}
      <OrderCart
        lines={form.values.linhas}
        onRemove={(id) => change(({ linhas }) => ({ linhas: linhas.filter((line) => line.id !== id) }))}
      />
      {configured && <ItemSheet produto={configured} onAdd={addLine} onClose={() => setConfigured(null)} />}
    </div>
  );
}

const ALL = 'todos';
const categoryOf = ({ categoria }: StorefrontProduct) => categoria || 'Sem categoria';

interface CatalogueProps {
  store: PublicDeliveryStore;
  search: string;
  /** What the products are of. It follows the typing a moment later. */
  shownSearch: string;
  onSearch: (search: string) => void;
  searchField: Ref<HTMLInputElement>;
  onPress: (produto: StorefrontProduct | StorefrontCombo) => void;
}

function Catalogue({ store, search, shownSearch, onSearch, searchField, onPress }: CatalogueProps) {
  const { produtos, combos } = store;
  const [category, setCategory] = useState(ALL);
  const categories = useMemo(() => [...new Set(produtos.map(categoryOf))], [produtos]);

  return (
    <div className="flex min-h-0 min-w-0 flex-1 flex-col sm:short:block sm:short:overflow-y-auto">
      <div className="space-y-3 px-5 pt-4 pb-3">
        <TextField
          ref={searchField}
          type="search"
          icon={<Search />}
          isTypedAnew
          aria-label="Buscar produto"
          placeholder="Buscar produto..."
          value={search}
          onChange={(event) => onSearch(event.target.value)}
        />
        <PillFilter
          label="Categoria"
          className="md:flex-nowrap"
          choices={[{ value: ALL, label: 'Todos' }, ...categories.map((value) => ({ value, label: value }))]}
          value={category}
          onValueChange={setCategory}
        />
      </div>
      <div className="min-h-0 flex-1 overflow-y-auto px-gutter-5 pb-5">
        {category === ALL && search === '' && combos.length > 0 && (
          <section aria-label="Combos" className="mb-4">
            <h3 className="mb-2 font-semibold">Combos</h3>
            <ProductGrid produtos={combos} onPress={onPress} />
          </section>
        )}
        {produtos.length + combos.length > 0 ? (
          <FoundProducts produtos={produtos} search={shownSearch} category={category} onPress={onPress} />
        ) : (
          <EmptyState
            icon={<PackageOpen />}
            title="Nenhum produto para delivery"
            description="Ative “Disponível para Delivery” no cadastro dos produtos."
          />
        )}
      </div>
    </div>
  );
}

interface FoundProductsProps extends Pick<CatalogueProps, 'onPress'> {
  produtos: readonly StorefrontProduct[];
  search: string;
  category: string;
}

const FoundProducts = memo(function FoundProducts({ produtos, search, category, onPress }: FoundProductsProps) {
  const found = produtos.filter((produto) => {
    const isInCategory = category === ALL || categoryOf(produto) === category;
    return produto.ativo && isInCategory && matchesSearch(search, `${produto.nome} ${produto.descricao ?? ''}`);
  });
  if (found.length === 0 && search !== '') {
    return <EmptyState icon={<Search />} title="Nenhum produto encontrado" description="Tente outro nome." />;
  }
  return <ProductGrid produtos={found} onPress={onPress} />;
});

interface ProductGridProps extends Pick<CatalogueProps, 'onPress'> {
  produtos: readonly (StorefrontProduct | StorefrontCombo)[];
}

function ProductGrid({ produtos, onPress }: ProductGridProps) {
  return (
    <ul className="grid gap-2 sm:grid-cols-2">
      {produtos.map((produto) => (
        <li key={produto.id}>
          <ProductCard produto={produto} onPress={onPress} />
        </li>
      ))}
    </ul>
  );
}

interface ProductCardProps extends Pick<CatalogueProps, 'onPress'> {
  produto: StorefrontProduct | StorefrontCombo;
}

const ProductCard = memo(function ProductCard({ produto, onPress }: ProductCardProps) {
  const { nome, descricao, url_imagem } = produto;
  return (
    <button
      type="button"
      data-row
      onClick={() => onPress(produto)}
      className="flex h-full min-h-16 w-full items-center gap-3 rounded-card bg-canvas p-3 text-left hover:bg-accent-soft focus-visible:bg-accent-soft"
    >
      <span className="min-w-0 flex-1">
        {isCombo(produto) && <span className="block text-2xs font-semibold text-violet-ink">COMBO</span>}
        <span className="block font-medium wrap-anywhere">{nome}</span>
        {descricao && !isCombo(produto) && (
          <span className="line-clamp-2 text-xs text-ink-muted wrap-anywhere">{descricao}</span>
        )}
        <span className="money block font-semibold">
          {formatCentavos(isCombo(produto) ? produto.preco_centavos : priceWithPromotion(produto).preco)}
        </span>
      </span>
      <CachedImage url={url_imagem} alt="" className="size-14 shrink-0 rounded-control object-cover" />
    </button>
  );
});
