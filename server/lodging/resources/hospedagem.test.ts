import type { FastifyInstance } from 'fastify';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { addDays, todaySaoPaulo } from '../../../src/renderer/data/days.ts';
import { createDemoServer } from '../../../testing/demo-server.ts';
import { logIn } from '../../../testing/server-session.ts';
import { pousada } from '../../demo/empresas.ts';

let app: FastifyInstance;
let owner: Awaited<ReturnType<typeof logIn>>;

beforeEach(async () => {
  app = createDemoServer();
  owner = await logIn(app, 'demo', pousada);
});

afterEach(async () => {
  vi.useRealTimers();
  await app.close();
});

type Method = 'POST' | 'PUT' | 'DELETE';
const read = async (path: string) => (await owner('GET', path)).body;
const send = async (path: string, body: object = {}, method: Method = 'POST') => {
  const answer = await owner(method, path, body);
  expect(answer.status, JSON.stringify(answer.body)).toBeLessThan(300);
  return answer.body;
};
const refusalOf = async (path: string, body: object = {}, method: Method = 'POST') =>
  (await owner(method, path, body)).body?.erro;

const day = (days: number) => addDays(todaySaoPaulo(), days);
const period = (from: number, to: number) => ({
  data_entrada: `${day(from)}T14:00:00`,
  data_saida: `${day(to)}T12:00:00`,
});
const room = async (numero: string) =>
  (await read('/hospedagem/quartos')).find((quarto: { numero: string }) => quarto.numero === numero).id;
const customer = async (nome: string) => (await read(`/clientes?search=${encodeURIComponent(nome)}`))[0];
const activeStay = async (numero: string) =>
  (await read('/hospedagem/reservas')).estadias_ativas.find(
    (estadia: { quarto_numero: string }) => estadia.quarto_numero === numero,
  ).estadia_id;
const inCash = (valor_centavos: number, recebido_centavos = valor_centavos) => ({
  pagamentos: [{ metodo: 'dinheiro', valor_centavos, recebido_centavos, troco_centavos: 0 }],
});
const openRegister = () => send('/caixa/abertura', { valor: 100 });

test('a room is given once; the day on which a guest leaves is free', async () => {
  const guest = { quarto_id: await room('4'), cliente_id: (await customer('Eduardo')).id };
  await send('/hospedagem/reservas', { ...guest, ...period(40, 43) });

  expect(await refusalOf('/hospedagem/reservas', { ...guest, ...period(42, 44) })).toBe('QUARTO_INDISPONIVEL');
  expect(await refusalOf('/hospedagem/reservas', { ...guest, ...period(45, 45) })).toBe('PERIODO_INVALIDO');
  await send('/hospedagem/reservas', { ...guest, ...period(43, 44) });

  expect(await refusalOf('/hospedagem/estadias/checkin-direto', { ...guest, tipo: 'mensal' })).toBe(
    'QUARTO_INDISPONIVEL',
  );
  expect(await refusalOf(`/hospedagem/quartos/${guest.quarto_id}`, {}, 'DELETE')).toBe('QUARTO_RESERVADO');
});

test('the deposit is credit that the closing spends once, and the sale has the full total', async () => {
  const before = await customer('Eduardo');
  const guest = { quarto_id: await room('4'), cliente_id: before.id };
  const { id } = await send('/hospedagem/reservas', {
    ...{ ...guest, ...period(0, 3) },
    valor_centavos: 60_000,
    sinal_centavos: 20_000,
  });
  const credit = async () => (await customer('Eduardo')).saldo_credito_centavos - before.saldo_credito_centavos;
  expect(await credit()).toBe(20_000);

  await send(`/hospedagem/reservas/${id}/checkin`);
  const stay = `/hospedagem/estadias/${await activeStay('4')}`;
  await send(`${stay}/itens`, { descricao: 'Lavanderia', quantidade: 1, valor_unitario_centavos: 2500 });
  expect(await read(stay)).toMatchObject({ total_centavos: 42_500, itens: [{ descricao: 'Hospedagem' }, {}] });

  expect(await refusalOf(`${stay}/fechar`, inCash(42_500))).toBe('CAIXA_FECHADO');
  await openRegister();
  expect(await refusalOf(`${stay}/fechar`, inCash(40_000))).toBe('PAGAMENTO_INCORRETO');
  expect(await refusalOf(`${stay}/fechar`, inCash(42_500, 40_000))).toBe('PAGAMENTO_INCORRETO');
  const { venda_id } = await send(`${stay}/fechar`, inCash(42_500, 50_000));

  expect(await credit()).toBe(0);
  expect(await read(`/vendas/${venda_id}`)).toMatchObject({ origemVenda: 'hospedagem', valorTotal: 625 });
  expect(await read(stay)).toMatchObject({ status: 'fechada', total_centavos: 62_500 });
  expect(await refusalOf(`${stay}/fechar`, inCash(42_500))).toBe('ESTADIA_ENCERRADA');
});

