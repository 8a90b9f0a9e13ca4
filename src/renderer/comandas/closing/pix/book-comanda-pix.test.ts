import { AxiosError, type AxiosResponse } from 'axios';
import { beforeEach, expect, test, vi } from 'vitest';
import { apiClient } from '../../../data/api-client.ts';
import { bookComandaPix } from './book-comanda-pix.ts';
import { type ComandaPix, keepComandaPix, latestComandaPix } from './kept-comanda-pix.ts';

const pix: ComandaPix = {
  comandaIds: ['a', 'b'],
  numero: '7',
  adicionais: { aplicar_couvert: true, quantidade_pessoas: 2, aplicar_taxa_servico: true, desconto_centavos: 0 },
  extrasCentavos: 0,
  charge: { created: { gateway_payment_id: 'pix1' }, valorCentavos: 10_000, payment: null },
};
const paid = { metodo: 'pix_online', valor_centavos: 10_000, troco_centavos: 0 };
let sent: [path: string, body: { offline_id: string; pagamentos: object[]; adicionais?: object }][];
let refused: Record<string, object>;
/** Taken all the same. */
let unanswered: string[];
/** What the open comandas owe. */
let owed: Record<string, number>;
let parts: Record<string, object[]>;
let settings: object;

beforeEach(() => {
  const stored = new Map<string, string>();
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => stored.get(key) ?? null,
    setItem: (key: string, value: string) => void stored.set(key, value),
    removeItem: (key: string) => void stored.delete(key),
  });
  sent = [];
  refused = {};
  unanswered = [];
  owed = { a: 4000, b: 9000 };
  parts = {};
  settings = {};
  apiClient.defaults.adapter = async (config) => {
    const path = String(config.url);
    const answer = { status: 200, statusText: 'OK', headers: {}, config };
    if (path === '/comandas') return { ...answer, data: Object.keys(owed).map((id) => ({ id })) };
    if (path === '/comandas/configuracoes') return { ...answer, data: settings };
    const [, , id = ''] = path.split('/');
    const due = owed[id] ?? 0;
    if (!config.data) {
      const [pagamentos, adicionais_definidos] = [parts[id] ?? [], id in parts];
      const summary = { pagamentos, adicionais_definidos, subtotal_centavos: due, saldo_restante_centavos: due };
      return { ...answer, data: summary };
    }
    const body = JSON.parse(config.data);
    sent.push([path, body]);
    const refusal = refused[path];
    if (refusal) {
      throw new AxiosError('', '', config, null, { ...answer, status: 409, data: refusal } as AxiosResponse);
    }
    if (path === '/vendas') return { ...answer, data: { id: 'v1', numero_venda: 12 } };
    if (path === '/comandas/fechar-lote') return { ...answer, data: { venda: { id: 'v1', total_centavos: 7000 } } };
    owed[id] = due - body.pagamentos[0].valor_centavos;
    parts[id] = [...(parts[id] ?? []), ...body.pagamentos];
    if (unanswered.includes(path)) throw new AxiosError('', '', config);
    return { ...answer, data: { venda: null, saldo_restante_centavos: owed[id] } };
  };
});

test.each(['refused', 'unanswered'])(
  'a bill that has grown keeps the payment as parts, and after a part that was %s none is booked twice',
  async (how) => {
    const part = '/comandas/b/pagamentos-parciais';
    refused = { '/comandas/fechar-lote': { mensagem: 'A conta mudou.' }, ...(how === 'refused' && { [part]: {} }) };
    unanswered = [part];
    await expect(bookComandaPix(pix, paid)).rejects.toThrow();
    refused = {};
    unanswered = [];
    expect(await bookComandaPix(latestComandaPix(pix), paid)).toMatchObject({ closed: null, openCentavos: 3000 });
    expect(parts).toMatchObject({ a: [{ valor_centavos: 1000 }], b: [{ valor_centavos: 9000 }] });
    expect(sent.map(([path]) => path)).not.toContain('/vendas');
  },
);

test('of two tabs that book one charge, the first alone goes on from there', async () => {
  keepComandaPix(pix);
  const tabs = [await bookComandaPix(pix, paid), await bookComandaPix(pix, paid)];
  expect(tabs.map(({ isFirst }) => isFirst)).toEqual([true, false]);
});

test.each([
  ['has shrunk tells what the guest gets back', 800, 3000],
  ['a server closed without its extras gives nothing back', 3000, 0],
])('a bill that %s', async (_, extrasCentavos, excessCentavos) => {
  const booked = await bookComandaPix({ ...pix, extrasCentavos }, paid);
  expect(booked).toMatchObject({ closed: { venda: { id: 'v1' } }, excessCentavos });
});

test('where a payment is divided, each part has the extras of its comanda', async () => {
  settings = { habilitar_couvert: true, couvert_valor_centavos: 250, habilitar_taxa_servico: true };
  settings = { ...settings, taxa_servico_percentual: 10 };
  owed = { a: 4000, b: 1000, c: 10_000 };
  parts = { a: [{}] };
  refused = { '/comandas/fechar-lote': { mensagem: 'A conta mudou.' } };
  // More than the smallest one comes to.
  const adicionais = { ...pix.adicionais, desconto_centavos: 1500 };
  await bookComandaPix({ ...pix, adicionais, comandaIds: ['a', 'b', 'c'] }, { ...paid, valor_centavos: 15_100 });
  const feeAlone = { ...pix.adicionais, aplicar_couvert: false, quantidade_pessoas: 1 };
  expect(sent.slice(1).map(([, body]) => ({ adicionais: body.adicionais, ...body }))).toMatchObject([
    { pagamentos: [{ valor_centavos: 10_000 + 1000 + 500 - 1500 }], adicionais },
    { pagamentos: [{ valor_centavos: 4000 }], adicionais: undefined },
    { pagamentos: [{ valor_centavos: 1100 }], adicionais: feeAlone },
  ]);
});

test.each([{ erro: 'COMANDA_FECHADA' }, {}])(
  'what was meant for a comanda that was closed elsewhere becomes a sale, refused with %j',
  async (refusal) => {
    owed = { b: 6000 };
    refused = { '/comandas/fechar-lote': refusal };
    await bookComandaPix(pix, paid);
    expect(sent.slice(1)).toMatchObject([
      ['/comandas/b/pagamentos-parciais', { offline_id: 'pix1:b', pagamentos: [{ valor_centavos: 6000 }] }],
      [
        '/vendas',
        { offline_id: 'pix1:venda', total: 40, pagamentos: [{ metodo: 'pix_online', valor_centavos: 4000 }] },
      ],
    ]);
  },
);

test('a closing whose answer was lost is refused for ever after, and makes no second sale', async () => {
  owed = {};
  refused = { '/comandas/fechar-lote': { mensagem: 'Comanda fechada.' } };
  await expect(bookComandaPix(pix, paid)).rejects.toThrow();
  await expect(bookComandaPix(latestComandaPix(pix), paid)).rejects.toThrow();
  expect(sent.map(([path, { offline_id }]) => [path, offline_id])).toEqual(
    Array(2).fill(['/comandas/fechar-lote', 'pix1']),
  );
});
