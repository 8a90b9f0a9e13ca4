import { AxiosError, type AxiosResponse } from 'axios';
import { beforeEach, expect, test, vi } from 'vitest';
import { apiClient } from '../../../data/api-client.ts';
import { bookComandaPix } from './book-comanda-pix.ts';
import { type ComandaPix, latestComandaPix } from './kept-comanda-pix.ts';

const pix: ComandaPix = {
  comandaIds: ['a', 'b'],
  numero: '7',
  charge: { created: { gateway_payment_id: 'pix1' }, valorCentavos: 10_000, payment: null },
};
const paid = { metodo: 'pix_online', valor_centavos: 10_000, troco_centavos: 0 };
let sent: [path: string, body: { offline_id: string; pagamentos: object[] }][];
let refused: Record<string, object>;

beforeEach(() => {
  const stored = new Map<string, string>();
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => stored.get(key) ?? null,
    setItem: (key: string, value: string) => void stored.set(key, value),
    removeItem: (key: string) => void stored.delete(key),
  });
  sent = [];
  refused = {};
  apiClient.defaults.adapter = async (config) => {
    const path = String(config.url);
    if (config.data) sent.push([path, JSON.parse(config.data)]);
    const answer = { status: 200, statusText: 'OK', headers: {}, config };
    const refusal = refused[path];
    if (refusal) {
      throw new AxiosError('', '', config, null, { ...answer, status: 409, data: refusal } as AxiosResponse);
    }
    return { ...answer, data: config.data ? { venda: null } : { saldo_restante_centavos: 4000 } };
  };
});

test('a bill that has grown keeps the payment as parts, and a retry books the same ones', async () => {
  refused = { '/comandas/fechar-lote': { erro: 'PAGAMENTO_INSUFICIENTE' }, '/comandas/b/pagamentos-parciais': {} };
  await expect(bookComandaPix(pix, paid)).rejects.toThrow();
  refused = {};
  sent = [];
  expect(await bookComandaPix(latestComandaPix(pix), paid)).toBeNull();
  expect(sent).toMatchObject([
    ['/comandas/a/pagamentos-parciais', { offline_id: 'pix1:a', pagamentos: [{ valor_centavos: 4000 }] }],
    ['/comandas/b/pagamentos-parciais', { offline_id: 'pix1:b', pagamentos: [{ valor_centavos: 6000 }] }],
  ]);
});

test('another refusal leaves the payment to be booked again under the same id', async () => {
  refused = { '/comandas/fechar-lote': { mensagem: 'Estoque em conferência.' } };
  await expect(bookComandaPix(pix, paid)).rejects.toThrow();
  await expect(bookComandaPix(latestComandaPix(pix), paid)).rejects.toThrow();
  expect(sent.map(([path, { offline_id }]) => [path, offline_id])).toEqual(
    Array(2).fill(['/comandas/fechar-lote', 'pix1']),
  );
});
