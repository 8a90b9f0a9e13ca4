import { groupById } from '../../data/group-by-id.ts';
import { barcodeSpellings, writtenBarcode } from '../../products/barcode-rules.ts';
import type { Produto } from '../../products/produto-record.ts';
import { barcodesConflict, normalizeMatchText } from '../nfe-import/nota-entrada-record.ts';
import type { LinhaImportacaoPlanilha } from './sheet-rows.ts';

type KnownProduct = Pick<Produto, 'nome' | 'codigo_barras'>;

/** Finds the rows whose products are there already, from an import that was interrupted or from any other. */
export function markKnownRows(
  rows: readonly LinhaImportacaoPlanilha[],
  products: readonly KnownProduct[],
): LinhaImportacaoPlanilha[] {
  const barcodes = new Set(products.map(({ codigo_barras }) => writtenBarcode(codigo_barras)));
  const namesakes = groupById(products, ({ nome }) => normalizeMatchText(nome));
  // Two products of one name stand for two rows.
  const claimed = new Set<KnownProduct>();

  function knownBy({ nome, codigoBarras }: LinhaImportacaoPlanilha): LinhaImportacaoPlanilha['jaImportado'] {
    if (codigoBarras && barcodeSpellings(codigoBarras).some((spelling) => barcodes.has(spelling))) return 'codigo';
    const product = namesakes
      .get(normalizeMatchText(nome))
      ?.find((namesake) => !claimed.has(namesake) && !barcodesConflict({ ean: codigoBarras }, namesake));
    if (!product) return null;
    claimed.add(product);
    return 'nome';
  }

  return rows.map((row) => (row.erro ? row : { ...row, jaImportado: knownBy(row) }));
}
