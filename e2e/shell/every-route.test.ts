import { join } from 'node:path';
import type { Page, Request } from '@playwright/test';
import { demoId } from '../../server/demo/demo-id.ts';
import {
  assistencia,
  bar,
  barbearia,
  demoEmpresa,
  locacao,
  mercado,
  oficina,
  pousada,
} from '../../server/demo/empresas.ts';
import { icaro } from '../../server/staff/demo/barbearia.ts';
import { publicRoutes } from '../../src/renderer/shell/routing/public-routes.ts';
import { apiAs, apiWithoutLogin } from '../../testing/browser/api.ts';
import { findBarriers } from '../../testing/browser/barriers.ts';
import { orderSkewers } from '../../testing/browser/delivery-orders.ts';
import { startSynchronisedHost } from '../../testing/browser/desktop-settings.ts';
import { takeFaults } from '../../testing/browser/faults.ts';
import { expect, test } from '../../testing/browser/fixtures.ts';
import { loadInPage } from '../../testing/browser/in-page.ts';
import { openAs, submitLogin } from '../../testing/browser/log-in.ts';
import { test as desktopTest } from '../../testing/browser/stoppable-server.ts';

// Follows the route tables themselves: a new screen is visited without a word here, unless its path has a parameter.

declare const tested: typeof import('../../testing/pages/screen-paths-page.ts');

/** Where a screen has something to show; any other is opened in the market. */
const businesses: Record<string, string> = {
  '/comandas': bar,
  '/cozinha': bar,
  '/delivery': bar,
  '/catalogo': demoEmpresa('loja'),
  '/orcamentos': oficina,
  '/orcamentos/novo': oficina,
  '/ordens-servico': assistencia,
  '/ordens-servico/criar': assistencia,
  '/pedidos': assistencia,
  '/colaboradores/:id': barbearia,
  '/agendamento': barbearia,
  '/agendamento/lista': barbearia,
  '/agendamento/colaborador/:colaboradorId/servicos': barbearia,
  '/contratos': locacao,
  '/hospedagem': pousada,
};

const nowhere = '/nenhuma-tela';
const notFound = '404 Página Não Encontrada';
const needsServer = 'Indisponível offline';

const addresses: Record<string, string> = {
  '*': nowhere,
  '/colaboradores/:id': `/colaboradores/${icaro}`,
  '/agendamento/colaborador/:colaboradorId/servicos': `/agendamento/colaborador/${icaro}/servicos`,
  '/catalogo/:slug': '/catalogo/varal-de-linho',
  '/mesa/:mesaId': `/mesa/${demoId('mesa', '3')}`,
  '/agendar/:empresaSlug': '/agendar/figueira-torta',
  '/agendar/:empresaSlug/meus-agendamentos': '/agendar/figueira-torta/meus-agendamentos',
  '/agendar/:empresaSlug/servico/:servicoId': `/agendar/figueira-torta/servico/${demoId('servico', `${barbearia} Barba`)}`,
  '/delivery/:empresaSlug': '/delivery/tamarindo',
};

/** What the owner finds in place of a screen. */
const refusals: Record<string, string> = { '*': notFound, '/meus-recebimentos': 'Acesso Negado' };

/** No menu has this address, so nothing refuses it without the server: the screen itself says what it could not read. */
const unguarded = '/agendamento/colaborador/:colaboradorId/servicos';

for (const viewport of [
  { width: 1366, height: 768 },
  { width: 390, height: 844 },
]) {
  test.describe(`${viewport.width} px wide`, () => {
    // Text that fades in is pale for a while.
    test.use({ viewport, contextOptions: { reducedMotion: 'reduce' } });

    test.beforeEach(({ page }) => page.addInitScript(forgetLaterFunctions));

    test('every screen opens', async ({ page }) => {
      test.slow();
      await openAs(page, 'demo');
      const expectScreen = watchScreens(page);
      for (const path of await screenPaths(page)) {
        await page.evaluate((company) => localStorage.setItem('companyId', company), businesses[path] ?? mercado);
        await page.goto(addressOf(path).slice(1));
        await expectScreen(path);
        expect.soft(await findBarriers(page), path).toEqual([]);
      }
    });

    test("every page for a business's customers opens", openCustomersPages);
  });
}

for (const [how, refuse] of Object.entries({ 'refuses storage': refuseStorage, 'has no room left': fillStorage })) {
  test(`a browser that ${how} opens every page for customers, and the login says what it lacks`, async ({
    page,
    server,
  }) => {
    await page.addInitScript(refuse);
    await openCustomersPages({ page, server });
    await page.goto('');
    await submitLogin(page, 'demo');
    await expect(page.getByRole('alert')).toContainText('O navegador não guardou o login.');
  });
}

desktopTest(
  'every screen opens in the desktop edition, and without the server it works or says that it needs one',
  async ({ ownServer }, { outputDir }) => {
    desktopTest.slow();
    const owner = await apiAs('demo', ownServer.address);
    await owner('POST', '/auth/salvar-ultima-empresa', { empresa_id: barbearia });
    const userData = join(outputDir, 'user-data');
    const { page, kill } = await startSynchronisedHost({ userData, server: ownServer.address });
    const paths = await screenPaths(page);
    await page.reload();

    const expectScreen = watchScreens(page);
    const goTo = (address: string) => page.evaluate((hash) => location.assign(hash), `#${address}`);
    const visitAll = async (isOffline: boolean) => {
      for (const path of paths) {
        // A screen stays until the next has been loaded: this one tells the two apart.
        await goTo(nowhere);
        await expect(page.getByText(notFound)).toBeVisible();
        await goTo(addressOf(path));
        await expectScreen(path, isOffline);
      }
    };
    await visitAll(false);

    await goTo('/');
    await ownServer.stop();
    const offline = page.getByText('Offline', { exact: true });
    await expect(offline).toBeVisible({ timeout: 20_000 });
    // Forgets what the screens have just read.
    await page.reload();
    await expect(offline).toBeVisible({ timeout: 20_000 });
    await visitAll(true);
    await kill();
  },
);

