import { expect } from 'vitest';
import { test } from '../../../../e2e/support/offline-station.ts';
import { changeReadModel, readReadModel, saveReadModels } from './read-models.ts';

test('a change that is stored later shows at once, and never overwrites a newer answer', async ({
  station: { bridge, companyId },
}) => {
  const later = changeReadModel(bridge, companyId, 'lista', () => ['vendido'], 20);
  expect(await readReadModel(bridge, companyId, 'lista')).toEqual(['vendido']);
  await saveReadModels(bridge, companyId, { lista: ['do servidor'] });
  await later;
  expect(await bridge.readOfflineReadModel({ key: 'lista', companyId })).toEqual(['do servidor']);
});

test('changes of a stored answer that overlap are all kept', async ({ station: { bridge, companyId } }) => {
  const add = (product: string) =>
    changeReadModel(bridge, companyId, 'lista', (list) => [...((list as string[] | null) ?? []), product]);
  const refused = changeReadModel(bridge, companyId, 'outra', () => {
    throw new Error('lista estragada');
  });
  await Promise.all([add('café'), add('pão'), expect(refused).rejects.toThrow('lista estragada')]);

  expect(await readReadModel(bridge, companyId, 'lista')).toEqual(['café', 'pão']);
  expect(await bridge.readOfflineReadModel({ key: 'lista', companyId })).toEqual(['café', 'pão']);
  expect(await readReadModel(bridge, companyId, 'outra')).toBeNull();

  await saveReadModels(bridge, companyId, { lista: [] });
  expect(await readReadModel(bridge, companyId, 'lista')).toEqual([]);
  expect(await readReadModel(bridge, 'filial', 'lista')).toBeNull();
});
