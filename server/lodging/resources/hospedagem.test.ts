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
/** The demonstration's guests come and go by the day on which the test runs. */
const roomOfItsOwn = async () => (await send('/hospedagem/quartos', { numero: '90', capacidade: 2 })).id;
const nextYear = new Date().getFullYear() + 1;
/** Logins end after some days. */
const goTo = async (monthAndDay: string, time = '12:00') => {
  vi.useFakeTimers({ now: new Date(`${nextYear}-${monthAndDay}T${time}:00-03:00`), toFake: ['Date'] });
  owner = await logIn(app, 'demo', pousada);
};
const reservedNights = (from: string, to: string) => ({
  data_entrada: `${nextYear}-${from}T14:00:00`,
  data_saida: `${nextYear}-${to}T12:00:00`,
});
const openRegister = () => send('/caixa/abertura', { valor: 100 });
const cancelSale = ({ venda_id }: { venda_id: string }) =>
  send(`/vendas/${venda_id}/cancelar`, { motivo: 'A conta estava errada.', senha_proprietario: 'demo1234' });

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
  const reservation = { ...guest, ...period(0, 3), valor_centavos: 60_000, sinal_centavos: 20_000 };
  const { id } = await send('/hospedagem/reservas', reservation);
  await openRegister();
  const credit = async () => (await customer('Eduardo')).saldo_credito_centavos - before.saldo_credito_centavos;
  expect(await credit()).toBe(20_000);

  await send(`/hospedagem/reservas/${id}/checkin`);
  const stay = `/hospedagem/estadias/${await activeStay('4')}`;
  const cheese = { descricao: 'Queijo', quantidade: 1, valor_unitario_centavos: 2500, peso_kg: 0.5 };
  await send(`${stay}/itens`, cheese);
  expect(await read(stay)).toMatchObject({ total_centavos: 42_500, itens: [{ descricao: 'Hospedagem' }, {}] });

  expect(await refusalOf(`${stay}/fechar`, inCash(40_000))).toBe('PAGAMENTO_INCORRETO');
  expect(await refusalOf(`${stay}/fechar`, inCash(42_500, 40_000))).toBe('PAGAMENTO_INCORRETO');
  const { venda_id } = await send(`${stay}/fechar`, inCash(42_500, 50_000));

  expect(await credit()).toBe(0);
  expect(await read(`/vendas/${venda_id}`)).toMatchObject({
    origemVenda: 'hospedagem',
    valorTotal: 625,
    temItemServico: true,
    itens: [{}, { quantidade: 0.5, valorUnitario: 50, valorTotal: 25 }],
  });
  expect(await read(stay)).toMatchObject({ status: 'fechada', total_centavos: 62_500 });
  expect(await refusalOf(`${stay}/fechar`, inCash(42_500))).toBe('ESTADIA_ENCERRADA');
});

test('the deposit of a cancelled booking pays the guest’s next bill, once', async () => {
  await openRegister();
  const { id: cliente_id } = await send('/clientes', { nome: 'Lívia Prado', telefone: '19990017788' });
  const reserveRoom = async (numero: string, sinal_centavos: number) => {
    const booking = { quarto_id: await room(numero), cliente_id, ...period(0, 1), valor_centavos: 60_000 };
    return send('/hospedagem/reservas', { ...booking, sinal_centavos });
  };
  const cancel = (path: string) => send(`${path}/cancelar`, { senha_proprietario: 'demo1234' });
  const checkIn = async ({ id }: { id: string }, numero: string) => {
    await send(`/hospedagem/reservas/${id}/checkin`);
    return `/hospedagem/estadias/${await activeStay(numero)}`;
  };
  const owed = async (stay: string) => (await read(stay)).total_centavos;

  const first = await reserveRoom('3', 20_000);
  const stay = await checkIn(await reserveRoom('4', 0), '4');
  expect(await owed(stay)).toBe(60_000);
  await cancel(`/hospedagem/reservas/${first.id}`);
  expect(await owed(stay), 'cancelled after the new one was made').toBe(40_000);
  const other = await reserveRoom('3', 10_000);
  const closing = await send(`${stay}/fechar`, inCash(40_000));
  expect(await read(`/vendas/${closing.venda_id}`)).toMatchObject({
    pagamentos: [{ valor: 400 }, { metodo: 'pre_pago', valor: 200 }],
  });

  const next = await checkIn(other, '3');
  expect(await owed(next), 'only its own').toBe(50_000);
  await cancelSale(closing);
  expect(await owed(stay), 'there again').toBe(40_000);
  await send(`${stay}/fechar`, inCash(40_000));
  await cancel(next);

  const monthly = { quarto_id: await roomOfItsOwn(), cliente_id, tipo: 'mensal', valor_centavos: 150_000 };
  await send('/hospedagem/estadias/checkin-direto', monthly);
  const rented = `/hospedagem/estadias/${await activeStay('90')}`;
  expect(await owed(rented)).toBe(140_000);
  await send(`${rented}/faturar-mes`, inCash(140_000));
  await send(`/clientes/${cliente_id}/credit`, { amount: 50_000, paymentMethod: 'dinheiro' });
  await send(`${rented}/itens`, { descricao: 'Lavanderia', quantidade: 1, valor_unitario_centavos: 2500 });
  expect(await owed(rented), 'other credit is no deposit').toBe(2500);

  await cancel(`/hospedagem/reservas/${(await reserveRoom('3', 9000)).id}`);
  await send(`${rented}/faturar-mes`, { pagamentos: [] });
  await send(`${rented}/itens`, { descricao: 'Jantar', quantidade: 1, valor_unitario_centavos: 10_000 });
  expect(await owed(rented), 'what the last bill left of it').toBe(3500);
});

