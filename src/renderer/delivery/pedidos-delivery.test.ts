import axios, { AxiosError, type InternalAxiosRequestConfig } from 'axios';
import { beforeEach, expect, test, vi } from 'vitest';

let answer: unknown;
let refusal: { mensagem?: string } | null;
let sent: InternalAxiosRequestConfig[];

// The client takes the adapter that it finds when it is made.
axios.defaults.adapter = async (config) => {
  sent.push(config);
  const response = { data: refusal ?? answer, status: refusal ? 409 : 200, statusText: '', headers: {}, config };
  if (refusal) throw new AxiosError('refused', undefined, config, null, response);
  return response;
};
const stored = new Map([
  ['token', 'da-loja'],
  ['companyId', 'bar'],
  ['stationId', 'caixa-1'],
]);
vi.stubGlobal('localStorage', { getItem: (key: string) => stored.get(key) ?? null });
const { deliveryPedidosApi, marcarPedidosVisualizados, stepFailure, UnansweredStep } = await import(
  './pedidos-delivery.ts'
);

beforeEach(() => {
  [answer, refusal, sent] = [null, null, []];
  vi.spyOn(console, 'error').mockReturnValue();
});

test('a list is asked for with what the filter holds, for the company alone, and may be empty', async () => {
  expect(await deliveryPedidosApi.listarPedidos({ data: '2026-03-05', cliente_id: '' })).toEqual([]);
  expect(sent[0]?.params).toEqual({ data: '2026-03-05' });
  expect(sent[0]?.headers.toJSON()).toMatchObject({ Authorization: 'Bearer da-loja', 'x-company-id': 'bar' });
  expect(sent[0]?.headers.has('x-station-id')).toBe(false);
});

test('pictures of the items come with the server they are on', async () => {
  answer = { id: '1', itens: [{ url_imagem: '/uploads/a.png' }, { url_imagem: 'data:x' }] };
  const { itens } = await deliveryPedidosApi.aceitarPedido('1');
  expect(itens.map(({ url_imagem }) => url_imagem)).toEqual([
    expect.stringMatching(/^http.*\/uploads\/a\.png$/),
    'data:x',
  ]);
});

test('a refusal always has a reason, a change of status only where one is given', async () => {
  await deliveryPedidosApi.recusarPedido('a/b', '');
  await deliveryPedidosApi.atualizarStatusPedido('1', 'preparando');
  expect(sent.map(({ url, data }) => [url, JSON.parse(data)])).toEqual([
    ['/delivery/pedidos/a%2Fb/recusar', { motivo_recusa: 'Recusado pelo operador' }],
    ['/delivery/pedidos/1/status', { novo_status: 'preparando' }],
  ]);
});

test('moves fail with what the server says, reads with words of their own', async () => {
  refusal = { mensagem: 'O pedido #7 já mudou de status.' };
  await expect(deliveryPedidosApi.aceitarPedido('7')).rejects.toThrow('O pedido #7 já mudou de status.');
  await expect(deliveryPedidosApi.buscarPedidoPorId('7')).rejects.toThrow('Pedido não encontrado');
  refusal = {};
  await expect(deliveryPedidosApi.aceitarPedido('7')).rejects.toThrow('Não foi possível aceitar o pedido');
  expect(await marcarPedidosVisualizados()).toBe(0);
});

test.each([
  ['the server and its reason', 500, { mensagem: 'O iFood não aceitou este motivo.' }, false],
  ['the server alone', 500, {}, true],
  ['a gateway', 502, '<h1>Bad Gateway</h1>', true],
])('a step that was ended by %s', (_, status, data, isUnanswered) => {
  const failure = stepFailure({ response: { status, data } }, 'Não foi possível aceitar o pedido');
  expect(failure instanceof UnansweredStep).toBe(isUnanswered);
  expect(failure.message).toMatch(
    isUnanswered ? /^O servidor não respondeu a tempo/ : 'O iFood não aceitou este motivo.',
  );
});
