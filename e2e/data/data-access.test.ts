import type { Page } from '@playwright/test';
import { mercado } from '../../server/demo/empresas.ts';
import type { Store } from '../../server/frame/store.ts';
import { resources } from '../../server/resources.ts';
import { sessoes } from '../../server/shell/records/sessoes.ts';
import { caixa } from '../../server/staff/demo/colaboradores.ts';
import { colaboradores } from '../../server/staff/records/colaboradores.ts';
import { allowFault, watchUnknownCalls } from '../../testing/browser/faults.ts';
import { test as base, expect, interfaceFolder } from '../../testing/browser/fixtures.ts';
import { loadInPage } from '../../testing/browser/in-page.ts';
import { createDemoServer } from '../../testing/demo-server.ts';

declare const tested: typeof import('../../testing/pages/data-access-page.ts');

/** The data of the test's server. */
let store: Store;

const test = base.extend<{ server: string }>({
  // biome-ignore lint/correctness/noEmptyPattern: Playwright reads the fixtures a function needs from its pattern.
  server: async ({}, use) => {
    const keepStore = (context: { store: Store }) => {
      store = context.store;
    };
    const server = watchUnknownCalls(createDemoServer({ interfaceFolder, resources: [...resources, keepStore] }));
    await use(await server.listen({ port: 0, host: 'localhost' }));
    await server.close();
  },
});

/** A page of the server's that shows nothing, with the data access in it. */
async function openDataAccess(page: Page): Promise<void> {
  await page.goto('/api/health');
  await loadInPage(page, 'data-access-page.ts');
}

async function logIn(page: Page, user: string): Promise<void> {
  await page.evaluate((name) => tested.loginWithOfflineFallback(name, 'demo1234'), user);
}

test.beforeEach(({ page }) => openDataAccess(page));

test('a refused login says why and begins no session', async ({ page }) => {
  const refusal = (user: string, password = 'demo1234') =>
    page.evaluate(
      ([name = '', senha = '']) =>
        tested.loginWithOfflineFallback(name, senha).then(
          () => 'aceito',
          ({ response }) => `${response.status} ${response.data.erro}`,
        ),
      [user, password],
    );

  expect(await refusal('ninguem')).toBe('401 USUARIO_NAO_ENCONTRADO');
  expect(await refusal('demo', 'outra')).toBe('401 SENHA_INCORRETA');
  store.everything.update(colaboradores, caixa, { bloqueado: true });
  expect(await refusal('caixa')).toBe('403 USUARIO_BLOQUEADO');
  store.everything.update(colaboradores, caixa, { bloqueado: false, ativo: false });
  expect(await refusal('caixa')).toBe('403 USUARIO_INATIVO');
  for (let attempt = 0; attempt < 9; attempt++) await refusal('ninguem');
  expect(await refusal('ninguem')).toBe('429 MUITAS_TENTATIVAS');
  expect(await page.evaluate(() => tested.isLoggedIn())).toBe(false);
});

test('a refused permission is explained and leaves the session alone', async ({ page }) => {
  await logIn(page, 'gerente');
  const refusal = () => page.evaluate(() => tested.excluirConta().catch(({ response }) => response.data));

  expect(await refusal()).toMatchObject({ erro: 'PERMISSAO_NEGADA', mensagem: expect.stringContaining('permissão') });
  await page.route('**/api/auth/conta', (route) => route.fulfill({ status: 403 }));
  expect(await refusal()).toEqual({
    erro: 'PERMISSAO_NEGADA',
    mensagem: 'Voce nao tem permissao para realizar esta acao.',
  });
  expect(await page.evaluate(() => tested.isLoggedIn())).toBe(true);
});

test('a failure without words from the server is told in Portuguese', async ({ page }) => {
  await logIn(page, 'demo');
  await page.route('**/api/sem-rede', (route) => route.abort());
  await page.route('**/api/sem-resposta', () => {});
  await page.route('**/api/em-manutencao', (route) => route.fulfill({ status: 502, body: '<h1>Bad Gateway</h1>' }));
  await page.route('**/api/grande-demais', (route) => route.fulfill({ status: 413 }));
  const told = (path: string, timeout = 0) =>
    page.evaluate((call) => tested.apiClient.get(call.path, call).catch(({ message }) => message), { path, timeout });

  expect(await told('sem-rede')).toContain('Não conseguimos conectar ao servidor.');
  expect(await told('sem-resposta', 1)).toContain('O servidor demorou demais para responder.');
  expect(await told('em-manutencao')).toContain('O servidor está com problemas (código 502).');
  expect(await told('grande-demais')).toBe('A solicitação foi recusada (código 413).');
  await page.evaluate(() => localStorage.setItem('token', 'tnleqjo-efohwfy-dsxrolh'));
  expect(await told('/contas-pagar')).toBe('Esta ação precisa de conexão com o servidor.');
});

