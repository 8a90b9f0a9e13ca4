import { newId } from '../../../data/new-id.ts';
import {
  isCombo,
  type StorefrontCombo,
  type StorefrontOption,
  type StorefrontOptionGroup,
  type StorefrontProduct,
} from '../../storefront/api/public-store-record.ts';
import {
  type ChosenOptions,
  isFull,
  unitsOfOption,
  withOption,
  withoutOption,
} from '../../storefront/product/chosen-options.ts';
import { optionsExtraCentavos, priceWithPromotion } from '../../storefront/rules/store-price-rules.ts';

/** The same product taken twice is two of these. */
export interface ManualOrderLine {
  id: string;
  produto: StorefrontProduct | StorefrontCombo;
  quantidade: number;
  /** Absent where nobody was asked for one. */
  observacoes?: string;
  componentes: ChosenOptions;
  /** Options included. */
  preco_unitario_centavos: number;
}

export function plainLine(produto: ManualOrderLine['produto']): ManualOrderLine {
  const preco_unitario_centavos = isCombo(produto) ? produto.preco_centavos : priceWithPromotion(produto).preco;
  return { id: newId(), produto, quantidade: 1, componentes: [], preco_unitario_centavos };
}

export function configuredLine(
  produto: StorefrontProduct,
  { quantidade, observacoes, componentes }: Pick<ManualOrderLine, 'quantidade' | 'observacoes' | 'componentes'>,
): ManualOrderLine {
  const extra = optionsExtraCentavos(componentes, produto.grupos_componentes);
  const preco_unitario_centavos = priceWithPromotion(produto).preco + extra;
  return { id: newId(), produto, quantidade, observacoes, componentes, preco_unitario_centavos };
}

/** An option is chosen once or not at all. In a full group nothing more can be chosen. */
export function toggleManualOption(
  chosen: ChosenOptions,
  group: StorefrontOptionGroup,
  option: StorefrontOption,
): ChosenOptions {
  if (unitsOfOption(chosen, group, option) > 0) return withoutOption(chosen, group, option);
  return isFull(chosen, group) ? chosen : withOption(chosen, group, option);
}

export function lineTotalCentavos({ preco_unitario_centavos, quantidade }: ManualOrderLine): number {
  return preco_unitario_centavos * quantidade;
}

export function linesTotalCentavos(lines: readonly ManualOrderLine[]): number {
  return lines.reduce((sum, line) => sum + lineTotalCentavos(line), 0);
}
