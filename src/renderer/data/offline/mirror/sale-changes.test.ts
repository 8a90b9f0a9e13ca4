/*
 * Checks that a sale paid or changed online reads the same once the line is cut, and that what is
 * done without a line reaches the server on replay. The tests send requests through `apiClient`
 * and cut the line, restore it or make it lose chosen requests; the order of these steps is what
 * decides which side holds which change. Helpers take amounts in centavos, while the debts read
 * back are in reais. Debts are compared by due date, here and on the server.
 */
import { afterEach, beforeEach, expect, vi } from 'vitest';
import { test as atStation } from '../../../../../testing/offline-station.ts';
import { connectToMarket } from '../../../../../testing/station-line.ts';
import type { VendaPendente } from '../../../sales/conta-receber-record.ts';
import { apiClient } from '../../api-client.ts';
import { connectClient } from '../../client-connections.ts';
import { replaySyncQueue } from '../../sync/replay-sync-queue.ts';
import { withServerRecordId } from '../../sync/server-ids.ts';
import { warmLocalCache } from '../../sync/warm-local-cache.ts';
import * as offlineRouting from '../offline-routing.ts';
import { mirrorResponseToLocalTables } from './mirror-response.ts';

connectClient({ ...offlineRouting, mirrorResponseToLocalTables });
apiClient.interceptors.request.use(withServerRecordId);

type Line = Awaited<ReturnType<typeof connectToMarket>>;

/**
 * Naming `station` makes Vitest set that fixture up first, though its value isn't used. Ana is
 * created while the line is up and starts with a credit of 50, which the tables hold as 5000
 * centavos.
 */
const test = atStation.extend<{ line: Line }>({
  line: async ({ station: _ }, use) => {
    const line = await connectToMarket();
    await post('/clientes', { id: ana, nome: 'Ana', saldo_credito: 50 });
    await use(line);
  },
});

beforeEach(() => void vi.spyOn(console, 'warn').mockReturnValue());
afterEach(() => void vi.restoreAllMocks());

const ana = '6d1f0a52-7c1e-4d0b-9a55-0f3f6a1b2c3d';
const approval = { motivo: 'O cliente desistiu da compra', senha_proprietario: 'demo1234' };

// The second case loses every GET, so the sale can't be fetched after the payment and the local
// tables have only the request and its answer to go by.
test.for([
  { name: 'is read back', loses: () => false },
  { name: 'could not be read back', loses: (request: string) => request.startsWith('get') },
])('a debt paid online that $name goes on being paid without a connection', async ({ loses }, { line, station }) => {
  const { id } = await sell({ '2099-01-10': 11_160 });
  line.loses = loses;
  await pay(id, { valor_centavos: 2000, metodo: 'pre_pago', prazo_pagamento: '2099-02-10' });

  line.cut();
  // 111.60 less the 20.00 paid leaves 91.60, and the rest has moved to the new due date.
  expect(await owedHere()).toEqual({ '2099-02-10': 91.6 });
  expect(await station.rows('movimentos_cliente')).toMatchObject([{ cliente_id: ana, valor: 2000 }]);
  // The payment was made from her credit: 5000 less 2000 centavos leaves 3000.
  expect(await station.rows('clientes')).toMatchObject([{ saldo_credito_centavos: 3000 }]);
  await pay(id, { valor_centavos: 3000, prazo_pagamento: '2099-03-10' }, '2099-02-10');

  line.restore();
  line.loses = () => false;
  // Only the payment made without a line is queued. The one made online must not be sent again, so
  // the count is 1.
  expect(await replaySyncQueue()).toMatchObject({ synced: 1, failed: 0 });
  expect(await owedThere(line)).toEqual({ '2099-03-10': 61.6 });
  // The warm-up brings in the server's rows. The sum must stay 91.60 less 30.00, so neither
  // payment may be counted twice or lost.
  await warmLocalCache();
  line.cut();
  expect(await owedHere()).toEqual({ '2099-03-10': 61.6 });
});

