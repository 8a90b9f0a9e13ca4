/*
 * Answers requests about products from what the station has stored. The handlers for low stock,
 * expiry, brands and sizes pass a test to `listProducts`, which keeps the rows of the stored
 * product list that meet it; brands and sizes are then derived from those rows. Stock movements
 * come from a local table instead.
 */
import type { TolvarinBridge } from '../../../../ipc/bridge.ts';
import { todaySaoPaulo } from '../../days.ts';
import { finiteNumber } from '../../numbers.ts';
import { getSessionIdentity } from '../../session/session.ts';
import { oldestFirst } from '../../time-order.ts';
import { idText } from '../local-rows.ts';
import type { OfflineHandler } from '../offline-handler.ts';
import { pathId } from '../path-id.ts';
import { listOf } from '../read-model-paging.ts';
import { productList, readReadModel } from '../read-models.ts';
import { findListedProduct } from './products-list.ts';

type Product = Readonly<Record<string, unknown>>;

/** Null for a product that this station doesn't know. */
export const detalharProdutoOffline: OfflineHandler = async (bridge, companyId, _params, path) =>
  (await findListedProduct(bridge, companyId, pathId(path))) ?? null;

/**
 * A product whose stock equals its minimum counts as low too.
 */
export const listarProdutosEstoqueBaixoOffline: OfflineHandler = (bridge, companyId) =>
  listProducts(
    bridge,
    companyId,
    ({ estoque, estoque_minimo }) => finiteNumber(estoque) <= finiteNumber(estoque_minimo),
  );

/** Those that expire within thirty days. */
export const listarProdutosProximosVencerOffline: OfflineHandler = (bridge, companyId) => {
  const today = todaySaoPaulo();
  const lastDay = todaySaoPaulo(new Date(Date.now() + THIRTY_DAYS));
  return listProducts(bridge, companyId, ({ data_validade }) => {
    // Ten characters leave the day of a longer time: 2025-03-09T12:00 gives 2025-03-09. Text
    // compares in calendar order only while both sides are written year first. Both ends count,
    // and what expired before today is left out.
    const day = idText(data_validade).slice(0, 10);
    return day >= today && day <= lastDay;
  });
};

/** The station keeps no list of brands: it offers those that its products carry. */
export const listarMarcasOffline: OfflineHandler = async (bridge, companyId) => {
  const { data } = await listProducts(bridge, companyId, ({ marca_id, marca }) => Boolean(marca_id && marca));
  // One entry per `marca_id`: when products spell the name differently, the last one read wins.
  const names = new Map(data.map(({ marca_id, marca }) => [marca_id, idText(marca)]));
  return [...names]
    .map(([id, descricao]) => ({ id, descricao }))
    .sort((one, other) => byName(one.descricao, other.descricao));
};

export const listarTamanhosOffline: OfflineHandler = async (bridge, companyId) => {
  const { data } = await listProducts(bridge, companyId, ({ tamanho }) => Boolean(tamanho));
  return { data: [...new Set(data.map(({ tamanho }) => idText(tamanho)))].sort(byName) };
};

/** Newest first. */
export const listarMovimentosEstoqueOffline: OfflineHandler = async (bridge, companyId, _params, path) => {
  const { usuarioId } = getSessionIdentity();
  // The user condition is added only when the session names a user.
  const where = { produto_id: [pathId(path, 2)], ...(usuarioId && { usuario_id: [usuarioId] }) };
  const movimentos = await bridge.readOfflineTables({ table: 'movimentos_estoque', companyId, where });
  return oldestFirst(movimentos, ({ criado_em }) => criado_em).reverse();
};

async function listProducts(
  bridge: TolvarinBridge,
  companyId: string,
  isWanted: (product: Product) => boolean,
): Promise<{ data: Product[] }> {
  // The stored answer is shared with other readers, so `filter` must make a new array here.
  // Without a stored list, `data` is empty.
  return { data: listOf(await readReadModel(bridge, companyId, productList)).filter(isWanted) };
}

/**
 * Numbers inside a name sort by value, so size 2 comes before size 10.
 */
const byName = new Intl.Collator('pt-BR', { numeric: true }).compare;

const THIRTY_DAYS = 30 * 24 * 60 * 60 * 1000;
