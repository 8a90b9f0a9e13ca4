import { isBarcode, writtenBarcode } from '../../products/barcode-rules.ts';
import type { Produto } from '../../products/produto-record.ts';

/** The header of a supplier's invoice. What it lacks is empty. */
export interface NotaEntradaXml {
  numero: string;
  /** yyyy-mm-dd. */
  dataEmissao: string;
  fornecedor: string;
}

/** A line as the supplier wrote it. */
export interface ItemNotaLido {
  /** The supplier's code, which may mean another product in this shop. */
  codigo: string;
  descricao: string;
  quantidade: number;
  unidade: string;
  /** Reais, with up to ten decimals. */
  valorUnitario: number;
  /** The same goods in the unit by which they are taxed, often the piece. */
  tributavel?: MedidaTributavel;
  /** Typed: how many of the product's units are in one of the note's. */
  porEmbalagem?: number;
  ncm: string;
  ean: string;
  /** Another line had the same barcode under another name, so `ean` is empty. */
  eanRepetido?: boolean;
  selecionado: boolean;
  /** Products that were found for the line, and that the user unlinked from it. */
  recusados?: readonly Produto[];
}

export interface MedidaTributavel {
  unidade: string;
  quantidade: number;
  ean: string;
}

/** A line under review. Prices are in reais, margins in percent; of a typed price and margin only the later one stays. */
export interface ItemNotaEntrada extends ItemNotaLido {
  id: string;
  /** Null: the line creates a product. */
  produtoExistente: Produto | null;
  /** All that tells that the product is the line's, so it may be another one. */
  soCoincide?: 'nome' | 'codigo';
  /** The stock has it from an earlier import. */
  jaImportado?: boolean;
  categoria_id: string;
  fornecedor_id: string;
  margemPersonalizada?: number;
  precoPersonalizado?: number;
  margemPersonalizadaExistente?: number;
  precoPersonalizadoExistente?: number;
}

export interface OpcoesImportacaoXml {
  atualizarCusto: boolean;
  /** Adds to the stock instead of replacing it. */
  ajustarEstoque: boolean;
  atualizarPreco: boolean;
}

export const DEFAULT_IMPORT_OPTIONS: OpcoesImportacaoXml = {
  atualizarCusto: true,
  ajustarEstoque: true,
  atualizarPreco: false,
};

export interface StatusNfeEntrada {
  disponivel: boolean;
  motivo: string;
}

export interface NfeEntradaConsulta {
  chave: string;
  xml: string;
}

export const ACCESS_KEY_LENGTH = 44;

/** Such a line stays out, unless the user takes it in again. */
export const importedBefore = { jaImportado: true, selecionado: false };

export function linkTo(product: Produto | null, soCoincide?: ItemNotaEntrada['soCoincide']) {
  return {
    produtoExistente: product,
    soCoincide: product ? soCoincide : undefined,
    categoria_id: product?.categoria_id || '',
    fornecedor_id: product?.fornecedor_id || '',
  };
}

/**
 * The stock history knows a purchase by the opening words of its reason, and a note that was imported before by this whole text:
 * with other words, its goods would come in twice.
 */
export function purchaseReason(nota: NotaEntradaXml | null): string {
  const purchase = nota?.numero ? `Compra NF ${nota.numero}` : 'Compra via XML';
  return nota?.fornecedor ? `${purchase} · ${nota.fornecedor}` : purchase;
}

/** Codes and names as they are compared. Accents count. */
export function normalizeMatchText(text: string | null | undefined): string {
  return (text ?? '').toLowerCase().replace(/\s+/g, ' ').trim();
}

/** An empty one is like no other. */
export function isSameText(one: string | null | undefined, other: string | null | undefined): boolean {
  const text = normalizeMatchText(one);
  return text !== '' && text === normalizeMatchText(other);
}

/** Two barcodes are two products, whatever else they share. */
export function barcodesConflict({ ean }: Pick<ItemNotaLido, 'ean'>, product: Pick<Produto, 'codigo_barras'>): boolean {
  return Boolean(ean && writtenBarcode(product.codigo_barras)) && !isBarcode(ean, product.codigo_barras);
}

export function roundQuantity(quantity: number): number {
  return Math.round(quantity * 1000) / 1000;
}
