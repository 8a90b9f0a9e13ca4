import { matchesSearch, normalizeSearchText } from '../../data/search-text.ts';

export interface CatalogoConfig {
  catalogo_ativo: boolean;
  /** The last part of the public link. */
  slug_catalogo: string;
}

export interface CatalogoPublico {
  catalogo: { nome: string; telefone: string | null; url_logo: string | null };
  produtos: ProdutoCatalogo[];
}

/** Prices in reais. */
export interface ProdutoCatalogo {
  id: string;
  nome: string;
  descricao: string | null;
  url_imagem: string | null;
  preco: number;
  preco_final: number | null;
  promocao: boolean;
  preco_promocional: number | null;
  desconto_percentual: number | null;
  categoria: string | null;
}

export interface ProductGroup {
  categoria: string;
  produtos: ProdutoCatalogo[];
}

/** Hyphens at the ends stay, or none could be typed between two words. */
export function slugifyCatalog(text: string): string {
  return normalizeSearchText(text)
    .replace(/[^a-z0-9\s-]/g, '')
    .trim()
    .replace(/[\s-]+/g, '-');
}

export function productsNamed<Named extends { nome: string }>(produtos: readonly Named[], search: string): Named[] {
  return produtos.filter(({ nome }) => matchesSearch(search, nome));
}

/** Categories come in the order in which they are first met. */
export function groupProductsByCategory(produtos: readonly ProdutoCatalogo[]): ProductGroup[] {
  const groups = new Map<string, ProductGroup>();
  for (const produto of produtos) {
    const categoria = produto.categoria || 'Sem categoria';
    const group = groups.get(categoria) ?? { categoria, produtos: [] };
    group.produtos.push(produto);
    groups.set(categoria, group);
  }
  return [...groups.values()];
}

/** What the customer pays and, during a promotion, the price before it and the percentage off. */
export function catalogPrice(produto: ProdutoCatalogo): { price: number; before?: number; percentOff?: number } {
  const { preco, preco_final, promocao, preco_promocional, desconto_percentual } = produto;
  if (!promocao || !Number(preco_promocional)) return { price: Number(preco_final) || preco };
  return { price: Number(preco_promocional), before: preco, percentOff: Number(desconto_percentual) || undefined };
}
