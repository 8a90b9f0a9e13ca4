import { demoId } from '../../server/demo/demo-id.ts';
import { mercado } from '../../server/demo/empresas.ts';
import { instantOf } from '../../src/renderer/data/time-order.ts';
import type { DesktopHost } from '../../testing/browser/desktop-host.ts';
import { startStation } from '../../testing/browser/desktop-station.ts';
import { expect } from '../../testing/browser/fixtures.ts';
import { test as base } from '../../testing/browser/stoppable-server.ts';

declare const tested: typeof import('../../testing/pages/data-access-page.ts');

// biome-ignore lint/suspicious/noExplicitAny: the answers of many resources, each read in one place.
type Answer = any;
type Ask = (method: string, url: string, data?: object) => Promise<Answer>;

interface Station {
  /** Through `apiClient`, as a screen asks. */
  ask: Ask;
  /** With the server when it is there, which begins a sync run. */
  logIn(): Promise<void>;
  /** Waits for the sync run under way, or makes one. */
  sync(): Promise<void>;
  /** Stops the server and logs in without it. */
  cutOff(): Promise<void>;
  killAndStart(): Promise<void>;
  /** The kinds of the changes that wait for the server, each with its last error. */
  unsent(): Promise<string[]>;
  /** The books as the server has them, and as the station has them without the server. */
  expectBooks(expected: Books): Promise<void>;
}

const test = base.extend<{ station: Station }>({
  station: async ({ ownServer }, use, { outputDir }) => {
    let host: DesktopHost = await startStation(outputDir, ownServer.address);
    const station: Station = {
      ask: (method, url, data) =>
        host.page.evaluate(async (request) => (await tested.apiClient.request(request)).data, { method, url, data }),
      logIn: () => host.page.evaluate(async () => void (await tested.loginWithOfflineFallback('demo', 'demo1234'))),
      sync: () => host.page.evaluate(() => tested.runDesktopSync()),
      cutOff: async () => {
        await ownServer.stop();
        await station.logIn();
        expect(await host.page.evaluate(() => tested.isOfflineSession())).toBe(true);
      },
      killAndStart: async () => {
        await host.kill();
        host = await startStation(outputDir, ownServer.address);
      },
      unsent: async () => {
        const table = 'sincronizador_dados_offline';
        const queue = await host.page.evaluate((table) => tolvarinDesktop?.readOfflineTables({ table }), table);
        const open = queue?.filter(({ status }) => status !== 'sincronizado') ?? [];
        return open.map(({ tipo, ultimo_erro }) => [tipo, ultimo_erro].filter(Boolean).join(': '));
      },
      expectBooks: async (expected) => {
        expect(await station.unsent()).toEqual([]);
        expect(await readBooks(station.ask), 'on the server').toEqual(expected);
        await station.cutOff();
        expect(await readBooks(station.ask), 'on the station').toEqual(expected);
      },
    };
    await station.logIn();
    await host.page.evaluate((id) => tested.selecionarEmpresa(id), mercado);
    await station.sync();
    await use(station);
    await host.kill();
  },
});

// One of them starts the host six times.
test.describe.configure({ timeout: 600_000 });

test('a day without the server reaches it once, with its times', async ({ station, ownServer }) => {
  const { ask } = station;
  await station.cutOff();
  // Quotes tell their time in whole seconds.
  const began = new Date().setMilliseconds(0);
  await serveTheDay(ask);
  const ended = Date.now();
  // The stock of a closed comanda waits for the server.
  expect(await readBooks(ask)).toEqual({ ...booksOfTheDay, estoque: { arroz: 61, misto: 50 } });

  await ownServer.restart();
  await station.logIn();
  await station.sync();

  const times = await timesSince(ask, began);
  expect(Object.values(times).map(({ length }) => length)).not.toContain(0);
  for (const [table, list] of Object.entries(times)) {
    expect([table, list.filter((time) => time > ended)]).toEqual([table, []]);
  }
  await station.expectBooks(booksOfTheDay);
});

