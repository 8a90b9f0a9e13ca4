import { AxiosError } from 'axios';
import { expect, test, vi } from 'vitest';
import { apiClient } from '../../data/api-client.ts';
import { importSelectedNotaItems } from './import-items.ts';
import { DEFAULT_IMPORT_OPTIONS, type ItemNotaEntrada } from './nota-entrada-record.ts';

test('a line waits for an earlier one of its new product, whose answer was lost', async () => {
  vi.stubGlobal('localStorage', { getItem: () => null, setItem: () => undefined });
  const sent: string[] = [];
  apiClient.defaults.adapter = async (config) => {
    sent.push(JSON.parse(config.data).offline_id);
    throw new AxiosError('', AxiosError.ERR_NETWORK, config);
  };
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
  expect(sent).toEqual(['first', 'other']);
  expect(errors).toHaveLength(3);
});
