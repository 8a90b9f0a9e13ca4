import { BookOpen, DoorClosed, Percent, Search, SearchX, Star, X } from 'lucide-react';
import { memo, type ReactNode, useDeferredValue, useMemo, useRef, useState } from 'react';
import { formatCentavos } from '../../../data/money.ts';
import { useWayBack } from '../../../shell/ui/back-gesture.ts';
import { EmptyState } from '../../../shell/ui/empty-state.tsx';
import { IconButton } from '../../../shell/ui/icon-button.tsx';
import { isCombo, type PublicDeliveryStore } from '../api/public-store-record.ts';
import { storefrontFieldClass } from '../kit/storefront-field-class.ts';
import { StorefrontSecondaryButton } from '../kit/storefront-secondary-button.tsx';
import { CategoryChips } from './category-chips.tsx';
import { MenuItemCard } from './menu-item-card.tsx';
import { type MenuItem, type MenuSection, menuSectionId, searchedText, shownMenu } from './menu-sections.ts';
import { ProductPriceLine } from './product-price-line.tsx';
import { ProductStrip } from './product-strip.tsx';
import { useActiveSection } from './use-active-section.ts';

interface DeliveryCatalogueProps {
  aberto: boolean;
  store: Pick<PublicDeliveryStore, 'produtos' | 'combos'>;
  antesDosDestaques?: ReactNode;
  onSelect: (item: MenuItem) => void;
}

export function DeliveryCatalogue({ aberto, store, antesDosDestaques, onSelect }: DeliveryCatalogueProps) {
  const [typed, setTyped] = useState('');
  // A letter shows at once, on a slow phone too; the long menu follows.
  const search = useDeferredValue(typed);
  const { destaques, promocoes, sections } = useMemo(() => shownMenu(store, search), [store, search]);
  const menu = useRef<HTMLElement>(null);
  const { active, goTo } = useActiveSection(menu, sections);
  const isSearching = searchedText(search) !== '';
  useWayBack(typed ? showAll : null);

  function showAll() {
    setTyped('');
    window.scrollTo(0, 0);
  }

  return (
    <main ref={menu} className="mx-auto flex max-w-6xl flex-col gap-5 px-4 pt-4">
      {!aberto && <ClosedNotice />}
      <SearchField value={typed} onValueChange={setTyped} />
      {sections.length > 1 && <CategoryChips sections={sections} active={active} onChoose={goTo} />}
      {!isSearching && antesDosDestaques}
      <ProductStrip titulo="Destaques" icone={<Star />} produtos={destaques} aberto={aberto} onSelect={onSelect} />
      <ProductStrip titulo="Promoções" icone={<Percent />} produtos={promocoes} aberto={aberto} onSelect={onSelect} />
      {sections.map((section) => (
        <Section key={section.nome} section={section} aberto={aberto} onSelect={onSelect} />
      ))}
      {sections.length === 0 && (isSearching ? <NothingFound search={search} onShowAll={showAll} /> : <EmptyMenu />)}
    </main>
  );
}

function ClosedNotice() {
  return (
    <div role="status" className="flex items-center gap-3 rounded-card bg-warning-soft px-4 py-3 text-warning-ink">
      <DoorClosed className="size-5 shrink-0" />
      <div>
        <p className="font-semibold">A loja está fechada agora</p>
        <p>Os pedidos voltam assim que a loja abrir.</p>
      </div>
    </div>
  );
}

function SearchField({ value, onValueChange }: { value: string; onValueChange: (value: string) => void }) {
  return (
    <div className="relative">
      <Search aria-hidden="true" className="absolute top-3.5 left-4 size-5 text-ink-faint" />
      <input
        type="text"
        enterKeyHint="search"
        autoComplete="off"
        aria-label="Buscar no cardápio"
        placeholder="Buscar no cardápio"
        value={value}
        onChange={({ target }) => onValueChange(target.value)}
        className={`${storefrontFieldClass()} px-12`}
      />
      {value !== '' && (
        <IconButton label="Limpar busca" className="absolute top-1 right-1" onClick={() => onValueChange('')}>
          <X />
        </IconButton>
      )}
    </div>
  );
}

interface SectionProps extends Pick<DeliveryCatalogueProps, 'aberto' | 'onSelect'> {
  section: MenuSection;
}

const Section = memo(function Section({ section, aberto, onSelect }: SectionProps) {
  return (
    <section
      id={menuSectionId(section.nome)}
      aria-label={section.nome}
      className={`${drawnInView} scroll-mt-[calc(var(--altura-topo-delivery,68px)+53px)] short:scroll-mt-[53px]`}
      style={{ containIntrinsicHeight: `auto ${sectionPx(section)}px` }}
    >
      <h2 className="mb-3 text-lg font-semibold">{section.nome}</h2>
      <ul className="grid gap-3 sm:grid-cols-2 lg:grid-cols-3">
        {section.itens.map((item) => (
          <li
            key={`${isCombo(item)} ${item.id}`}
            className={drawnInView}
            style={{ containIntrinsicHeight: `auto ${cardPx(item)}px` }}
          >
            <MenuItemCard
              nome={item.nome}
              descricao={item.descricao}
              url={item.url_imagem}
              selo={isCombo(item) ? 'Combo' : undefined}
              preco={
                isCombo(item) ? (
                  <span className="money font-semibold">{formatCentavos(item.preco_centavos)}</span>
                ) : (
                  <ProductPriceLine produto={item} />
                )
              }
              aberto={aberto}
              onClick={() => onSelect(item)}
            />
          </li>
        ))}
      </ul>
    </section>
  );
});

/** As a phone will draw it: a card that moves under the finger misses its tap. */
function cardPx(item: MenuItem): number {
  const { url_imagem, descricao } = item;
  const descriptionPx = descricao ? (descricao.length > LINE_LENGTH ? 44 : 24) : 0;
  const textPx = 68 + descriptionPx + (isCombo(item) ? 22 : 0);
  return url_imagem ? Math.max(112, textPx) : textPx;
}

const LINE_LENGTH = 45;

/** With its title, and the gaps between its cards. */
function sectionPx({ itens }: MenuSection): number {
  return itens.reduce((height, item) => height + cardPx(item) + 12, 28);
}

/**
 * Of three hundred cards a slow phone draws those that are seen; the others keep their place. Such an element cuts off what
 * reaches beyond it: the margin leaves room for the cards' outlines.
 */
const drawnInView = '-m-1 p-1 [content-visibility:var(--menu-cards,auto)]';

function NothingFound({ search, onShowAll }: { search: string; onShowAll: () => void }) {
  return (
    <EmptyState
      icon={<SearchX />}
      title={`Nada encontrado para “${search.trim()}”`}
      description="Tente outro nome ou veja o cardápio completo."
    >
      <StorefrontSecondaryButton onClick={onShowAll}>Ver cardápio completo</StorefrontSecondaryButton>
    </EmptyState>
  );
}

function EmptyMenu() {
  return <EmptyState icon={<BookOpen />} title="O cardápio ainda está vazio" description="Volte daqui a pouco." />;
}
