import { groupById } from '../../data/group-by-id.ts';
import { barcodeSpellings, writtenBarcode } from '../../products/barcode-rules.ts';
import type { Produto } from '../../products/produto-record.ts';
import { barcodesConflict, normalizeMatchText } from '../nfe-import/nota-entrada-record.ts';
import type { LinhaImportacaoPlanilha } from './sheet-rows.ts';

type KnownProduct = Pick<Produto, 'nome' | 'codigo_barras'>;

/**
 * Finds the rows whose products are there already, from an import that was interrupted or from any other. A barcode that a product
 * has is the row's error: none takes it a second time.
 */
export function markKnownRows(
  rows: readonly LinhaImportacaoPlanilha[],
  products: readonly KnownProduct[],
): LinhaImportacaoPlanilha[] {
  const names = new Map(products.map(({ nome, codigo_barras }) => [writtenBarcode(codigo_barras), nome]));
  const namesakes = groupById(products, ({ nome }) => normalizeMatchText(nome));
  // Two products of one name stand for two rows.
  const claimed = new Set<KnownProduct>();

  return rows.map((row) => {
    const { erro, nome, codigoBarras } = row;
    if (erro) return row;
    const taken = codigoBarras && barcodeSpellings(codigoBarras).find((spelling) => names.has(spelling));
    if (taken) return { ...row, erro: `O produto "${names.get(taken)}" já tem este código de barras.` };
    const product = namesakes
      .get(normalizeMatchText(nome))
      ?.find((namesake) => !claimed.has(namesake) && !barcodesConflict({ ean: codigoBarras }, namesake));
    if (product) claimed.add(product);
    return { ...row, jaImportado: Boolean(product) };
  });
}