async function openCustomersPages({ page, server }: { page: Page; server: string }): Promise<void> {
  const { id, tracking_code, tracking_token } = await orderSkewers(apiWithoutLogin(server));
  const tracked = {
    '/delivery/rastreamento/:trackingCode': `/delivery/rastreamento/${tracking_code}`,
    '/delivery/rastreamento/:pedidoId/:empresaSlug': `/delivery/rastreamento/${id}/tamarindo?token=${tracking_token}`,
  };
  const expectScreen = watchScreens(page);
  for (const { path } of publicRoutes) {
    await page.goto(addressOf(path, tracked).slice(1));
    await expectScreen(path);
    await expect.soft(page.getByText(/Tent[ae]r? novamente/i), path).toHaveCount(0);
    expect.soft(await findBarriers(page), path).toEqual([]);
  }
}

/** Runs in the page, as does the next: Chrome without cookies, and some apps that open links in a chat. */
function refuseStorage() {
  const get = () => {
    throw new DOMException('Access is denied for this document.', 'SecurityError');
  };
  for (const place of ['localStorage', 'sessionStorage']) Object.defineProperty(window, place, { get });
}

function fillStorage() {
  Storage.prototype.setItem = () => {
    throw new DOMException('The quota has been exceeded.', 'QuotaExceededError');
  };
}

/** Runs in the page: Chrome 109, the last one for Windows 7 and 8.1, has none of these. */
function forgetLaterFunctions() {
  const iterators = Object.getPrototypeOf(Object.getPrototypeOf([].values()));
  const later: [object, string[]][] = [
    [iterators, ['every', 'filter', 'find', 'flatMap', 'forEach', 'map', 'reduce', 'some', 'toArray']],
    [AbortSignal, ['any']],
    [Array, ['fromAsync']],
    [Array.prototype, ['toReversed', 'toSorted', 'toSpliced', 'with']],
    [Map, ['groupBy']],
    [Object, ['groupBy']],
    [Promise, ['try', 'withResolvers']],
    [Set.prototype, ['difference', 'intersection', 'isDisjointFrom', 'isSubsetOf', 'isSupersetOf', 'union']],
    [URL, ['canParse', 'parse']],
  ];
  for (const [owner, names] of later) for (const name of names) Reflect.deleteProperty(owner, name);
}

function addressOf(path: string, more: Record<string, string> = {}): string {
  const address = addresses[path] ?? more[path] ?? path;
  if (address.includes('/:')) throw new Error(`Which address of the demonstration has the form ${path}?`);
  return address;
}

/** Leaves a second copy of the interface's foundations in the page, until it is loaded anew. */
async function screenPaths(page: Page): Promise<string[]> {
  await loadInPage(page, 'screen-paths-page.ts', { withoutLazyParts: true });
  return page.evaluate(() => tested.screenPaths);
}

/** The function that it answers goes on after a fault, so that one run tells them all. */
function watchScreens(page: Page) {
  const unanswered = new Set<Request>();
  page.on('request', (request) => request.url().includes('/api/') && unanswered.add(request));
  for (const end of ['requestfinished', 'requestfailed'] as const) {
    page.on(end as 'requestfinished', (request) => unanswered.delete(request));
  }

  return async (path: string, isOffline = false) => {
    const expected = refusals[path];
    let seen = await page.evaluate(look);
    await expect(async () => {
      seen = await page.evaluate(look);
      const isThere = seen.text !== '' && (expected === notFound || !seen.text.startsWith(notFound));
      expect({ isThere, isLoading: seen.isLoading, unanswered: unanswered.size }, `${path}: ${seen.text}`).toEqual({
        isThere: true,
        isLoading: false,
        unanswered: 0,
      });
    }).toPass({ intervals: [50], timeout: 20_000 });

    const { text, isTooWide } = seen;
    const failures = isOffline && path === unguarded ? [] : seen.failures;
    const refusal = [notFound, needsServer, 'Acesso Negado'].find((title) => text.startsWith(title));
    const isExpected = refusal === expected || (isOffline && refusal === needsServer);
    expect
      .soft({ refusal: isExpected ? undefined : refusal, failures, isTooWide, faults: takeFaults() }, path)
      .toEqual({ failures: [], isTooWide: false, faults: [] });
  };
}

/** Runs in the page. */
function look() {
  const main = document.querySelector('main');
  const text = main?.textContent.trim().replace(/\s+/g, ' ') ?? '';
  const alerts = [...document.querySelectorAll('[role=alert]')].map((alert) => alert.textContent);
  const pageBoxes = document.querySelectorAll('main, :has(main), [data-page-scroll]');
  return {
    text: text.slice(0, 100),
    isLoading:
      /Carregando|Verificando|Atualizando/.test(text) ||
      document.querySelector('[role=status][aria-label^=Carregando]') !== null,
    failures: alerts.filter((alert) => /Tentar novamente/i.test(alert)),
    isTooWide: [...pageBoxes].some((box) => box.scrollWidth > box.clientWidth),
  };
}
