import type { InternalAxiosRequestConfig } from 'axios';
import { expect, test, vi } from 'vitest';
import type { Cliente } from '../customers/cliente-record.ts';
import { apiClient } from '../data/api-client.ts';
import { changeSale, currentSale } from './current-sale.ts';
import { chooseCustomer, refreshCustomer } from './sale-customer.ts';

test('store credit that an unanswered try may have spent still pays for its sale', async () => {
  vi.stubGlobal('localStorage', { getItem: () => null, setItem: () => {}, removeItem: () => {} });
  apiClient.defaults.adapter = async (config: InternalAxiosRequestConfig) => {
    return { data: { id: 'c', saldo_credito_centavos: 0 }, status: 200, statusText: 'OK', headers: {}, config };
  };
  const credit = () => currentSale.get().cliente?.saldo_credito_centavos;
  chooseCustomer({ id: 'c', saldo_credito_centavos: 4500 } as Cliente);

  changeSale({ unansweredCentavos: 4500 });
  await refreshCustomer('c');
  expect(credit()).toBe(4500);
  changeSale({ unansweredCentavos: null });
  await refreshCustomer('c');
  expect(credit()).toBe(0);
  vi.unstubAllGlobals();
});
