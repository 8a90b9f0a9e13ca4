import type { PublicDeliveryStore, StorefrontCombo, StorefrontProduct } from '../api/public-store-record.ts';
import { groupByCategory, lowerText } from '../rules/delivery-text-rules.ts';
import { priceWithPromotion } from '../rules/store-price-rules.ts';

export type MenuItem = StorefrontProduct | StorefrontCombo;

export interface MenuSection {
  nome: string;
  itens: readonly MenuItem[];
}

export interface ShownMenu {
  destaques: readonly StorefrontProduct[];
  promocoes: readonly StorefrontProduct[];
  /** In the store's own order, with the combos first. */
  sections: readonly MenuSection[];
}

export const COMBOS_SECTION = 'Combos';

/** The whole menu, or what a search finds in it. */
export function shownMenu({ produtos, combos }: Pick<PublicDeliveryStore, 'produtos' | 'combos'>, search: string) {
  const key = searchedText(search);
  const matches = ({ nome, descricao }: MenuItem) => [nome, descricao].some((text) => lowerText(text).includes(key));
  const offered = produtos.filter(({ ativo }) => ativo);
  const found = offered.filter(matches);
  return {
    destaques: key ? [] : offered.filter((produto) => produto.produto_destaque_delivery),
    promocoes: key ? [] : found.filter((produto) => priceWithPromotion(produto).emPromocao),
    sections: menuSections(found, combos.filter(matches)),
  } satisfies ShownMenu;
}

/** Empty for a search that asks for nothing. */
export function searchedText(search: string): string {
  return lowerText(search).trim();
}

/** A section's anchor in the page. */
export function menuSectionId(nome: string): string {
  const plain = nome.normalize('NFD').replace(/[\u0300-\u036f]/g, '');
  return `secao-${plain.replace(/\W+/g, '-').toLowerCase()}`;
}

/** A category may bear the combos' name; its products then follow them. */
function menuSections(produtos: readonly StorefrontProduct[], combos: readonly StorefrontCombo[]): MenuSection[] {
  const { [COMBOS_SECTION]: besideCombos = [], ...categories } = groupByCategory(produtos);
  const ownSections = Object.entries(categories).map(([nome, itens]) => ({ nome, itens }));
  const first = [...combos, ...besideCombos];
  return first.length > 0 ? [{ nome: COMBOS_SECTION, itens: first }, ...ownSections] : ownSections;
}