test('a change counts once though the host is killed before its answer', async ({ station, ownServer }) => {
  await station.cutOff();
  await serveTheDay(station.ask);

  for (const [kind, path] of [
    ['caixa_abertura', /caixa\/abertura$/],
    ['venda_criar', /vendas$/],
    ['cliente_credito_carregar', /credit$/],
    ['comanda_item_adicionar', /itens\/lote$/],
    ['comanda_fechar', /fechar$/],
  ] as const) {
    await ownServer.restart();
    const taken = ownServer.holdAnswer(path);
    await station.logIn();
    await taken;
    await station.killAndStart();
    expect((await station.unsent())[0]).toBe(kind);

    // Half a replay neither opens the comanda again nor gives the spent credit back.
    await station.cutOff();
    const { vendas, comandas, credito } = booksOfTheDay;
    expect(await readBooks(station.ask), `with ${kind} unanswered`).toMatchObject({ vendas, comandas, credito });
  }
  await ownServer.restart();
  await station.logIn();
  await station.sync();
  await station.expectBooks(booksOfTheDay);
});

test('a change counts once though its answer is lost on a line that stays up', async ({ station, ownServer }) => {
  await serveTheDay(async (method, url, data) => {
    ownServer.loseAnswers(/./);
    const answer = await station.ask(method, url, data);
    ownServer.loseAnswers(null);
    // A sync that finds a change which was queued meanwhile stops, and the next one sends it.
    const unsent = () =>
      station
        .sync()
        .catch(() => undefined)
        .then(station.unsent);
    if (method === 'post') await expect.poll(unsent, { timeout: 60_000 }).toEqual([]);
    return answer;
  });
  await station.expectBooks(booksOfTheDay);
});

const arroz = demoId('produto', `${mercado} Arroz Branco 5 kg`);
const misto = demoId('produto', `${mercado} Misto Quente`);
const caio = demoId('cliente', `${mercado} Caio Fontana`);

async function serveTheDay(ask: Ask): Promise<void> {
  await ask('post', '/caixa/abertura', { valor: 100 });
  await ask('post', '/vendas', saleOfRice(1, { metodo: 'dinheiro', recebido_centavos: 2790 }));
  const prazo_pagamento = '2099-01-10';
  await ask('post', '/vendas', saleOfRice(2, { metodo: 'prazo', prazo_pagamento }));
  const [debt] = await ask('get', `/vendas/pending/${caio}`);
  const pagamento_id = debt.pagamentos[0].id;
  const payment = { valor_centavos: 2000, metodo: 'dinheiro', pagamento_id, prazo_pagamento };
  await ask('post', `/vendas/${debt.id}/abatimento`, payment);
  await ask('post', `/clientes/${caio}/credit`, { amount: 5000, paymentMethod: 'pix' });

  const comanda = await ask('post', '/comandas', { cliente_nome: 'Mesa da janela' });
  const sandwiches = { produto_id: misto, descricao: 'Misto Quente', quantidade: 2, valor_unitario_centavos: 1200 };
  const coffee = { descricao: 'Cafezinho', quantidade: 1, valor_unitario_centavos: 600 };
  await ask('post', `/comandas/${comanda.id}/itens/lote`, { itens: [sandwiches, coffee] });
  const fromCredit = { metodo: 'pre_pago', valor_centavos: 3000, recebido_centavos: 3000, cliente_id: caio };
  await ask('post', `/comandas/${comanda.id}/fechar`, { pagamentos: [fromCredit] });

  const line = { produto_id: arroz, descricao: 'Arroz Branco 5 kg', quantidade: 10, preco_unitario_centavos: 2790 };
  await ask('post', '/orcamentos', { cliente_id: caio, itens: [line] });
  const [quote] = await quotesOfCaio(ask);
  await ask('patch', `/orcamentos/${quote.id}/status`, { status: 'aprovado' });
  await ask('post', '/caixa/saida', { valor: 15, observacoes: 'Gelo' });
}

