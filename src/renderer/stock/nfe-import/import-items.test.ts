import { AxiosError, type AxiosResponse } from 'axios';
import { expect, test, vi } from 'vitest';
import { apiClient } from '../../data/api-client.ts';
import { importSelectedNotaItems } from './import-items.ts';
import { DEFAULT_IMPORT_OPTIONS, type ItemNotaEntrada } from './nota-entrada-record.ts';

test('a line waits for an earlier one of its new product, whose answer was lost', async () => {
  vi.stubGlobal('localStorage', { getItem: () => null, setItem: () => undefined });
  const sent: object[] = [];
  apiClient.defaults.adapter = async (config) => {
    if (config.method === 'get') return { data: { data: takenCode(config.url) }, status: 200, config } as AxiosResponse;
    const { offline_id, codigo } = JSON.parse(config.data);
    sent.push({ offline_id, codigo });
    throw new AxiosError('', AxiosError.ERR_NETWORK, config);
  };
  const takenCode = (path = '') => (path.endsWith('/M2') ? { id: 'luva', nome: 'Luva', codigo: 'M2' } : null);
  const line = (id: string, codigo: string) =>
    ({
      id,
      codigo,
      ean: '',
      descricao: 'Meia',
      quantidade: 2,
      valorUnitario: 5,
      precoPersonalizado: 9,
    }) as ItemNotaEntrada;

  const importing = { nota: null, options: DEFAULT_IMPORT_OPTIONS, written: [], stockRead: new Map() };
  const lines = [line('first', 'M1'), line('again', 'M1'), line('other', 'M2')];
  const { errors } = await importSelectedNotaItems(lines, importing, () => {});
  // Another supplier's glove has the other one's code.
  expect(sent).toEqual([{ offline_id: 'first', codigo: 'M1' }, { offline_id: 'other' }]);
  expect(errors).toHaveLength(3);
});
