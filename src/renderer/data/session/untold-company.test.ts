import { expect } from 'vitest';
import { test } from '../../../../testing/offline-station.ts';
import { apiClient } from '../api-client.ts';
import { storeCompanyId } from './session-store.ts';
import { companyChosenOffline, keepUntoldCompany, tellUntoldCompany } from './untold-company.ts';

const login = {
  token: 't',
  usuario: { id: 'dono', nome: 'Rita' },
  empresas: ['loja', 'bar', 'oficina'].map((id) => ({ id, nome: id })),
  ultima_empresa_id: 'loja',
};

test('a company chosen offline is what the next login opens, unless another was chosen since', ({ station: _ }) => {
  expect(companyChosenOffline(login)).toBeUndefined();
  for (const chosen of ['oficina', 'bar']) {
    keepUntoldCompany(chosen);
    storeCompanyId(chosen);
  }
  expect(companyChosenOffline(login)).toBe('bar');
  expect(companyChosenOffline({ ...login, ultima_empresa_id: 'oficina' })).toBeUndefined();
  expect(companyChosenOffline({ ...login, usuario: { id: 'caixa', nome: 'Bia' } })).toBeUndefined();
  expect(companyChosenOffline({ ...login, empresas: [] })).toBeUndefined();
});

test('the server hears of it once, and not of one that is closed again', async ({ station: _ }) => {
  const told: unknown[] = [];
  apiClient.defaults.adapter = async (config) => {
    told.push(JSON.parse(config.data).empresa_id);
    if (told.length === 1) throw new Error('Network Error');
    return { data: null, status: 204, statusText: '', headers: {}, config };
  };
  keepUntoldCompany('bar');
  storeCompanyId('bar');
  for (let tries = 0; tries < 3; tries++) await tellUntoldCompany();
  expect(told).toEqual(['bar', 'bar']);

  keepUntoldCompany('oficina');
  for (let tries = 0; tries < 2; tries++) await tellUntoldCompany();
  expect(told).toHaveLength(2);
});
