import type { TolvarinBridge } from '../../../../ipc/bridge.ts';
import { respelledBarcode } from '../../../products/barcode-rules.ts';
import { roundCentavos, toCentavos } from '../../money.ts';
import { leadingNumber } from '../../numbers.ts';
import { searchKey } from '../../search-text.ts';
import { listOf } from '../read-model-paging.ts';
import { productList, readReadModel } from '../read-models.ts';

type Product = Readonly<Record<string, unknown>>;

export type ScannedProduct = Product & {
  /** What this scan costs, in reais. */
  preco_final: number | null;
  preco_unitario: number | null;
  preco_unitario_final: number | null;
  /** From the label of a scale. */
  peso_kg_final: number | null;
  quantidade_final: number | null;
};

/** Among the products that the station has stored. */
export async function lookUpStoredBarcode(bridge: TolvarinBridge, companyId: string, code: string) {
  const products = listOf(await readReadModel(bridge, companyId, productList));
  return lookupBarcodeOffline(products, code) ?? lookupBarcodeOffline(products, respelledBarcode(code) ?? '');
}

/** The product that a code names: its barcode, the shop's own code, or the label of a weighed amount. */
export function lookupBarcodeOffline(products: readonly Product[], code: string): ScannedProduct | null {
  const key = searchKey(code);
  if (!key) return null;
  const label = readScaleLabel(code);
  const withBarcode = (barcode: string) => products.find(({ codigo_barras }) => searchKey(codigo_barras) === barcode);
  const named = withBarcode(key) ?? withOwnCode(products, key);
  const product = named ?? (label && withBarcode(label.productCode));
  if (!product) return null;

  const unitPrice = numberOf(product.preco);
  const finalPrice = numberOf(product.preco_final);
  const chargedPrice = finalPrice !== null && finalPrice > 0 ? finalPrice : unitPrice;
  const weighed = label && isSoldByWeight(product) ? label : null;
  // A shop's own barcodes begin with 2 as well, and their digits are no price.
  const count = label && !weighed && !named ? piecesFor(label.price, [chargedPrice, unitPrice]) : null;
  return {
    ...product,
    quantidade_final: count,
    preco_final: weighed ? weighed.price : round(chargedPrice && chargedPrice * (count ?? 1), 2),
    preco_unitario: round(unitPrice, 2),
    preco_unitario_final: round(finalPrice, 2),
    peso_kg_final: weighed && chargedPrice && chargedPrice > 0 ? round(weighed.price / chargedPrice, 3) || null : null,
  };
}

/** A code that stands on several products, as on all sizes of a shoe, names none of them. */
function withOwnCode(products: readonly Product[], key: string): Product | undefined {
  const [named, ...others] = products.filter(({ codigo }) => searchKey(codigo) === key);
  return others.length === 0 ? named : undefined;
}

/** An in-store EAN-13: product code with its leading 2, price in centavos, check digit. */
function readScaleLabel(code: string): { productCode: string; price: number } | null {
  const digits = code.replace(/\D/g, '');
  if (!/^2\d{12}$/.test(digits)) return null;
  return { productCode: digits.slice(0, 7), price: Number(digits.slice(7, 12)) / 100 };
}

/** A label on goods sold by the piece carries the price of a whole number of them, perhaps that from before a promotion. */
function piecesFor(amount: number, unitPrices: readonly (number | null)[]): number | null {
  const counts = unitPrices.map((price) => toCentavos(amount) / toCentavos(price));
  return counts.find((pieces) => Number.isInteger(pieces) && pieces > 0) ?? null;
}

function isSoldByWeight({ unidade_medida_codigo, tipo_venda }: Product): boolean {
  return unidade_medida_codigo === 'kg' || unidade_medida_codigo === 'g' || tipo_venda === 'peso';
}

function numberOf(value: unknown): number | null {
  return leadingNumber(value as string | number | null) ?? null;
}

function round(value: number | null, decimals: number): number | null {
  return value === null ? null : roundCentavos(value * 10 ** decimals) / 10 ** decimals;
}
