import type { BridgeAnswer, TolvarinBridge } from '../../../ipc/bridge.ts';

/** The product list that the search, the barcode reader and the list screens read. Products with all their fields stand under `data`. */
export const productList = 'GET /produtos';
export const comboList = 'GET /produtos/combos';

type StoredAnswers = Map<string, Promise<unknown>>;

/** Thousands of products take the bridge long enough to be felt at every scan, so an answer crosses it once. */
const known = new WeakMap<TolvarinBridge, StoredAnswers>();

/** A stored answer, or null. It belongs to all readers: make a new one instead of changing it. */
export function readReadModel(bridge: TolvarinBridge, companyId: string, key: string): Promise<unknown> {
  const answers = answersOf(bridge);
  const place = placeOf(companyId, key);
  const answer = answers.get(place) ?? bridge.readOfflineReadModel({ key, companyId });
  answers.set(place, answer);
  answer.catch(() => answers.delete(place));
  return answer;
}

/**
 * Makes a new answer from the stored one, or from null. Changes that overlap build on one another. Answering the same object leaves
 * it as it is. Readers see the change at once, also when storing it, which stops page and host for a moment, is put off.
 */
export async function changeReadModel(
  bridge: TolvarinBridge,
  companyId: string,
  key: string,
  change: (model: unknown) => unknown,
  storeAfterMs = 0,
): Promise<void> {
  const before = readReadModel(bridge, companyId, key);
  const after = before.then(change);
  const answers = answersOf(bridge);
  const place = placeOf(companyId, key);
  answers.set(place, after);
  try {
    const model = await after;
    if (model === (await before)) return;
    if (storeAfterMs > 0) {
      await new Promise((resolve) => setTimeout(resolve, storeAfterMs));
      // What has taken its place since is stored by whoever made it.
      if ((await answers.get(place)) !== model) return;
    }
    await bridge.saveOfflineReadModels({ companyId, readModels: { [key]: model } });
  } catch (error) {
    answers.delete(place);
    throw error;
  }
}

/** Puts new answers in the place of the stored ones. Every change goes through this module, else readers keep seeing the old ones. */
export async function saveReadModels(
  bridge: TolvarinBridge,
  companyId: string,
  readModels: Record<string, unknown>,
): Promise<BridgeAnswer<'saveOfflineReadModels'>> {
  const answers = answersOf(bridge);
  try {
    return await bridge.saveOfflineReadModels({ companyId, readModels });
  } finally {
    for (const key of Object.keys(readModels)) answers.delete(placeOf(companyId, key));
  }
}

function answersOf(bridge: TolvarinBridge): StoredAnswers {
  const answers: StoredAnswers = known.get(bridge) ?? new Map();
  known.set(bridge, answers);
  return answers;
}

function placeOf(companyId: string, key: string): string {
  return `${companyId} ${key}`;
}