function saleOfRice(quantidade: number, payment: object): object {
  const total_centavos = quantidade * 2790;
  const item = { produto_id: arroz, descricao: 'Arroz', quantidade, valor_unitario_centavos: 2790, total_centavos };
  return {
    cliente_id: caio,
    total: total_centavos / 100,
    items: [item],
    pagamentos: [{ valor_centavos: total_centavos, ...payment }],
  };
}

type Books = Awaited<ReturnType<typeof readBooks>>;

const booksOfTheDay: Books = {
  caixa: { status: 'aberto', valorAbertura: 100, totalSaidas: 15, totalVendas: 27.9, cargasCredito: 50 },
  vendas: [30, 55.8, 27.9],
  dividas: [35.8],
  recebimentosDeDividas: [expect.objectContaining({ total: 20 })],
  credito: 2000,
  recargas: [5000],
  comandas: [{ status: 'fechada', itens: ['Cafezinho', 'Misto Quente'] }],
  orcamentos: [{ status: 'aprovado', itens: 1 }],
  estoque: { arroz: 61, misto: 48 },
};

/** What the screens would show of the day. */
async function readBooks(ask: Ask) {
  const get = (url: string) => ask('get', url);
  const list = async (url: string): Promise<Answer[]> => get(url);
  const { valorAbertura, totalSaidas, totalVendas, cargasCredito, recebimentosDeDividas } = await get('/caixa/resumo');
  const comandas = await list('/comandas?include_itens=true');
  const movements = await list(`/clientes/${caio}/credit/movements`);
  const quotes = await Promise.all((await quotesOfCaio(ask)).map(({ id }) => get(`/orcamentos/${id}`)));
  const stockOf = async (name: string) => (await get(`/produtos?search=${name}`)).data[0].estoque;
  return {
    caixa: { status: (await get('/caixa/status')).status, valorAbertura, totalSaidas, totalVendas, cargasCredito },
    vendas: (await list(`/vendas/search?clienteId=${caio}`)).map(({ valorTotal }) => valorTotal),
    dividas: (await list(`/vendas/pending/${caio}`)).map(({ valorPendente }) => valorPendente),
    recebimentosDeDividas,
    credito: (await get(`/clientes/${caio}`)).saldo_credito_centavos,
    recargas: movements.filter(({ tipo }) => tipo === 'recarga').map(({ valor_centavos }) => valor_centavos),
    comandas: comandas.map(({ status, itens }) => ({
      status,
      itens: itens.map(({ descricao }: Answer) => descricao).toSorted(),
    })),
    orcamentos: quotes.map(({ status, itens }) => ({ status, itens: itens.length })),
    estoque: { arroz: await stockOf('Arroz Branco'), misto: await stockOf('Misto Quente') },
  };
}

async function quotesOfCaio(ask: Ask): Promise<Answer[]> {
  const { data } = await ask('get', '/orcamentos');
  return data.filter(({ cliente_id }: Answer) => cliente_id === caio);
}

/** When the server says that its newer records were made, by table. */
async function timesSince(ask: Ask, began: number): Promise<Record<string, number[]>> {
  const times: Record<string, number[]> = {};
  for (const [resource, tables] of Object.entries({
    caixa: ['movimentos_caixa'],
    vendas: ['vendas', 'usuario_pagamentos_venda'],
    clientes: ['movimentos_cliente', 'movimentos_credito_cliente'],
    comandas: ['comandas', 'itens_comanda'],
    orcamentos: ['orcamentos'],
  })) {
    const stored = (await ask('get', `/sync/${resource}`)).tables;
    for (const table of tables) {
      times[table] = stored[table]
        .map(({ criado_em }: Answer) => instantOf(criado_em))
        .filter((time: number) => time >= began);
    }
  }
  return times;
}
