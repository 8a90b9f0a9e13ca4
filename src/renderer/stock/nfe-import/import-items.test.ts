/*
 * Runs `importSelectedNotaItems` from end to end with a faked HTTP adapter in place of the server.
 * The first test loses each answer to a creation and looks at which lines were still sent. The
 * second keeps a small shop in memory, which the adapter reads and changes, and compares the codes
 * its products end up with.
 */
import { AxiosError, type AxiosResponse } from 'axios';
import { expect, test, vi } from 'vitest';
import { apiClient } from '../../data/api-client.ts';
import { importSelectedNotaItems } from './import-items.ts';
import { DEFAULT_IMPORT_OPTIONS, type ItemNotaEntrada } from './nota-entrada-record.ts';

const line = (id: string, codigo: string, fields?: object) =>
  ({
    id,
    codigo,
    ean: '',
    descricao: 'Meia',
    quantidade: 2,
    valorUnitario: 5,
    precoPersonalizado: 9,
    ...fields,
  }) as ItemNotaEntrada;

/**
 * Spreading this copies only the reference to `stockRead`, so the tests share one Map. The id of a
 * linked line shouldn't recur in another test, or the stock noted there would replace the one just
 * read.
 */
const importing = { nota: null, options: DEFAULT_IMPORT_OPTIONS, arrived: [], written: [], stockRead: new Map() };

test('a line waits for an earlier one of its new product, whose answer was lost', async () => {
  vi.stubGlobal('localStorage', { getItem: () => null, setItem: () => undefined });
  const sent: string[] = [];
  apiClient.defaults.adapter = async (config) => {
    // No product holds the code, so every line that gets this far keeps its own and goes on to be
    // created.
    if (config.method === 'get') return { data: { data: null }, status: 200, config } as AxiosResponse;
    sent.push(JSON.parse(config.data).offline_id);
    throw new AxiosError('', AxiosError.ERR_NETWORK, config);
  };
  const lines = [line('first', 'M1'), line('again', 'M1'), line('other', 'M2')];
  const { errors } = await importSelectedNotaItems(lines, importing, () => {});
  expect(sent).toEqual(['first', 'other']);
  // Two errors come from the network; the third is that of `again`, which was turned away before
  // any request.
  expect(errors).toHaveLength(3);
});

test("the supplier's code stays with other goods that have it here, and is shared by the sizes on one note", async () => {
  vi.stubGlobal('localStorage', { getItem: () => null, setItem: () => undefined });
  const beans = { id: 'beans', codigo: '1007' };
  const large = { id: 'large', codigo: 'T1' };
  const uncoded = { id: 'uncoded', codigo: null };
  const earlier = { id: 'earlier', codigo: 'T3' };
  const shop: { id: string; codigo?: string | null }[] = [beans, large, uncoded, earlier];
  apiClient.defaults.adapter = async (config) => {
    // Reversed, the path gives its last segment first: a product's id, or a code if the segment
    // before it is `barcode`.
    const [id, isCode] = (config.url ?? '').split('/').reverse();
    const { offline_id, codigo } = JSON.parse(config.data ?? '{}');
    if (config.method === 'post') shop.push({ id: offline_id, codigo });
    const stored = shop.find((product) => product.id === (offline_id ?? id));
    if (config.method === 'patch' && stored) stored.codigo ??= codigo;
    const coded = shop.filter((product) => product.codigo === id);
    // A code held by two products finds none, so a third size would count it as free.
    const data = isCode === 'barcode' ? { data: coded.length === 1 ? coded[0] : null } : stored;
    return { data, status: 200, config } as AxiosResponse;
  };
  // `earlier` isn't imported again; its line only shows that T3 belongs to this note, so `later`
  // may share the code.
  const arrived = [line('earlier', 'T3', { produtoExistente: earlier })];
  const lines = [
    line('beans', 'FJ', { produtoExistente: beans }),
    line('candle', '1007', { descricao: 'Vela' }),
    line('uncoded', '1007', { produtoExistente: uncoded }),
    line('small', 'T1', { descricao: 'Tênis 38' }),
    line('large', 'T1', { produtoExistente: large }),
    line('first', 'T2', { descricao: 'Bota 38' }),
    line('second', 'T2', { descricao: 'Bota 39' }),
    line('later', 'T3', { descricao: 'Sapato 39' }),
  ];
  expect((await importSelectedNotaItems(lines, { ...importing, arrived }, () => {})).errors).toEqual([]);
  // `candle` and `uncoded` lose 1007 because beans holds it, and the line of beans carries FJ.
  // `small` keeps T1 because its holder, `large`, is linked to a line with that same code, even
  // though that line comes later.
  expect(shop.map(({ id, codigo }) => [id, codigo ?? null])).toEqual([
    ['beans', '1007'],
    ['large', 'T1'],
    ['uncoded', null],
    ['earlier', 'T3'],
    ['candle', null],
    ['small', 'T1'],
    ['first', 'T2'],
    ['second', 'T2'],
    ['later', 'T3'],
  ]);
});