test('an instalment of a sale made here is found by its due date, and stays paid while the replay is half done', async ({
  line,
}) => {
  line.cut();
  const { id } = await sell({ '2099-01-10': 5000, '2099-02-10': 5000 });
  await pay(id, { valor_centavos: 5000 }, '2099-02-10');

  line.restore();
  // Lets the sale through and loses only its payment, which leaves the replay between two changes
  // that belong together.
  line.loses = (request) => request.endsWith('/abatimento');
  await replaySyncQueue();
  // A warm-up now would bring back the server's sale without the payment, so it has to refuse
  // while changes are unsent.
  await expect(warmLocalCache()).rejects.toThrow('alterações que ainda não foram enviadas');
  line.cut();
  // The instalment of February stays paid here, although the server still has it open.
  expect(await owedHere()).toEqual({ '2099-01-10': 50 });

  line.restore();
  line.loses = () => false;
  await replaySyncQueue();
  expect(await owedThere(line)).toEqual({ '2099-01-10': 50 });
});

test('money for an instalment that is gone goes to what is open on the sale', async ({ line }) => {
  const { id } = await sell({ '2099-01-10': 5000 });
  line.cut();
  // The instalment is chosen before the payment made elsewhere, so the queued request names one
  // that is gone by the time it is sent.
  await pay(id, { valor_centavos: 1000, prazo_pagamento: '2099-03-10' }, '2099-01-10');
  await line.elsewhere('POST', '/caixa/abertura', { valor: 0 });
  await line.elsewhere('POST', `/vendas/${id}/abatimento`, { valor_centavos: 2500, prazo_pagamento: '2099-02-10' });

  line.restore();
  expect(await replaySyncQueue()).toMatchObject({ synced: 1, failed: 0 });
  // 50.00 less 25.00 paid elsewhere and 10.00 paid here leaves 15.00, due on the date that the
  // later arrival asked for.
  expect(await owedThere(line)).toEqual({ '2099-03-10': 15 });
});

type Sale = { id: string; itens: { id: string }[]; pagamentos: { id: string }[] };

// Each case gives the centavos owed and paid at the sale, and the change to make. The correction
// takes the first payment, which is the cash one because `sell` puts paid money ahead of
// instalments.
test.for<[string, { owed?: number; paid?: number }, (sale: Sale) => Promise<unknown>]>([
  ['cancelled', { owed: 5000, paid: 1000 }, ({ id }) => post(`/vendas/${id}/cancelar`, approval)],
  ['refunded', { paid: 1000 }, ({ id }) => post(`/vendas/${id}/estorno`, { clienteId: ana })],
  [
    'cut short',
    { owed: 5000 },
    ({ id, itens }) => post(`/vendas/${id}/itens/cancelar`, { ...approval, item_ids: [itens[0]?.id] }),
  ],
  [
    'corrected',
    { owed: 5000, paid: 1000 },
    ({ id, pagamentos }) =>
      apiClient.patch(`/vendas/${id}/pagamentos/${pagamentos[0]?.id}/forma`, { ...approval, metodo: 'pix' }),
  ],
])('a sale %s online reads the same without a connection', async ([, { owed, paid }, change], { line }) => {
  const sale = await sell(
    owed ? { '2099-01-10': owed } : {},
    paid ? [{ metodo: 'dinheiro', valor_centavos: paid }] : [],
  );
  // Gathers what a user would see of the sale, along with Ana's credit, which a change to the sale
  // can move too. It is called with the line up and again with it cut.
  const shown = async () => {
    const { valorTotal, valorPendente, itens, pagamentos } = await get(`/vendas/${sale.id}`);
    const paid = pagamentos.map(({ id, metodo, valor, statusPagamento }: never) => [
      id,
      metodo,
      valor,
      statusPagamento,
    ]);
    return [valorTotal, valorPendente, itens.length, paid, (await get(`/clientes/${ana}`)).saldo_credito];
  };
  const before = await shown();
  await line.elsewhere('POST', '/caixa/abertura', { valor: 0 });
  await change(sale);
  const online = await shown();
  line.cut();
  expect(await shown()).toEqual(online);
  // Without this, a change that did nothing would pass as well.
  expect(online).not.toEqual(before);
});