test('the rent is there again on each due day, once', async () => {
  await goTo('03-31');
  const { id: cliente_id } = await send('/clientes', { nome: 'Lívia Prado', telefone: '19990017788' });
  const guest = { quarto_id: await roomOfItsOwn(), cliente_id };
  await send('/hospedagem/estadias/checkin-direto', { ...guest, tipo: 'mensal', valor_centavos: 150_000 });
  const stay = `/hospedagem/estadias/${await activeStay('90')}`;
  await openRegister();
  await send(`${stay}/faturar-mes`, inCash(150_000));
  expect(await read(stay)).toMatchObject({ status: 'aberta', itens: [], total_centavos: 0 });

  await goTo('04-29');
  expect((await read(stay)).itens).toHaveLength(0);
  await goTo('04-30');
  expect((await read(stay)).itens).toMatchObject([{ descricao: 'Mensalidade' }]);
  expect((await read(stay)).itens).toHaveLength(1);

  const closing = await send(`${stay}/fechar`, inCash(150_000));
  await goTo('05-31');
  await cancelSale(closing);
  expect((await read(stay)).itens, 'the guest stayed on').toHaveLength(2);
  const departure = await send(`${stay}/fechar`, inCash(300_000));
  await goTo('08-31');
  await cancelSale(departure);
  expect((await read(stay)).itens, 'nobody was there meanwhile').toHaveLength(2);
  await goTo('09-30');
  expect((await read(stay)).itens).toHaveLength(3);
});

test('who leaves on the due day owes no further month', async () => {
  await goTo('03-10');
  const guest = { quarto_id: await roomOfItsOwn(), cliente_id: (await customer('Eduardo')).id };
  await send('/hospedagem/estadias/checkin-direto', { ...guest, tipo: 'mensal', valor_centavos: 150_000 });
  const stay = `/hospedagem/estadias/${await activeStay('90')}`;
  const { cliente_id, checkin_previsto } = await read(stay);
  await send(stay, { cliente_id, checkin_previsto, checkout_previsto: `${nextYear}-05-10T12:00:00` }, 'PUT');
  const rents = async () => (await read(stay)).itens.length;
  await goTo('04-10');
  expect(await rents()).toBe(2);
  await goTo('05-10');
  expect(await rents()).toBe(2);
  await goTo('05-11');
  expect(await rents(), 'the guest is still there').toBe(3);
});

test('what a guest pays before the check-in comes off the bill, unless it waits for another booking', async () => {
  await openRegister();
  const { id: cliente_id } = await send('/clientes', { nome: 'Lívia Prado', telefone: '19990017788' });
  const booking = { cliente_id, valor_centavos: 60_000, sinal_centavos: 10_000 };
  const { id } = await send('/hospedagem/reservas', { ...booking, quarto_id: await roomOfItsOwn(), ...period(0, 1) });
  await send('/hospedagem/reservas', { ...booking, quarto_id: await room('4'), ...period(40, 41) });
  await send(`/clientes/${cliente_id}/credit`, { amount: 25_000, paymentMethod: 'pix' });
  await send(`/hospedagem/reservas/${id}/checkin`);
  const stay = `/hospedagem/estadias/${await activeStay('90')}`;
  expect((await read(stay)).total_centavos).toBe(25_000);

  const closing = await send(`${stay}/fechar`, inCash(25_000));
  const credit = async () => (await customer('Lívia')).saldo_credito_centavos;
  expect(await credit()).toBe(10_000);
  await cancelSale(closing);
  expect(await credit()).toBe(45_000);
  expect((await read(stay)).total_centavos).toBe(25_000);
});