test('requests name the login, the company and the station, those of the storefront only the login', async ({
  page,
}) => {
  // Only what is sent matters here, not whether the storefront answers.
  allowFault(/delivery\/publico\/loja/);
  await logIn(page, 'demo');
  await page.evaluate((id) => tested.selecionarEmpresa(id), mercado);
  const [token, station] = await page.evaluate(() => [localStorage.token, localStorage.tolvarin_device_id]);

  const headersOf = async (path: string, headers = {}) => {
    const [request] = await Promise.all([
      page.waitForRequest((sent) => sent.url().endsWith(path) && sent.method() === 'GET'),
      page.evaluate(([to, own]) => tested.apiClient.get(to, { headers: own }).catch(() => null), [
        path,
        headers,
      ] as const),
    ]);
    const { authorization, 'x-company-id': company, 'x-station-id': stationId } = await request.allHeaders();
    return [authorization, company, stationId];
  };
  expect(await headersOf('auth/user')).toEqual([`Bearer ${token}`, mercado, station]);
  expect(await headersOf('/delivery/publico/loja')).toEqual([`Bearer ${token}`, undefined, undefined]);
  expect(await headersOf('/avisos', { Authorization: 'Bearer outro' })).toEqual(['Bearer outro', mercado, station]);
});

for (const { name, breakSession, logoutCalls } of [
  {
    name: 'ended elsewhere',
    breakSession: async () => {
      for (const { id } of store.everything.list(sessoes)) store.everything.remove(sessoes, id);
    },
    logoutCalls: 1,
  },
  {
    name: 'expired',
    breakSession: async () => {
      const longAgo = { ultima_atividade: new Date(0).toISOString() };
      for (const { id } of store.everything.list(sessoes)) store.everything.update(sessoes, id, longAgo);
    },
    logoutCalls: 0,
  },
]) {
  test(`requests that fail together end a session once that was ${name}`, async ({ page }) => {
    await logIn(page, 'demo');
    await breakSession();

    const seen = { logoutCalls: 0, endings: 0, entries: 0 };
    page.on('request', (request) => {
      if (request.url().endsWith('auth/logout')) seen.logoutCalls++;
    });
    await page.exposeFunction('countEnding', () => seen.endings++);
    // An empty answer keeps the browser on this page, where every failure arrives.
    await page.route('**/sistema/', (route) => {
      seen.entries++;
      return route.fulfill({ status: 204 });
    });
    await page.evaluate(async () => {
      addEventListener('tolvarin-auth-changed', () => Reflect.get(globalThis, 'countEnding')());
      const requests = ['auth/user', 'auth/user', 'auth/menus', 'auth/sessions', 'auth/sessions'];
      await Promise.allSettled(requests.map((path) => tested.apiClient.get(path)));
    });

    await expect.poll(() => seen).toEqual({ logoutCalls, endings: 1, entries: 1 });
    expect(await page.evaluate(() => tested.isLoggedIn())).toBe(false);
  });
}

test('a logout in another window ends the session here, with all that was read in it', async ({ page, context }) => {
  await logIn(page, 'demo');
  await page.evaluate(() => {
    tested.queryClient.setQueryData(['clientes'], ['Ana']);
    Object.assign(localStorage, { caixaConfirmed: 'true', 'posRascunhoAtual:sem_empresa': '{}' });
  });
  const other = await context.newPage();
  await openDataAccess(other);
  const station = await other.evaluate(() => localStorage.tolvarin_device_id);
  await other.evaluate(() => void tested.logout());
  await other.waitForURL('**/sistema/');

  await expect.poll(() => page.evaluate(() => tested.queryClient.getQueryData(['clientes']))).toBeUndefined();
  expect(await page.evaluate(() => tested.isLoggedIn())).toBe(false);
  const { tolvarin_print_config_version: _, ...stored } = await page.evaluate(() => ({ ...localStorage }));
  expect(stored).toEqual({ tolvarin_device_id: station });
});

test('in an offline session only what the offline layer takes is answered, also when it finds nothing', async ({
  page,
}) => {
  await logIn(page, 'demo');
  const answers = await page.evaluate(async () => {
    localStorage.setItem('token', 'tnleqjo-efohwfy-dsxrolh');
    tested.connectClient({
      attachOfflineReadAdapter: async (request) => {
        if (!request.url?.startsWith('/produtos/barcode/')) return request;
        const answer = { data: { data: null }, status: 404, statusText: 'Not Found', headers: {} };
        return Object.assign(request, {
          __offlineResolved: true,
          adapter: async () => ({ ...answer, config: request }),
        });
      },
    });
    const get = (path: string, headers = {}) =>
      tested.apiClient.get(path, { headers }).then(
        ({ status }) => `respondido ${status}`,
        ({ code, response }) => `falhou ${response?.status ?? code}`,
      );
    return Promise.all([get('/produtos/barcode/789'), get('auth/user'), get('auth/user', { 'x-bypass-offline': '1' })]);
  });
  expect(answers).toEqual(['respondido 404', 'falhou ERR_CANCELED', 'falhou 401']);
  expect(await page.evaluate(() => tested.isLoggedIn())).toBe(true);
});
