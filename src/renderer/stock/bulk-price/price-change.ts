import { formatCentavos, formatCentavosText, parseReaisText, roundCentavos, toCentavos } from '../../data/money.ts';
import { typedNumber } from '../../data/numbers.ts';
import { groupsThatPrice } from '../../products/grupo-componentes-record.ts';
import type { Produto } from '../../products/produto-record.ts';

/** The new prices as they were typed, by the product's id. A product without one keeps its price. */
export type PriceTexts = ReadonlyMap<string, string>;

/** One price for all, or a percentage on the price of each. */
export type ChangeMode = 'valor' | 'percentual';

export type PriceRow = ReturnType<typeof priceRow>;

/** A price of 0 may stay: the product's options make the price then. */
export function priceRow({ id, preco }: Pick<Produto, 'id' | 'preco'>, texts: PriceTexts) {
  const currentCentavos = toCentavos(preco);
  const text = texts.get(id) ?? formatCentavosText(currentCentavos);
  const newCentavos = parsePriceCentavos(text);
  const isValid = newCentavos > 0 || (currentCentavos === 0 && typedNumber(text) === 0);
  return { id, text, currentCentavos, newCentavos, isValid, isChanged: isValid && newCentavos !== currentCentavos };
}

/** The products whose stored price is neither the shown nor the new one: somebody else has changed it meanwhile. */
export function overtakenProducts(changed: readonly PriceRow[], stored: readonly Produto[]): Produto[] {
  const byId = new Map(stored.map((produto) => [produto.id, produto]));
  return changed.flatMap(({ id, currentCentavos, newCentavos }) => {
    const produto = byId.get(id);
    return produto && ![currentCentavos, newCentavos].includes(toCentavos(produto.preco)) ? produto : [];
  });
}

export function overtakenText(produtos: readonly Produto[]): string {
  if (produtos.length > 3) return `${produtos.length} produtos têm agora outro preço.`;
  return produtos.map((produto) => `${fullName(produto)} custa agora ${priceText(produto)}.`).join(' ');
}

const fullName = ({ nome, cor, tamanho }: Produto) => [nome, cor, tamanho].filter(Boolean).join(' ');
const priceText = (produto: Produto) =>
  isPricedByOptions(produto) ? 'o preço das opções' : formatCentavos(toCentavos(produto.preco));

/** A price of its own would be charged on top of that of its options. */
export function isPricedByOptions({ preco, tem_componentes, grupos_componentes }: PricedProduct): boolean {
  if (preco > 0 || !tem_componentes) return false;
  return !grupos_componentes || groupsThatPrice(0, grupos_componentes).length > 0;
}

type PricedProduct = Pick<Produto, 'preco' | 'tem_componentes' | 'grupos_componentes'>;

/** From a current price to the new one, in centavos; null while the entry asks for nothing possible. */
export function changeForAll(mode: ChangeMode, entry: string): ((currentCentavos: number) => number) | null {
  if (mode === 'valor') {
    const centavos = parsePriceCentavos(entry);
    return centavos > 0 ? () => centavos : null;
  }
  const percent = typedNumber(entry);
  if (!(percent > -100) || percent === 0) return null;
  return (current) => current && Math.max(1, roundCentavos(current * (1 + percent / 100)));
}

/** "+10%", "-2,5%"; nothing beside a price that was 0. */
export function percentChangeText({ currentCentavos, newCentavos }: PriceRow): string {
  if (currentCentavos === 0) return '';
  return `${percentFormat.format(((newCentavos - currentCentavos) / currentCentavos) * 100)}%`;
}

/** 0 for what is no price. */
function parsePriceCentavos(typed: string): number {
  return parseReaisText(typed.replace(/[R$\s]/g, ''));
}

const percentFormat = new Intl.NumberFormat('pt-BR', { maximumFractionDigits: 1, signDisplay: 'always' });
