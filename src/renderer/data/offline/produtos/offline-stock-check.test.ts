/*
 * Runs the stock check against an offline station, asking for the same products while the
 * company's setting changes between the calls.
 */
import { expect } from 'vitest';
import { test } from '../../../../../testing/offline-station.ts';
import { checkOfflineStock } from './offline-stock-check.ts';

/**
 * The two lines for cafe add up to 5, above the free 6 - 2 = 4, though each alone would fit. The
 * test stores no product sumiu, so that line is passed over.
 */
const wanted = [
  { produto_id: 'sumiu', quantidade: 9 },
  { produto_id: 'cafe', quantidade: 2 },
  { produto_id: 'cafe', quantidade: '3' },
];

test('more than is free gets refused only where the company forbids it', async ({ station }) => {
  const check = () => checkOfflineStock(station.bridge, station.companyId, wanted);
  await station.save({
    produtos: [{ id: 'cafe', empresa_id: 'loja', nome: 'Café', estoque: 6, estoque_reservado: 2 }],
  });
  await check();

  await station.save({ empresa: [{ id: 'loja', permitir_venda_estoque_zerado: true }] });
  await check();
  await station.save({ empresa: [{ id: 'loja', permitir_venda_estoque_zerado: false }] });
  await expect(check()).rejects.toThrow('Produto "Café" está sem estoque suficiente (disponível: 4).');
});
