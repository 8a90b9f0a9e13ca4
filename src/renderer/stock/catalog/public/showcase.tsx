import { MessageCircle, Package, Search, Store } from 'lucide-react';
import { type ReactNode, useDeferredValue, useMemo, useState } from 'react';
import { whatsappChatLink } from '../../../data/international-phone.ts';
import { CachedImage } from '../../../shell/cached-image.tsx';
import { useWayBack } from '../../../shell/ui/back-gesture.ts';
import { buttonClasses } from '../../../shell/ui/button-classes.ts';
import { EmptyState } from '../../../shell/ui/empty-state.tsx';
import { TextField } from '../../../shell/ui/fields/text-field.tsx';
import { type CatalogoPublico, groupProductsByCategory, productsNamed } from '../catalogo-record.ts';
import { CatalogProductCard } from './catalog-product-card.tsx';

export function Showcase({ catalogo, produtos }: CatalogoPublico) {
  const [typed, setTyped] = useState('');
  const search = useDeferredValue(typed);
  const groups = useMemo(
    () =>
      groupProductsByCategory(produtos)
        .map((group) => ({ ...group, produtos: productsNamed(group.produtos, search) }))
        .filter((group) => group.produtos.length > 0),
    [produtos, search],
  );
  useWayBack(typed ? () => searchFor('') : null);

  function searchFor(text: string) {
    setTyped(text);
    window.scrollTo(0, 0);
  }

  return (
    <div className="flex min-h-dvh flex-col">
      <ShowcaseHeader catalogo={catalogo} count={produtos.length}>
        <TextField
          type="search"
          icon={<Search />}
          aria-label="Buscar produto"
          placeholder="Buscar produto..."
          value={typed}
          onChange={({ target }) => searchFor(target.value)}
        />
      </ShowcaseHeader>
      <main className="mx-auto w-full max-w-6xl flex-1 space-y-6 px-4 py-5 md:px-6">
        {groups.length === 0 && (
          <EmptyState icon={<Package />} title={search ? 'Nenhum produto encontrado.' : 'Nenhum produto disponível.'} />
        )}
        {groups.map((group) => (
          <section key={group.categoria}>
            <h2 className="mb-3 text-base font-semibold wrap-anywhere">
              {group.categoria} <span className="font-normal text-ink-muted">({group.produtos.length})</span>
            </h2>
            <ul className="grid gap-3 min-[17rem]:grid-cols-2 sm:grid-cols-3 md:grid-cols-4 md:gap-4 lg:grid-cols-5">
              {group.produtos.map((produto) => (
                <CatalogProductCard key={produto.id} produto={produto} />
              ))}
            </ul>
          </section>
        ))}
      </main>
      <footer className="py-6 text-center text-xs text-ink-muted">Catálogo gerado por Tolvarin</footer>
    </div>
  );
}

interface ShowcaseHeaderProps extends Pick<CatalogoPublico, 'catalogo'> {
  count: number;
  /** The search field. */
  children: ReactNode;
}

function ShowcaseHeader({ catalogo: { nome, telefone, url_logo }, count, children }: ShowcaseHeaderProps) {
  return (
    <header className="sticky top-0 z-10 border-b border-line bg-surface">
      <div className="mx-auto flex max-w-6xl flex-wrap items-center gap-3 px-4 py-3 md:px-6">
        <span className="flex size-12 shrink-0 items-center justify-center overflow-hidden rounded-control bg-accent-soft text-accent-ink">
          <CachedImage url={url_logo} alt="" className="size-full bg-surface object-contain" fallback={<Store />} />
        </span>
        <div className="min-w-0 flex-1">
          <h1 className="truncate text-lg leading-6 font-semibold" title={nome}>
            {nome}
          </h1>
          <p className="text-xs text-ink-muted">{count === 1 ? '1 produto' : `${count} produtos`}</p>
        </div>
        {telefone && (
          <a
            href={whatsappChatLink(telefone)}
            target="_blank"
            rel="noopener noreferrer"
            className={buttonClasses('primary', 'md', 'max-sm:w-10 max-sm:px-0')}
          >
            <MessageCircle />
            <span className="max-sm:sr-only">WhatsApp</span>
          </a>
        )}
        <div className="w-full md:w-72">{children}</div>
      </div>
    </header>
  );
}
