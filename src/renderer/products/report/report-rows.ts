import { productStockStatus } from '../product-status-rules.ts';
import type { Produto } from '../produto-record.ts';

/** A product as the stock report and its spreadsheet list it. Amounts are in reais. */
export interface ProductReportRow {
  id: string;
  nome: string;
  codigo_barras: string | null;
  /** Null where the user may not see it. */
  custo: number | null;
  preco: number;
  estoque: number;
  estoque_reservado: number;
  unidade: string;
  status: string;
  tamanho: string | null;
}

/** In the order of their names. */
export function toProductReportRows(products: readonly Produto[]): ProductReportRow[] {
  const { compare } = new Intl.Collator('pt-BR');
  return products.map(toRow).sort((one, other) => compare(one.nome, other.nome));
}

function toRow(product: Produto): ProductReportRow {
  return {
    id: product.id,
    nome: product.nome || 'Produto sem nome',
    codigo_barras: product.codigo_barras || null,
    custo: product.custo_oculto ? null : product.custo,
    preco: product.preco_final || product.preco,
    estoque: product.estoque,
    estoque_reservado: product.estoque_reservado,
    unidade: product.unidade_medida_codigo,
    status: productStockStatus(product),
    tamanho: product.tamanho || null,
  };
}
