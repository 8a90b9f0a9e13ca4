import { expect } from 'vitest';
import { test } from '../../../../testing/offline-station.ts';
import { type OfflineChange, saveOfflineChange } from '../offline/save-offline-change.ts';
import { listRefusedChanges } from './refused-list.ts';

const ofDish = (
  tipo: OfflineChange['tipo'],
  referenciaId: string,
  payload: OfflineChange['payload'],
): OfflineChange => ({ tipo, referenciaTabela: 'itens_comanda', referenciaId, payload });

test('a refused dish names its comanda and how many, as far as the station still knows them', async ({ station }) => {
  await station.save({
    comandas: [{ id: 'lia', numero: '0029', status: 'fechada' }],
    itens_comanda: [{ id: 'espeto', comanda_id: 'lia', descricao: 'Espeto', quantidade: 1 }],
  });
  const changes: [string, OfflineChange][] = [
    ['Comanda 0029 (3 Espeto): edição', ofDish('comanda_item_editar', 'espeto', { comandaId: 'lia', quantidade: 3 })],
    ['Comanda 0029 (Espeto): retirada de item', ofDish('comanda_item_remover', 'espeto', { comandaId: 'lia' })],
    ['Comanda 0029: retirada de item', ofDish('comanda_item_remover', 'apagado', { comandaId: 'lia' })],
    ['Comanda (3 Espeto): edição', ofDish('comanda_item_editar', 'espeto', { comandaId: 'apagada', quantidade: 3 })],
  ];
  await saveOfflineChange(station.bridge, station.companyId, {}, ...changes.map(([, change]) => change));
  for (const { id } of await station.rows('sincronizador_dados_offline')) {
    await station.bridge.markOfflineSyncError({ queueId: String(id), errorMessage: 'Não deu', isSetAside: true });
  }
  const titles = (await listRefusedChanges()).map(({ title }) => title);
  expect(titles.toSorted()).toEqual(changes.map(([title]) => title).toSorted());
});
