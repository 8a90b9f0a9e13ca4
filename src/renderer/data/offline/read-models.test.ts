/*
 * Checks that changes to stored answers are kept in order, reach the store and are dropped when a
 * newer list arrives. Several changes are started without waiting, because the module has to line
 * them up itself.
 */
import { expect } from 'vitest';
import { test } from '../../../../testing/offline-station.ts';
import { saveReadModels } from '../../../../testing/read-models.ts';
import { listProduct, lowerListedStock, unlistProduct } from './produtos/products-list.ts';
import { changeReadModel, productList, readReadModel } from './read-models.ts';

test('changed products outlast a restart, and give way to a newer list', async ({ station: { bridge, companyId } }) => {
  // Answers are remembered per bridge object, so a copy of the bridge knows none and has to read
  // the store.
  const afterRestart = () => readReadModel({ ...bridge }, companyId, productList);
  const sellCoffee = () => lowerListedStock(bridge, companyId, [{ produto_id: 'cafe', quantidade: 2 }]);
  const fromServer = { data: [{ id: 'cafe', nome: 'Café', estoque: 10 }, { id: 'pao' }], total: 2 };
  await saveReadModels(bridge, companyId, { [productList]: fromServer });

  await listProduct(bridge, companyId, { id: 'cafe', nome: 'Café coado' });
  sellCoffee();
  sellCoffee();
  for (const id of ['bolo', 'suco', 'bala']) await listProduct(bridge, companyId, { id });
  for (const id of ['pao', 'suco']) await unlistProduct(bridge, companyId, id);
  const shown = await readReadModel(bridge, companyId, productList);
  const coffee = { id: 'cafe', nome: 'Café coado', estoque: 6 };
  // Two sales of 2 take the stock from 10 to 6. Two products plus three new ones, less two
  // removed, leave 3, with the newest in front.
  expect(shown).toMatchObject({ data: [{ id: 'bala' }, { id: 'bolo' }, coffee], total: 3 });
  expect(await afterRestart()).toEqual(shown);

  sellCoffee();
  const saved = saveReadModels(bridge, companyId, { [productList]: fromServer });
  sellCoffee();
  // The read settles only after the last sale is stored, so the restart below can't come too
  // early.
  await Promise.all([saved, readReadModel(bridge, companyId, productList)]);
  // The sale made before the new list is gone with the old one; the sale after it takes 10 to 8.
  expect(await afterRestart()).toMatchObject({ data: [{ nome: 'Café', estoque: 8 }, { id: 'pao' }], total: 2 });
});

test('changes of a stored answer that overlap are all kept', async ({ station: { bridge, companyId } }) => {
  const add = (product: string) =>
    changeReadModel(bridge, companyId, 'lista', (list) => [...((list as string[] | null) ?? []), product]);
  // A change that throws must reject for its caller, yet leave readers with what is stored, here
  // null.
  const refused = changeReadModel(bridge, companyId, 'outra', () => {
    throw new Error('lista estragada');
  });
  await Promise.all([add('café'), add('pão'), expect(refused).rejects.toThrow('lista estragada')]);

  expect(await readReadModel(bridge, companyId, 'lista')).toEqual(['café', 'pão']);
  expect(await bridge.readOfflineReadModel({ key: 'lista', companyId })).toEqual(['café', 'pão']);
  expect(await readReadModel(bridge, companyId, 'outra')).toBeNull();

  await saveReadModels(bridge, companyId, { lista: [] });
  expect(await readReadModel(bridge, companyId, 'lista')).toEqual([]);
  // Another company has answers of its own under the same key.
  expect(await readReadModel(bridge, 'filial', 'lista')).toBeNull();
});
