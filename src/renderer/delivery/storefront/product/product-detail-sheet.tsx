/*
 * Joins one product's choices to the sheet that shows them. The quantity, note and chosen options
 * live in useProductSheet, and each render derives from them the unit price and the first option
 * group that still lacks a choice. Pressing the add button either leads the customer to that group
 * or hands everything to the bag and closes the sheet.
 */
import { useEffect, useRef, useState } from 'react';
import type { StorefrontOptionGroup, StorefrontProduct } from '../api/public-store-record.ts';
import { ProductPriceLine } from '../menu/product-price-line.tsx';
import { unitPriceCentavos } from '../page/bag-lines.ts';
import type { StorefrontBag } from '../page/storefront-state.ts';
import { priceWithPromotion } from '../rules/store-price-rules.ts';
import { missingGroups } from './chosen-options.ts';
import { byOrder, OptionGroupSection, optionGroupSectionId } from './option-group-section.tsx';
import { ProductSheet } from './product-sheet.tsx';
import { useProductSheet } from './use-product-sheet.ts';

interface ProductDetailSheetProps {
  produto: StorefrontProduct;
  onClose: () => void;
  onAdicionarAoCarrinho: StorefrontBag['addProductToBag'];
}

const HIGHLIGHT_MS = 1600;

/** Mount it once per opening. */
export function ProductDetailSheet({ produto, onClose, onAdicionarAoCarrinho }: ProductDetailSheetProps) {
  const sheet = useProductSheet();
  const content = useRef<HTMLDivElement>(null);
  const [highlighted, highlight] = useHighlight();
  const { quantidade, observacoes, componentes } = sheet;
  const unitPrice = unitPriceCentavos(produto, componentes);
  // Takes the first missing group alone, so the customer is led to one gap at a time. Undefined
  // means nothing is missing and add goes through.
  const [missing] = missingGroups(componentes, produto.grupos_componentes);

  function add() {
    // The add button isn't disabled while a choice is missing, so this check is what keeps an
    // incomplete product out of the bag.
    if (missing) return askFor(missing);
    onAdicionarAoCarrinho(produto, quantidade, observacoes, componentes);
    onClose();
  }

  function askFor(group: StorefrontOptionGroup) {
    const section = document.getElementById(optionGroupSectionId(group));
    if (section) content.current?.scrollTo({ top: section.offsetTop, behavior: 'smooth' });
    // preventScroll keeps the browser's own jump to the focused button from disturbing the smooth
    // scroll just started. Buttons taken out of the tab order are passed over.
    section?.querySelector<HTMLElement>('button:not([tabindex="-1"])')?.focus({ preventScroll: true });
    highlight(group.id);
  }

  // The groups are copied before sorting because sort works in place and would reorder the
  // product's own array. A unit price of 2500 and a quantity of 2 give a total of 5000 centavos.
  return (
    <ProductSheet
      nome={produto.nome}
      descricao={produto.descricao}
      urlImagem={produto.url_imagem}
      selo={priceWithPromotion(produto).emPromocao ? 'Promoção' : undefined}
      precoTexto={<ProductPriceLine produto={produto} hidesDiscount hidesStartingPrice={unitPrice > 0} />}
      quantidade={quantidade}
      observacoes={observacoes}
      totalCentavos={unitPrice * quantidade}
      pendencia={missing && `Escolha ${missing.nome.toLowerCase()} pra continuar`}
      scrollRef={content}
      onFechar={onClose}
      onQuantidade={sheet.setQuantidade}
      onObservacoes={sheet.setObservacoes}
      onAdicionar={add}
    >
      {[...produto.grupos_componentes].sort(byOrder).map((group) => (
        <OptionGroupSection
          key={group.id}
          group={group}
          chosen={componentes}
          isHighlighted={highlighted === group.id}
          onAdd={(option) => sheet.adicionarComponente(group, option)}
          onRemove={(option) => sheet.removerComponente(group, option)}
        />
      ))}
    </ProductSheet>
  );
}

/** The group that the customer is shown for a moment. */
function useHighlight() {
  // Holds an object, not the bare id: asking for the same group again sets a new object, so the
  // effect runs anew and the full 1600 ms start over. An equal string would change nothing, and
  // the light would go out on the first timer.
  const [highlighted, setHighlighted] = useState<{ id: string } | null>(null);
  useEffect(() => {
    if (!highlighted) return;
    const timer = setTimeout(() => setHighlighted(null), HIGHLIGHT_MS);
    return () => clearTimeout(timer);
  }, [highlighted]);
  return [highlighted?.id, (id: string) => setHighlighted({ id })] as const;
}
