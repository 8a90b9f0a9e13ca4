import { formatNumberBR } from './numbers.ts';

/** What a product or a line of the cart says about its unit. */
export interface ProductUnit {
  unidade_medida_codigo?: string | null;
  unidadeMedidaCodigo?: string | null;
  unidade?: string | null;
  unidade_medida_tipo?: string | null;
  tipo_venda?: string | null;
  tipoVenda?: string | null;
}

export function isWeighedProduct(product: ProductUnit): boolean {
  if (product.unidade_medida_codigo) return isWeight(product.unidade_medida_codigo);
  if (product.unidade_medida_tipo) return product.unidade_medida_tipo === 'peso';
  return isSoldByWeight(product);
}

/** By the metre or the litre, of which a customer may want two and a half. */
export function isMeasuredProduct({ unidade_medida_tipo }: ProductUnit): boolean {
  return unidade_medida_tipo === 'comprimento' || unidade_medida_tipo === 'volume';
}

export function productUnitCode(product: ProductUnit): string {
  return (
    product.unidade_medida_codigo ||
    product.unidadeMedidaCodigo ||
    product.unidade ||
    (isSoldByWeight(product) ? 'kg' : 'un')
  );
}

/** The unit beside a quantity, the same for one and for many. */
export function unitLabel(_quantity: number, product: ProductUnit): string {
  const code = productUnitCode(product);
  return isWeight(code) ? 'kg' : code;
}

/**
 * A quantity as it was typed, without the points of its thousands. Lists write 1.500 for fifteen hundred pieces, but a scale
 * shows it for a kilo and a half.
 */
export function withoutThousandsPoints(typed: string, product: ProductUnit): string {
  const hasThousands = /^-?[1-9]\d{0,2}(\.\d{3})+(,\d*)?$/.test(typed);
  return hasThousands && (typed.includes(',') || productUnitCode(product) !== 'kg') ? typed.replaceAll('.', '') : typed;
}

export function formatKg(kilograms: number): string {
  return formatNumberBR(kilograms);
}

/** In grams below a kilogram and for products sold by the gram. */
export function formatWeight(kilograms: number, product: ProductUnit): string {
  if (productUnitCode(product) === 'g' || kilograms < 1) return `${gramsFormat.format(kilograms * 1000)} g`;
  return `${formatKg(kilograms)} kg`;
}

function isWeight(unitCode: string): boolean {
  return unitCode === 'kg' || unitCode === 'g';
}

function isSoldByWeight({ tipo_venda, tipoVenda }: ProductUnit): boolean {
  return (tipo_venda || tipoVenda) === 'peso';
}

const gramsFormat = new Intl.NumberFormat('pt-BR', { maximumFractionDigits: 1 });
