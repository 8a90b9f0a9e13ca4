import { useQuery } from '@tanstack/react-query';
import { BookOpen, Search, X } from 'lucide-react';
import { type ReactNode, useState } from 'react';
import { formatCentavos } from '../../../data/money.ts';
import { useWayBack } from '../../../shell/ui/back-gesture.ts';
import { classes } from '../../../shell/ui/classes.ts';
import { EmptyState } from '../../../shell/ui/empty-state.tsx';
import { ErrorState } from '../../../shell/ui/error-state.tsx';
import { TextField } from '../../../shell/ui/fields/text-field.tsx';
import { IconButton } from '../../../shell/ui/icon-button.tsx';
import { Loading } from '../../../shell/ui/loading.tsx';
import { PillFilter } from '../../../shell/ui/pill-filter.tsx';
import { cardapioPublicoQuery, type TableAccess } from '../mesa-publica.ts';
import type { CardapioPublicoProduto } from '../mesa-publica-record.ts';
import { Picture } from '../picture.tsx';
import { ALL_CATEGORIES, menuCategories, menuSections } from './menu-sections.ts';

interface MenuProps {
  access: TableAccess;
  /** What stands at the right of a product, where guests may order. */
  adder?: (produto: CardapioPublicoProduto) => ReactNode;
}

const UNAVAILABLE = 'Cardápio não disponível.';

export function Menu({ access, adder }: MenuProps) {
  const { data: produtos, isPending, refetch } = useQuery(cardapioPublicoQuery(access));
  const [search, setSearch] = useState('');
  const [chosenCategory, setCategory] = useState(ALL_CATEGORIES);
  useWayBack(search ? () => setSearch('') : null);

  if (isPending) return <Loading>Carregando cardápio...</Loading>;
  if (!produtos) return <ErrorState title={UNAVAILABLE} onRetry={refetch} />;
  if (produtos.length === 0) return <EmptyState icon={<BookOpen />} title={UNAVAILABLE} />;

  const categories = menuCategories(produtos);
  const category = categories.includes(chosenCategory) ? chosenCategory : ALL_CATEGORIES;
  const sections = menuSections(produtos, category, search);
  return (
    <>
      <div className="flex shrink-0 flex-col gap-3 px-4 py-3">
        <SearchBox value={search} onValueChange={setSearch} />
        {categories.length > 1 && (
          <PillFilter
            label="Categoria"
            className="-mx-4 px-4"
            choices={[
              { value: ALL_CATEGORIES, label: 'Todos' },
              ...categories.map((name) => ({ value: name, label: name })),
            ]}
            value={category}
            onValueChange={setCategory}
          />
        )}
      </div>
      {/* Another filter begins at the top of its list. */}
      <div key={`${category} ${search}`} className="min-h-0 flex-1 space-y-4 overflow-y-auto px-4 pb-4">
        {sections.length === 0 && <EmptyState icon={<Search />} title="Nenhum produto encontrado." />}
        {sections.map((section) => (
          <section key={section.name}>
            <h2 className="mb-2 font-semibold text-ink-muted">{section.name}</h2>
            <ul className="space-y-2">
              {section.produtos.map((produto) => (
                <ProductCard key={produto.id} produto={produto}>
                  {adder?.(produto)}
                </ProductCard>
              ))}
            </ul>
          </section>
        ))}
      </div>
    </>
  );
}

function SearchBox({ value, onValueChange }: { value: string; onValueChange: (value: string) => void }) {
  return (
    <TextField
      size="lg"
      icon={<Search />}
      aria-label="Buscar produto"
      placeholder="Buscar produto..."
      enterKeyHint="search"
      value={value}
      onChange={({ target }) => onValueChange(target.value)}
      action={
        value && (
          <IconButton label="Limpar busca" onClick={() => onValueChange('')}>
            <X />
          </IconButton>
        )
      }
    />
  );
}

/**
 * A tap on the card shows the whole description. The name has the card's whole
 * width, so that nothing moves when the "+" grows into a stepper.
 */
function ProductCard({ produto, children }: { produto: CardapioPublicoProduto; children: ReactNode }) {
  const [isWhole, setWhole] = useState(false);
  return (
    <li className="relative flex items-center gap-3 rounded-card bg-surface p-3 shadow-card">
      <Picture url={produto.url_imagem} />
      <div className="min-w-0 flex-1">
        <h3 className="text-base leading-5 font-medium wrap-anywhere">{produto.nome}</h3>
        {produto.descricao && (
          <button
            type="button"
            aria-expanded={isWhole}
            onClick={() => setWhole(!isWhole)}
            className={classes(
              'block w-full text-left text-ink-muted after:absolute after:inset-0 after:rounded-card',
              isWhole ? 'wrap-anywhere' : 'truncate',
            )}
          >
            {produto.descricao}
          </button>
        )}
        <div className="mt-0.5 flex items-center justify-between gap-2">
          <span className="money text-base font-semibold">{formatCentavos(produto.preco_centavos)}</span>
          <span className="relative">{children}</span>
        </div>
      </div>
    </li>
  );
}
