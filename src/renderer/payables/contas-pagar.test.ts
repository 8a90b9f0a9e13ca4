import { AxiosError } from 'axios';
import { expect, test, vi } from 'vitest';
import { apiClient } from '../data/api-client.ts';
import { atualizarStatusContaPagar } from './contas-pagar.ts';

test('a bill that somebody else has paid is not paid again, and a try without an answer is repeated', async () => {
  vi.stubGlobal('localStorage', { getItem: () => null, setItem: () => undefined });
  const paid = { status: 'pago', data_pagamento: '2027-01-12T15:00:00.000Z' };
  const bills = [
    { id: 'luz', ...paid },
    { id: 'gas', status: 'pago' },
    { id: 'agua', status: 'vencida' },
  ];
  const written: unknown[] = [];
  apiClient.defaults.adapter = async (config) => {
    if (config.method === 'patch') {
      written.push(config.url);
      Object.assign(bills[2] ?? {}, paid);
      if (written.length === 1) throw new AxiosError('', 'ERR_NETWORK', config);
    }
    return { data: bills, status: 200, statusText: '', headers: {}, config };
  };

  await expect(atualizarStatusContaPagar('luz', 'pago')).rejects.toThrow('já estava paga desde 12/01/2027.');
  await expect(atualizarStatusContaPagar('gas', 'pago')).rejects.toThrow('já estava paga.');
  expect(written).toEqual([]);

  await expect(atualizarStatusContaPagar('agua', 'pago')).rejects.toThrow(AxiosError);
  await atualizarStatusContaPagar('agua', 'pago');
  expect(written).toHaveLength(2);
  await expect(atualizarStatusContaPagar('agua', 'pago')).rejects.toThrow('já estava paga desde');
});