test('of a guest’s rooms, the one that was opened first has the credit that was paid for no booking', async () => {
  await goTo('03-10');
  await openRegister();
  const { id: cliente_id } = await send('/clientes', { nome: 'Lívia Prado', telefone: '19990017788' });
  const checkIn = async (numero: string, sinal_centavos: number, ...nights: [string, string]) => {
    const quarto_id = (await send('/hospedagem/quartos', { numero, capacidade: 2 })).id;
    const booking = { quarto_id, cliente_id, valor_centavos: 60_000, sinal_centavos, ...reservedNights(...nights) };
    await send(`/hospedagem/reservas/${(await send('/hospedagem/reservas', booking)).id}/checkin`);
    return `/hospedagem/estadias/${await activeStay(numero)}`;
  };
  const first = await checkIn('90', 20_000, '03-10', '03-14');
  const second = await checkIn('91', 0, '03-10', '03-14');
  const owed = async () => [(await read(first)).total_centavos, (await read(second)).total_centavos];
  const pay = (amount: number) => send(`/clientes/${cliente_id}/credit`, { amount, paymentMethod: 'pix' });
  expect(await owed()).toEqual([40_000, 60_000]);
  await pay(10_000);
  expect(await owed()).toEqual([30_000, 60_000]);
  await pay(35_000);
  expect(await owed(), 'what the first room leaves').toEqual([0, 55_000]);

  const quarto_id = (await send('/hospedagem/quartos', { numero: '92', capacidade: 2 })).id;
  await send('/hospedagem/estadias/checkin-direto', { quarto_id, cliente_id, tipo: 'mensal', valor_centavos: 150_000 });
  expect(await owed(), 'it may be the security for the monthly room').toEqual([40_000, 60_000]);
});

test('what a guest pays ahead for several rooms comes off their bills once, whichever is closed first', async () => {
  await openRegister();
  const bills = [60_000, 30_000, 10_000];
  const rooms: string[] = [];
  for (const numero of ['90', '91', '92']) {
    rooms.push((await send('/hospedagem/quartos', { numero, capacidade: 2 })).id);
  }
  const stayAndPay = async (deposits: number[], order: string) => {
    const { id: cliente_id } = await send('/clientes', { nome: 'Lívia Prado', telefone: '19990017788' });
    for (const [index, sinal_centavos] of deposits.entries()) {
      const booking = { quarto_id: rooms[index], cliente_id, valor_centavos: bills[index], sinal_centavos };
      const { id } = await send('/hospedagem/reservas', { ...booking, ...period(0, 1) });
      await send(`/hospedagem/reservas/${id}/checkin`);
    }
    let paid = 0;
    for (const index of order) {
      const stay = `/hospedagem/estadias/${await activeStay(`9${index}`)}`;
      const { total_centavos } = await read(stay);
      await send(`${stay}/fechar`, inCash(total_centavos));
      paid += total_centavos;
    }
    return { paid, credit: (await read(`/clientes/${cliente_id}`)).saldo_credito_centavos };
  };

  for (const order of ['012', '120', '201']) {
    for (const [deposits, paid, credit] of [
      [[70_000, 0, 0], 30_000, 0],
      [[0, 70_000, 0], 30_000, 0],
      [[0, 0, 70_000], 30_000, 0],
      [[20_000, 50_000, 0], 30_000, 0],
      [[0, 0, 120_000], 0, 20_000],
    ] as const) {
      const rest = await stayAndPay([...deposits], order);
      expect(rest, `${deposits}, closed in the order ${order}`).toEqual({ paid, credit });
    }
  }
});

test('the deposit of a reservation that the guest has moved comes off the new stay', async () => {
  await goTo('03-10');
  await openRegister();
  const { id: cliente_id } = await send('/clientes', { nome: 'Lívia Prado', telefone: '19990017788' });
  const booking = { quarto_id: await roomOfItsOwn(), cliente_id, valor_centavos: 60_000 };
  await send('/hospedagem/reservas', { ...booking, sinal_centavos: 20_000, ...reservedNights('03-12', '03-14') });
  const { id } = await send('/hospedagem/reservas', { ...booking, ...reservedNights('03-10', '03-11') });
  await send(`/hospedagem/reservas/${id}/checkin`);
  const stay = `/hospedagem/estadias/${await activeStay('90')}`;
  await goTo('03-13');
  expect((await read(stay)).total_centavos, 'the guest may still come').toBe(60_000);
  await goTo('03-14');
  expect((await read(stay)).total_centavos).toBe(40_000);
  const quarto_id = (await send('/hospedagem/quartos', { numero: '91', capacidade: 2 })).id;
  await send('/hospedagem/estadias/checkin-direto', { quarto_id, cliente_id, tipo: 'mensal', valor_centavos: 150_000 });
  expect((await read(stay)).total_centavos, 'also beside a monthly room').toBe(40_000);
});

