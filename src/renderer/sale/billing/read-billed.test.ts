import type { InternalAxiosRequestConfig } from 'axios';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { apiClient } from '../../data/api-client.ts';
import { changeSale, currentSale, loadSale } from '../current-sale.ts';
import { calcPdvTotals } from '../sale-in-progress.ts';
import { readBilledAgain, readOrderToBill, readQuoteToBill } from './read-billed.ts';

vi.mock('../../shell/ui/toast.ts');

const item = { id: 'i', tipo: 'servico', descricao: 'Revisão', quantidade: 1, preco_unitario_centavos: 9000 };
let stored: object;

beforeEach(() => {
  vi.stubGlobal('localStorage', { getItem: () => null, setItem: () => {}, removeItem: () => {} });
  stored = { id: '7', numero: 7, status: 'emitido', itens: [{ ...item, total_centavos: 9000 }] };
  apiClient.defaults.adapter = answer;
});

afterEach(() => vi.unstubAllGlobals());

const total = () => calcPdvTotals(currentSale.get().items, currentSale.get().desconto).total;

test.each([
  ['quote', readQuoteToBill],
  ['service order', readOrderToBill],
])('a %s is billed as it stands when it is paid, and only once', async (_, read) => {
  loadSale(await read('7'));
  expect(await readBilledAgain()).toBe('same');

  stored = { ...stored, desconto_geral_centavos: 1000 };
  expect([await readBilledAgain(), total()]).toEqual(['changed', 80]);

  stored = { ...stored, status: 'cancelada', venda_id: 'v1' };
  expect(await readBilledAgain()).toBe('closed');
  // The sale that closed it may be this one, and is answered again by its id.
  changeSale({ unansweredCentavos: 8000 });
  expect(await readBilledAgain()).toBe('same');
});

test('a quote that this station made without the server is billed by the id that the server gave it', async () => {
  vi.stubGlobal('tolvarinDesktop', { getConfigLocal: async ({ chave }: { chave: string }) => sentAs[chave] ?? null });
  const sentAs: Record<string, string> = { 'sync_id:da-estacao': '7' };
  loadSale({ ...(await readQuoteToBill('7')), orcamentoId: 'da-estacao' });
  expect([await readBilledAgain(), currentSale.get().orcamentoId]).toEqual(['same', '7']);
});

async function answer(config: InternalAxiosRequestConfig) {
  return { data: stored, status: 200, statusText: 'OK', headers: {}, config };
}
