import { finiteNumber } from '../../../data/numbers.ts';
import { isCombo, type StorefrontCombo, type StorefrontProduct } from '../api/public-store-record.ts';
import {
  optionsExtraCentavos,
  optionsKey,
  priceWithPromotion,
  type SelectedOption,
} from '../rules/store-price-rules.ts';
import type { DeliveryBagLine } from './storefront-state.ts';

type BagLines = readonly DeliveryBagLine[];

/** At the price of this moment. */
export function productLine(
  produto: StorefrontProduct,
  quantidade = 1,
  observacoes = '',
  componentes: readonly SelectedOption[] = [],
): DeliveryBagLine {
  const preco_unitario_centavos = unitPriceCentavos(produto, componentes);
  return { produto, quantidade, observacoes, componentes, preco_unitario_centavos };
}

export function comboLine(combo: StorefrontCombo, quantidade: number, observacoes: string): DeliveryBagLine {
  const preco_unitario_centavos = finiteNumber(combo.preco_centavos);
  return { produto: combo, quantidade, observacoes, componentes: [], preco_unitario_centavos };
}

/** What one unit costs now with these options. */
export function unitPriceCentavos(produto: StorefrontProduct, componentes: readonly SelectedOption[]): number {
  return priceWithPromotion(produto).preco + optionsExtraCentavos(componentes, produto.grupos_componentes);
}

/** An equal line grows, and keeps its price. */
export function withLine(lines: BagLines, added: DeliveryBagLine): BagLines {
  const equal = lines.findIndex((line) => lineKey(line) === lineKey(added));
  return equal < 0 ? [...lines, added] : withQuantityChanged(lines, equal, added.quantidade);
}

export function withoutLine(lines: BagLines, index: number): BagLines {
  return lines.filter((_, at) => at !== index);
}

/** A line whose quantity falls to nothing goes. */
export function withQuantityChanged(lines: BagLines, index: number, delta: number): BagLines {
  return lines
    .map((line, at) => (at === index ? { ...line, quantidade: line.quantidade + delta } : line))
    .filter(({ quantidade }) => quantidade > 0);
}

function lineKey({ produto, observacoes, componentes }: DeliveryBagLine): string {
  return JSON.stringify([isCombo(produto), produto.id, observacoes, optionsKey(componentes)]);
}
