/*
 * Creates, edits and deletes products on the station itself. Each handler builds the full row or a
 * deletion mark, saves it through saveOfflineChange along with a change meant for the server, and
 * only then updates the stored product list. Create and edit check the barcode before that, so a
 * refusal leaves nothing behind. The row holds derived fields such as names, statuses and the
 * charged price, while the payload carries what the caller sent.
 */
import type { TolvarinBridge } from '../../../../ipc/bridge.ts';
import type { OfflineRow } from '../../../../ipc/sync-bridge.ts';
import { barcodeSpellings } from '../../../products/barcode-rules.ts';
import { changedStock, expiryStatus, stockStatus } from '../../../products/product-status-rules.ts';
import type { AjusteEstoque } from '../../../products/produto-record.ts';
import { toCentavos } from '../../money.ts';
import { finiteNumber } from '../../numbers.ts';
import type { ChangeKind } from '../../sync/sync-replay-table.ts';
import { isDeleted, isSet, sameId } from '../local-rows.ts';
import { newRecord } from '../new-record.ts';
import type { OfflineBody, OfflineHandler } from '../offline-handler.ts';
import { pathId } from '../path-id.ts';
import { type OfflineChange, saveOfflineChange } from '../save-offline-change.ts';
import { findListedProduct, listProduct, unlistProduct } from './products-list.ts';
import { hasOtherReferences, referenceNames } from './products-references.ts';

type ProductFields = Readonly<Record<string, unknown>>;

export const criarProdutoOffline: OfflineHandler<ProductFields & OfflineBody, ProductFields> = async (
  bridge,
  companyId,
  body,
) => {
  // The id is made first, because the barcode check, the row and the payload all need it.
  const record = newRecord(companyId, body);
  await demandFreeBarcode(bridge, companyId, body.codigo_barras, record.id);
  const names = await referenceNames(bridge, companyId, body);
  // Looked-up names replace any that the body brought, and the record's fields come last so that
  // nothing before them overrides the id.
  const product = { ...newProduct(body), ...names, ...record };
  await saveProduct(
    bridge,
    companyId,
    product,
    productChange('produto_criar', { ...body, id: record.id, offline_id: record.id }),
  );
  return product;
};

export const editarProdutoOffline: OfflineHandler<
  ProductFields & { ajuste_estoque?: AjusteEstoque },
  ProductFields
> = async (bridge, companyId, { ajuste_estoque, ...body }, path) => {
  const id = productIdOf(path);
  const [row] = await bridge.readOfflineTables({ table: 'produtos', companyId, where: { id: [id] } });
  if (!row) throw new Error('Produto nao encontrado no cache local.');

  // A body without a barcode also gets in here, but demandFreeBarcode returns at once for an empty
  // code.
  if (body.codigo_barras !== row.codigo_barras) await demandFreeBarcode(bridge, companyId, body.codigo_barras, id);

  const stored = storedProduct(row, await findListedProduct(bridge, companyId, id));
  // With an adjustment, the difference between the stock read and the stock typed is applied to
  // what is stored now: read 10, typed 20 and stored 8 give 18.
  const estoque = ajuste_estoque
    ? changedStock(stored.estoque, ajuste_estoque.lido, finiteNumber(body.estoque))
    : (body.estoque ?? stored.estoque);
  const changed: ProductFields = { ...stored, ...body, estoque };
  // An edit that leaves the price out keeps the charged price, so a running promotion isn't
  // touched.
  const preco_final = body.preco == null ? stored.preco_final : priceCharged(stored, finiteNumber(body.preco));
  // Later entries win, so a preco_final in the body gives way to the computed one. A condition
  // that fails spreads nothing, which leaves the names and statuses from changed as they are.
  const product = {
    ...changed,
    ...(hasOtherReferences(stored, body) && (await referenceNames(bridge, companyId, changed))),
    preco_final,
    // The counter charges weighed goods by this one.
    ...(finiteNumber(stored.preco_kg) > 0 && preco_final !== stored.preco_final && { preco_kg: preco_final }),
    ...(('estoque' in body || 'estoque_minimo' in body) && {
      status_estoque: stockStatus(changed.estoque, changed.estoque_minimo),
    }),
    ...('data_validade' in body && { status_produto: expiryStatus(body.data_validade) }),
    atualizado_em: new Date().toISOString(),
  };
  // The id stands after the body, so the one from the path is what gets queued. An adjustment goes
  // out with the stock as typed, 20 in the example above, and not with the 18 computed for the
  // local row.
  await saveProduct(
    bridge,
    companyId,
    product,
    productChange('produto_editar', {
      ...(ajuste_estoque ? { ...body, ajuste_estoque } : withoutUnchangedStock(stored, body)),
      id,
    }),
  );
  return product;
};

/** The product need not be known here. */
export const excluirProdutoOffline: OfflineHandler<unknown> = async (bridge, companyId, _body, path) => {
  const id = productIdOf(path);
  const deleted = { id, excluido: 1, atualizado_em: new Date().toISOString() };
  await saveOfflineChange(bridge, companyId, { produtos: [deleted] }, productChange('produto_excluir', { id }));
  await unlistProduct(bridge, companyId, id);
  return { mensagem: 'Produto excluído com sucesso', offline: true };
};

/** The counter would sell one of the two as the other. */
async function demandFreeBarcode(bridge: TolvarinBridge, companyId: string, code: unknown, ownId: string) {
  if (!code) return;
  // Other spellings of a code count too: '07890' is refused when another product holds '7890'.
  const where = { codigo_barras: barcodeSpellings(String(code)) };
  const named = await bridge.readOfflineTables({ table: 'produtos', companyId, where });
  // A deleted product gives its barcode free, and a product doesn't stand in its own way.
  const holder = named.find((product) => !isDeleted(product) && !sameId(product.id, ownId));
  if (holder) throw new Error(`O produto "${holder.nome}" já tem este código de barras.`);
}