test('who has lived here for months owes one rent, whatever start is typed', async () => {
  await goTo('06-20');
  await openRegister();
  const guest = { quarto_id: await roomOfItsOwn(), cliente_id: (await customer('Caio')).id };
  const start = (day: string) => ({ checkin_previsto: `${nextYear}-${day}T14:00:00` });
  await send('/hospedagem/estadias/checkin-direto', {
    ...guest,
    ...start('01-25'),
    tipo: 'mensal',
    valor_centavos: 150_000,
  });
  const stay = `/hospedagem/estadias/${await activeStay('90')}`;
  const rents = async () => (await read(stay)).itens.length;
  expect(await rents()).toBe(1);
  await send(`${stay}/faturar-mes`, inCash(150_000));
  const beginOn = (day: string) => send(stay, { cliente_id: guest.cliente_id, ...start(day) }, 'PUT');
  await beginOn('07-25');
  await beginOn('06-10');
  expect(await rents()).toBe(0);
  await beginOn('01-25');
  await goTo('06-24');
  expect(await rents()).toBe(0);
  await goTo('06-25');
  expect(await rents()).toBe(1);
  await beginOn('06-10');
  await beginOn('01-25');
  expect(await rents(), 'mistyped and put right').toBe(1);
});

test('the first rent moves along with the start of a monthly stay', async () => {
  await goTo('03-31');
  const guest = { quarto_id: await roomOfItsOwn(), cliente_id: (await customer('Eduardo')).id };
  const start = { checkin_previsto: `${nextYear}-04-10T14:00:00`, valor_centavos: 150_000 };
  await send('/hospedagem/estadias/checkin-direto', { ...guest, ...start, tipo: 'mensal' });
  const stay = `/hospedagem/estadias/${await activeStay('90')}`;
  await send(stay, { cliente_id: guest.cliente_id, checkin_previsto: `${nextYear}-03-10T14:00:00` }, 'PUT');
  expect((await read(stay)).itens).toHaveLength(1);
  await goTo('04-10');
  expect((await read(stay)).itens).toHaveLength(2);
});

test('a rent that is paid stays that of its month when the due day changes', async () => {
  await goTo('01-10');
  const { id: cliente_id } = await send('/clientes', { nome: 'Lívia Prado', telefone: '19990017788' });
  const quarto_id = await roomOfItsOwn();
  await openRegister();
  const rent = { tipo: 'mensal', valor_centavos: 150_000 };
  await send('/hospedagem/estadias/checkin-direto', { quarto_id, cliente_id, ...rent });
  const stay = `/hospedagem/estadias/${await activeStay('90')}`;
  await send(`${stay}/faturar-mes`, inCash(150_000));
  await send(stay, { cliente_id, checkin_previsto: `${nextYear}-02-05T14:00:00` }, 'PUT');
  await goTo('02-04');
  expect((await read(stay)).itens).toHaveLength(0);
  await goTo('02-05');
  expect((await read(stay)).itens).toHaveLength(1);
});

test('a guest who comes early has the room from that day on', async () => {
  const quarto_id = await roomOfItsOwn();
  const guest = { quarto_id, cliente_id: (await customer('Eduardo')).id };
  const neighbour = await send('/hospedagem/reservas', { ...guest, ...period(1, 2) });
  const { id } = await send('/hospedagem/reservas', { ...guest, ...period(3, 5) });
  expect(await refusalOf(`/hospedagem/reservas/${id}/checkin`)).toBe('QUARTO_INDISPONIVEL');

  await send(`/hospedagem/reservas/${neighbour.id}/cancelar`, { senha_proprietario: 'demo1234' });
  await send(`/hospedagem/reservas/${id}/checkin`);
  expect(await refusalOf('/hospedagem/reservas', { ...guest, ...period(0, 2) })).toBe('QUARTO_INDISPONIVEL');
});