test('the rent is there again on each due day, once', async () => {
  vi.useFakeTimers({ now: new Date('2027-01-31T15:00:00Z'), toFake: ['Date'] });
  owner = await logIn(app, 'demo', pousada);
  const guest = { quarto_id: await room('3'), cliente_id: (await customer('Eduardo')).id };
  await send('/hospedagem/estadias/checkin-direto', { ...guest, tipo: 'mensal', valor_centavos: 150_000 });
  const stay = `/hospedagem/estadias/${await activeStay('3')}`;
  await openRegister();
  await send(`${stay}/faturar-mes`, inCash(150_000));
  expect(await read(stay)).toMatchObject({ status: 'aberta', itens: [], total_centavos: 0 });

  vi.setSystemTime(new Date('2027-02-27T15:00:00Z'));
  owner = await logIn(app, 'demo', pousada);
  expect((await read(stay)).itens).toHaveLength(0);
  vi.setSystemTime(new Date('2027-02-28T15:00:00Z'));
  expect((await read(stay)).itens).toMatchObject([{ descricao: 'Mensalidade' }]);
  expect((await read(stay)).itens).toHaveLength(1);
});

test('the first rent moves along with the start of a monthly stay', async () => {
  vi.useFakeTimers({ now: new Date('2027-01-31T15:00:00Z'), toFake: ['Date'] });
  owner = await logIn(app, 'demo', pousada);
  const guest = { quarto_id: await room('3'), cliente_id: (await customer('Eduardo')).id };
  const start = { checkin_previsto: '2027-02-10T14:00:00', valor_centavos: 150_000 };
  await send('/hospedagem/estadias/checkin-direto', { ...guest, ...start, tipo: 'mensal' });
  const stay = `/hospedagem/estadias/${await activeStay('3')}`;
  await send(stay, { cliente_id: guest.cliente_id, checkin_previsto: '2027-01-10T14:00:00' }, 'PUT');
  expect((await read(stay)).itens).toHaveLength(1);
  vi.setSystemTime(new Date('2027-02-10T15:00:00Z'));
  owner = await logIn(app, 'demo', pousada);
  expect((await read(stay)).itens).toHaveLength(2);
});

test('cancelling asks for the owner’s password and frees the days', async () => {
  const { reservas } = await read('/hospedagem/reservas');
  const { id, quarto_id, data_entrada, data_saida } = reservas.find(
    ({ status }: { status: string }) => status === 'confirmada',
  );
  expect(await refusalOf(`/hospedagem/reservas/${id}/cancelar`, { senha_proprietario: 'errada' })).toBe(
    'SENHA_INCORRETA',
  );
  await send(`/hospedagem/reservas/${id}/cancelar`, { senha_proprietario: 'demo1234' });
  const asked = new URLSearchParams({ quarto_id, data_entrada, data_saida });
  expect(await read(`/hospedagem/reservas/disponibilidade?${asked}`)).toEqual({ disponivel: true });
  expect(await read(`/hospedagem/reservas/canceladas?data_inicio=${day(0)}&data_fim=${day(0)}`)).toMatchObject([
    { id },
  ]);
});
