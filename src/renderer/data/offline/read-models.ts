import type { TolvarinBridge } from '../../../ipc/bridge.ts';
import {
  isProductList,
  joinChanges,
  type ProductChange,
  type ProductList,
  withChanges,
} from './produtos/product-changes.ts';
import { listOf } from './read-model-paging.ts';

/** The product list that the search, the barcode reader and the list screens read. Products with all their fields stand under `data`. */
export const productList = 'GET /produtos';
export const comboList = 'GET /produtos/combos';

/** Storing thousands of products stops page and host for a second. So what changes is stored beside them, until the next whole list. */
const productChanges = 'GET /produtos (alterações)';

type StoredAnswers = Map<string, Promise<unknown>>;

/** Thousands of products take the bridge long enough to be felt at every scan, so an answer crosses it once. */
const known = new WeakMap<TolvarinBridge, StoredAnswers>();

/** A stored answer, or null. It belongs to all readers: make a new one instead of changing it. */
export function readReadModel(bridge: TolvarinBridge, companyId: string, key: string): Promise<unknown> {
  const answer = answersOf(bridge).get(placeOf(companyId, key));
  return answer ?? remember(bridge, companyId, key, load(bridge, companyId, key));
}

/** Changes that overlap build on one another, and readers wait for them. Without a list nothing happens. */
export async function changeListedProducts(
  bridge: TolvarinBridge,
  companyId: string,
  changesOf: (list: ProductList) => readonly ProductChange[],
): Promise<void> {
  await changeInTurn(bridge, companyId, productList, async (list) => {
    if (!isProductList(list)) return list;
    const changes = changesOf(list);
    if (changes.length === 0) return list;
    const joined = joinChanges(listOf(await readReadModel(bridge, companyId, productChanges)), changes);
    await store(bridge, companyId, { [productChanges]: joined });
    return withChanges(list, changes);
  });
}

/** Makes a whole new answer from the stored one, or from null. Answering the same object leaves it as it is. */
export async function changeReadModel(
  bridge: TolvarinBridge,
  companyId: string,
  key: string,
  change: (model: unknown) => unknown,
): Promise<void> {
  await changeInTurn(bridge, companyId, key, async (before) => {
    const model = change(before);
    if (model !== before) await store(bridge, companyId, { [key]: model });
    return model;
  });
}

/**
 * Puts new answers in the place of the stored ones. The caller stores them, `inStoredForm`, and always through this module:
 * else readers keep seeing the old ones.
 */
export function replaceReadModels<Answer>(
  bridge: TolvarinBridge,
  companyId: string,
  readModels: Record<string, unknown>,
  save: () => Promise<Answer>,
): Promise<Answer> {
  const keys = Object.keys(readModels);
  const underWay = keys.map((key) => answersOf(bridge).get(placeOf(companyId, key)));
  const saved = Promise.allSettled(underWay).then(async () => {
    const answer = await save();
    rememberChanges(bridge, companyId, readModels);
    return answer;
  });
  for (const key of keys) {
    const model = saved.then(() => readModels[key] ?? null);
    replaceKnown(bridge, companyId, key, model);
  }
  return saved;
}

/** A long product list is stored in parts, each of which crosses the bridge without being felt. A new list has no changes yet. */
export function inStoredForm(models: Record<string, unknown>): Record<string, unknown> {
  if (!(productList in models)) return models;
  const list = models[productList];
  const stored: Record<string, unknown> = { ...models, [productChanges]: [] };
  if (!isProductList(list) || list.data.length <= PRODUCTS_PER_PART) return stored;

  const parts = Math.ceil(list.data.length / PRODUCTS_PER_PART);
  for (let part = 0; part < parts; part++) {
    stored[partKey(part)] = list.data.slice(part * PRODUCTS_PER_PART, (part + 1) * PRODUCTS_PER_PART);
  }
  return { ...stored, [productList]: { ...list, data: [], parts } };
}

const PRODUCTS_PER_PART = 100;

function partKey(part: number): string {
  return `${productList} (parte ${part + 1})`;
}

async function load(bridge: TolvarinBridge, companyId: string, key: string): Promise<unknown> {
  const model = await bridge.readOfflineReadModel({ key, companyId });
  if (key !== productList || !isProductList(model)) return model;

  const { parts = 0, ...list } = model as ProductList & { parts?: number };
  for (let part = 0; part < parts; part++) {
    list.data = list.data.concat(listOf(await bridge.readOfflineReadModel({ key: partKey(part), companyId })));
  }
  const changes = listOf(await readReadModel(bridge, companyId, productChanges));
  return changes.length > 0 ? withChanges(list, changes) : list;
}

async function store(bridge: TolvarinBridge, companyId: string, models: Record<string, unknown>): Promise<void> {
  await write(bridge, companyId, models);
  rememberChanges(bridge, companyId, models);
}

function write(bridge: TolvarinBridge, companyId: string, models: Record<string, unknown>) {
  return bridge.saveOfflineReadModels({ companyId, readModels: inStoredForm(models) });
}

function rememberChanges(bridge: TolvarinBridge, companyId: string, stored: Record<string, unknown>): void {
  const changes = productList in stored ? [] : stored[productChanges];
  if (changes) void remember(bridge, companyId, productChanges, Promise.resolve(changes));
}

function changeInTurn(
  bridge: TolvarinBridge,
  companyId: string,
  key: string,
  change: (model: unknown) => Promise<unknown>,
): Promise<unknown> {
  const changed = readReadModel(bridge, companyId, key).then(change);
  replaceKnown(bridge, companyId, key, changed);
  return changed;
}

/** When the new answer fails, readers get the stored one. */
function replaceKnown(bridge: TolvarinBridge, companyId: string, key: string, answer: Promise<unknown>): void {
  const orStored = answer.catch(() => load(bridge, companyId, key));
  void remember(bridge, companyId, key, orStored);
}

function remember(bridge: TolvarinBridge, companyId: string, key: string, answer: Promise<unknown>): Promise<unknown> {
  const answers = answersOf(bridge);
  const place = placeOf(companyId, key);
  answers.set(place, answer);
  answer.catch(() => answers.get(place) === answer && answers.delete(place));
  return answer;
}

function answersOf(bridge: TolvarinBridge): StoredAnswers {
  const answers: StoredAnswers = known.get(bridge) ?? new Map();
  known.set(bridge, answers);
  return answers;
}

function placeOf(companyId: string, key: string): string {
  return `${companyId} ${key}`;
}