test('after midnight the room of the running night waits for its guest, who has it from the evening before', async () => {
  await goTo('03-10', '20:00');
  const guest = { quarto_id: await roomOfItsOwn(), cliente_id: (await customer('Eduardo')).id };
  const { id } = await send('/hospedagem/reservas', { ...guest, ...reservedNights('03-10', '03-11') });
  const nextGuest = await send('/hospedagem/reservas', { ...guest, ...reservedNights('03-11', '03-12') });

  await goTo('03-11', '00:20');
  expect(await refusalOf('/hospedagem/estadias/checkin-direto', guest)).toBe('QUARTO_INDISPONIVEL');
  expect(await refusalOf(`/hospedagem/reservas/${nextGuest.id}/checkin`)).toBe('QUARTO_INDISPONIVEL');
  await send(`/hospedagem/reservas/${id}/cancelar`, { senha_proprietario: 'demo1234' });
  await send(`/hospedagem/reservas/${nextGuest.id}/checkin`);
  expect(await refusalOf('/hospedagem/reservas', { ...guest, ...reservedNights('03-10', '03-11') })).toBe(
    'QUARTO_INDISPONIVEL',
  );
});

test('who owes nothing checks out while the register is closed', async () => {
  const guest = { quarto_id: await roomOfItsOwn(), cliente_id: (await customer('Eduardo')).id };
  const checkIn = async (money: object) => {
    const { id } = await send('/hospedagem/reservas', { ...guest, ...period(0, 2), ...money });
    await send(`/hospedagem/reservas/${id}/checkin`);
    return `/hospedagem/estadias/${await activeStay('90')}`;
  };

  const empty = await checkIn({});
  expect(await send(`${empty}/fechar`, { pagamentos: [] })).toEqual({ venda_id: null, numero_venda: null });
  expect((await read('/hospedagem/estadias/historico'))[0]).toMatchObject({ quarto_numero: '90', total_centavos: 0 });

  await openRegister();
  const paidAhead = await checkIn({ valor_centavos: 30_000, sinal_centavos: 40_000 });
  await send('/caixa/fechamento', { valor: 500 });
  const { id: cliente_id } = await customer('Amanda');
  await send(paidAhead, { cliente_id, checkin_previsto: null, checkout_previsto: null }, 'PUT');
  expect(await read(paidAhead)).toMatchObject({ cliente_nome: 'Amanda Torres', total_centavos: 0 });
  const { saldo_credito_centavos: before } = await customer('Eduardo');
  const { venda_id } = await send(`${paidAhead}/fechar`, inCash(0));
  expect(await read(`/vendas/${venda_id}`)).toMatchObject({ pagamentos: [{ metodo: 'pre_pago', valor: 300 }] });
  expect((await customer('Eduardo')).saldo_credito_centavos).toBe(before - 30_000);
});

test('a stay is open again when its sale is cancelled, unless its room is taken', async () => {
  const guest = { quarto_id: await roomOfItsOwn(), cliente_id: (await customer('Eduardo')).id };
  const monthly = { ...guest, tipo: 'mensal', valor_centavos: 150_000 };
  await openRegister();
  await send('/hospedagem/estadias/checkin-direto', monthly);
  const stay = `/hospedagem/estadias/${await activeStay('90')}`;
  const rent = [{ descricao: 'Mensalidade', total_centavos: 150_000 }];

  const month = await send(`${stay}/faturar-mes`, inCash(150_000));
  await send(`${stay}/itens`, { descricao: 'Lavanderia', quantidade: 1, valor_unitario_centavos: 2500 });
  const laundry = await send(`${stay}/faturar-mes`, inCash(2500));
  await cancelSale(month);
  expect(await read(stay)).toMatchObject({ status: 'aberta', itens: rent });

  const closing = await send(`${stay}/fechar`, inCash(150_000));
  await cancelSale(laundry);
  expect(await read(stay)).toMatchObject({ status: 'fechada', itens: [...rent, {}], a_cobrar_centavos: 2500 });
  await send(`${stay}/fechar`, inCash(2500));
  expect(await read(stay)).toMatchObject({ status: 'fechada', itens: rent, numero_venda: closing.numero_venda });
  expect(await refusalOf(`${stay}/fechar`, inCash(2500))).toBe('ESTADIA_ENCERRADA');
  await cancelSale(closing);
  expect(await read(stay)).toMatchObject({ status: 'aberta', itens: rent, total_centavos: 150_000 });

  const again = await send(`${stay}/fechar`, inCash(150_000));
  await send('/hospedagem/estadias/checkin-direto', monthly);
  await cancelSale(again);
  expect(await read(stay)).toMatchObject({ status: 'fechada', venda_status: 'cancelada' });
  const last = await send(`${stay}/fechar`, inCash(150_000));
  expect(await read(stay)).toMatchObject({ status: 'fechada', numero_venda: last.numero_venda });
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