test.for(['before', 'after'])(
  'a consumer named %s the replay of a sale made here reaches the server',
  async (when, { line }) => {
    line.cut();
    const { id } = await sell({}, [{ metodo: 'pix', valor_centavos: 1000 }], null);
    const name = async () => {
      await apiClient.patch(`/vendas/${id}/consumidor`, { nome_consumidor: 'Rui' });
      await apiClient.patch(`/vendas/${id}/cliente`, { cliente_id: ana });
    };
    // Named before the replay, the buyer waits in the queue with the sale. Named after it, the
    // requests still use the id that the sale was given here, and must find the server's sale all
    // the same.
    if (when === 'before') await name();
    line.restore();
    await replaySyncQueue();
    if (when === 'after') await name();

    // The sale is found by name, and the read without a line then uses the id that the server
    // answers.
    const [there] = (await line.elsewhere('GET', '/vendas/search?q=Rui')).body;
    expect(there).toMatchObject({ nomeConsumidor: 'Rui', clienteId: ana });
    line.cut();
    expect(await get(`/vendas/${there.id}`)).toMatchObject({ nomeConsumidor: 'Rui', clienteId: ana });
  },
);

/**
 * Keys are due dates and values are centavos. Without instalments the sale is paid in full by
 * `paid`, and a null customer makes it a sale to nobody known.
 */
async function sell(instalments: Record<string, number>, paid: object[] = [], cliente_id: string | null = ana) {
  const owed = Object.entries(instalments).map(([prazo_pagamento, valor_centavos]) => ({
    metodo: 'prazo',
    valor_centavos,
    prazo_pagamento,
  }));
  const pagamentos = [...paid, ...owed] as typeof owed;
  const total = pagamentos.reduce((sum, { valor_centavos }) => sum + valor_centavos, 0);
  // Two items, so that one can be cancelled and the sale still has another. A total of 11160 gives
  // two of 5580; an odd total would give half centavos.
  const half = { descricao: 'Avulso', quantidade: 1, valor_unitario_centavos: total / 2, total_centavos: total / 2 };
  return (await post('/vendas', { cliente_id, total: total / 100, items: [half, half], pagamentos })).venda as Sale;
}

/** The instalment of that day, as the screen would name it. */
async function pay(vendaId: string, payment: object, due?: string): Promise<void> {
  const open = due ? openPayments(await get(`/vendas/pending/${ana}`)) : [];
  // Without `due`, or when no open instalment has that date, the id stays undefined and the
  // payment names no instalment.
  const pagamento_id = open.find(({ prazoPagamento }) => prazoPagamento === due)?.id;
  await post(`/vendas/${vendaId}/abatimento`, { metodo: 'dinheiro', pagamento_id, ...payment });
}

async function owedHere() {
  return byDueDate(await get(`/vendas/pending/${ana}`));
}

/**
 * Asks the server without going through the station's client, so local rows can't answer in its
 * place.
 */
async function owedThere({ elsewhere }: Line) {
  return byDueDate((await elsewhere('GET', `/vendas/pending/${ana}`)).body);
}

function byDueDate(sales: VendaPendente[]): Record<string, number> {
  const owed: Record<string, number> = {};
  for (const { prazoPagamento, saldo } of openPayments(sales)) {
    // Instalments due on the same day add up, even when they belong to different sales.
    owed[String(prazoPagamento)] = (owed[String(prazoPagamento)] ?? 0) + saldo;
  }
  return owed;
}

function openPayments(sales: VendaPendente[]) {
  return sales.flatMap(({ pagamentos }) => pagamentos.filter(({ status }) => status === 'pendente'));
}

async function get(path: string) {
  return (await apiClient.get(path)).data;
}

async function post(path: string, body: object) {
  return (await apiClient.post(path, body)).data;
}
