import { toCentavos } from '../../data/money.ts';
import type { MovimentoEstoqueCompra, Produto, ProdutoPayload } from '../../products/produto-record.ts';
import type { Figures } from './line-outcome.ts';
import { arrivalOf } from './line-units.ts';
import { type ItemNotaEntrada, isSameText, type NotaEntradaXml, purchaseReason } from './nota-entrada-record.ts';

/** Under the line's id the server knows a creation that comes again after a lost answer. */
export function newProductBody(
  line: ItemNotaEntrada,
  { custo, preco, margem, estoque }: Figures,
): Partial<ProdutoPayload> & { offline_id: string } {
  return {
    offline_id: line.id,
    nome: line.descricao,
    codigo: line.codigo || undefined,
    codigo_barras: line.ean,
    custo: custo ?? 0,
    preco,
    margem: margem ?? 0,
    estoque,
    estoque_minimo: 0,
    categoria_id: line.categoria_id,
    fornecedor_id: line.fornecedor_id || null,
    tipo_venda: 'unitario',
    descricao: line.ncm ? `NCM: ${line.ncm}` : null,
    ncm: line.ncm || null,
  };
}

/** Only what the line changes in the product as it is now; what others changed since the review began stays. */
export function productChanges(line: ItemNotaEntrada, figures: Figures, product: Produto): Partial<ProdutoPayload> {
  const reviewed = line.produtoExistente ?? product;
  const custo = unlessSame(figures.custo, product.custo_oculto ? null : product.custo);
  const preco = unlessSame(figures.preco, product.preco);
  const isRepriced = custo !== undefined || preco !== undefined;
  return {
    custo,
    preco,
    // Without a margin beside a new cost or price, the server works out one of its own.
    margem: unlessSame(figures.margem, isRepriced ? null : product.margem),
    estoque: figures.estoque,
    codigo: (!product.codigo && line.codigo) || undefined,
    // The barcode of goods that came without one may stand on all of their sizes.
    codigo_barras: (!product.codigo_barras && !isSameText(product.codigo, line.codigo) && line.ean) || undefined,
    categoria_id: unlessSame(line.categoria_id || null, reviewed.categoria_id),
    fornecedor_id: unlessSame(line.fornecedor_id || null, reviewed.fornecedor_id),
    ncm: unlessSame(line.ncm || null, product.ncm),
  };
}

export function purchaseOf(line: ItemNotaEntrada, nota: NotaEntradaXml | null): MovimentoEstoqueCompra {
  return {
    motivo: purchaseReason(nota),
    custo_unitario_centavos: toCentavos(arrivalOf(line).custo),
    data_compra: nota?.dataEmissao || null,
  };
}

function unlessSame<Value>(wanted: Value | null, stored: Value | null): Value | undefined {
  return wanted === null || wanted === stored ? undefined : wanted;
}
