import { roundCentavos, toCentavos } from '../../src/renderer/data/money.ts';
import { isWeighedProduct } from '../../src/renderer/data/product-units.ts';
import type { ProdutoLido } from './product-reader.ts';

/** What a scale prints as a barcode: the product's code, then the price of the amount on it. */
export interface ScaleLabel {
  codigo_barras: string;
  centavos: number;
}

export function readScaleLabel(code: string): ScaleLabel | undefined {
  const digits = code.replace(/\D/g, '');
  if (!/^2\d{12}$/.test(digits)) return undefined;
  return { codigo_barras: digits.slice(0, 7), centavos: Number(digits.slice(7, 12)) };
}

/** The product with the weight, or the number of pieces, that the label's price buys. */
export function withLabel(produto: ProdutoLido, { centavos }: ScaleLabel) {
  const unitCentavos = toCentavos(produto.preco_final);
  const isWeighed = isWeighedProduct(produto);
  const weight = isWeighed && unitCentavos > 0 ? centavos / unitCentavos : 0;
  // A bag may have been labelled before the promotion began.
  const counts = isWeighed ? [] : [unitCentavos, toCentavos(produto.preco)].map((price) => centavos / price);
  const count = counts.find((pieces) => Number.isInteger(pieces) && pieces > 0);
  if (!isWeighed && !count) return produto;
  return {
    ...produto,
    preco_unitario: produto.preco,
    preco_unitario_final: produto.preco_final,
    preco_final: (count ? count * unitCentavos : centavos) / 100,
    peso_kg_final: isWeighed ? roundCentavos(weight * 1000) / 1000 : null,
    quantidade_final: count ?? null,
  };
}