function productIdOf(path: string): string {
  const id = pathId(path);
  if (!id) throw new Error('ID do produto nao informado.');
  return id;
}

async function saveProduct(
  bridge: TolvarinBridge,
  companyId: string,
  product: ProductFields,
  change: OfflineChange,
): Promise<void> {
  // The list comes second: if this save rejects, the list stays as it was.
  await saveOfflineChange(bridge, companyId, { produtos: [product] }, change);
  await listProduct(bridge, companyId, product);
}

function productChange(tipo: ChangeKind, payload: ProductFields & { id: string }): OfflineChange {
  return { tipo, referenciaTabela: 'produtos', referenciaId: payload.id, payload };
}

/** The body's fields, with what it leaves out and what a new product can't have yet. */
function newProduct(body: ProductFields): ProductFields {
  // Null and undefined go, while '', 0 and false stay. A null tipo_venda thus becomes 'unitario',
  // but an empty codigo stays empty.
  const given = Object.fromEntries(Object.entries(body).filter(([, value]) => value != null));
  const { estoque, estoque_minimo, data_validade, preco_atacado, visivel_comanda_digital } = given;
  const preco = finiteNumber(body.preco);
  // The body comes first so that keys without a usual value, such as a null marca_id, still reach
  // the row. The fields of new products come last, so a body can't create a product that is
  // already deleted or on promotion.
  return {
    ...body,
    ...usualFields,
    ...given,
    delivery: Boolean(body.delivery),
    produto_destaque_delivery: Boolean(body.produto_destaque_delivery),
    gera_preparo: Boolean(body.gera_preparo),
    visivel_catalogo: Boolean(body.visivel_catalogo),
    visivel_comanda_digital: visivel_comanda_digital === undefined || Boolean(visivel_comanda_digital),
    preco,
    preco_final: preco,
    preco_atacado: preco_atacado === undefined || preco_atacado === '' ? null : finiteNumber(preco_atacado),
    custo: finiteNumber(body.custo),
    margem: finiteNumber(body.margem),
    destino_preparo: body.destino_preparo || 'cozinha',
    cfop: body.cfop || '5102',
    origem: body.origem || '0',
    csosn: body.csosn || '102',
    status_estoque: stockStatus(estoque, estoque_minimo),
    status_produto: expiryStatus(data_validade),
    ...fieldsOfNewProducts,
  };
}

/**
 * These stand in for what the body leaves out or sends as null; a given value replaces them.
 */
const usualFields = {
  nome: '',
  cor: '',
  tamanho: '',
  codigo: null,
  codigo_barras: null,
  categoria_id: null,
  unidade_medida_id: null,
  descricao: null,
  url_imagem: null,
  fornecedor_id: null,
  localizacao_id: null,
  data_validade: null,
  tempo_preparo_minutos: null,
  tipo_venda: 'unitario',
  tipo_produto: 'outro',
  estoque: 0,
  estoque_minimo: 0,
  ncm: null,
  icms_st_base_retida: null,
  icms_st_aliquota: null,
  icms_substituto: null,
  icms_st_retido: null,
};

const fieldsOfNewProducts = {
  estoque_alocado: 0,
  estoque_reservado: 0,
  promocao: false,
  preco_promocional: null,
  desconto_percentual: null,
  promocao_data_inicio: null,
  promocao_data_fim: null,
  promocao_descricao: null,
  tem_componentes: false,
  ativo: true,
  excluido: 0,
};

/** As the product list has it: with true and false, and with the lists, such as its options, that the table holds as text. */
function storedProduct(row: OfflineRow, listed: ProductFields = {}): ProductFields {
  // The last of three layers wins: the table row, then lists and objects from the product list,
  // then the flags as booleans. A flag that is null in the row is left alone.
  return {
    ...row,
    ...Object.fromEntries(Object.entries(listed).filter(([, value]) => value && typeof value === 'object')),
    ...Object.fromEntries(flags.filter((flag) => row[flag] != null).map((flag) => [flag, isSet(row[flag])])),
  };
}

const flags = [
  'ativo',
  'promocao',
  'delivery',
  'produto_destaque_delivery',
  'gera_preparo',
  'visivel_catalogo',
  'visivel_comanda_digital',
  'tem_componentes',
  'custo_oculto',
];

/** A promotion goes on when the price changes: with its discount, else at its own price. */
function priceCharged({ promocao, preco, preco_final, ...promotion }: ProductFields, newPrice: number): unknown {
  if (!promocao) return newPrice;
  // Compared in centavos, so that a stray fraction doesn't pass for a new price.
  if (toCentavos(finiteNumber(preco)) === toCentavos(newPrice)) return preco_final;
  const discount = finiteNumber(promotion.desconto_percentual);
  // With 30 percent off, a new price of 12.55 gives 8.785, which is charged as 8.79.
  if (discount > 0) return toCentavos(newPrice * (1 - discount / 100)) / 100;
  return finiteNumber(promotion.preco_promocional, newPrice);
}

/** An edit may carry the whole product with its stock, and the server may have sold some since. */
function withoutUnchangedStock(stored: ProductFields, { estoque, ...others }: ProductFields): ProductFields {
  // Compared as numbers: a stock of 8 sent back over a stored 8 is left out of the payload, so an
  // edit of the name alone doesn't set the server's stock.
  const isChanged = estoque !== undefined && finiteNumber(estoque) !== finiteNumber(stored.estoque);
  return isChanged ? { estoque, ...others } : others;
}
