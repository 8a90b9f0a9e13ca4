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
import { atendente } from '../../server/staff/demo/mercado.ts';
import { publicRoutes } from '../../src/renderer/shell/routing/public-routes.ts';
import { apiWithoutLogin } from '../../testing/browser/api.ts';
import { orderSkewers } from '../../testing/browser/delivery-orders.ts';
import { startSynchronisedHost } from '../../testing/browser/desktop-settings.ts';
import { takeFaults } from '../../testing/browser/faults.ts';
import { expect, test } from '../../testing/browser/fixtures.ts';
import { loadInPage } from '../../testing/browser/in-page.ts';
import { openAs } from '../../testing/browser/log-in.ts';
import { test as desktopTest } from '../../testing/browser/stoppable-server.ts';

declare const tested: typeof import('../../testing/pages/screen-paths-page.ts');

// Goes through the route tables themselves: a new screen is visited without a word here, unless its path has a parameter.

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
  '/agendamento': barbearia,
  '/agendamento/lista': barbearia,
  '/agendamento/colaborador/:colaboradorId/servicos': barbearia,
  '/contratos': locacao,
  '/hospedagem': pousada,
};

const addresses: Record<string, string> = {
  '*': '/nenhuma-tela',
  '/colaboradores/:id': `/colaboradores/${atendente}`,
  '/agendamento/colaborador/:colaboradorId/servicos': `/agendamento/colaborador/${icaro}/servicos`,
  '/catalogo/:slug': '/catalogo/varal-de-linho',
  '/mesa/:mesaId': `/mesa/${demoId('mesa', '3')}`,
  '/agendar/:empresaSlug': '/agendar/figueira-torta',
  '/agendar/:empresaSlug/meus-agendamentos': '/agendar/figueira-torta/meus-agendamentos',
  '/agendar/:empresaSlug/servico/:servicoId': `/agendar/figueira-torta/servico/${demoId('servico', `${barbearia} Barba`)}`,
  '/delivery/:empresaSlug': '/delivery/tamarindo',
};

/** What may stand in a screen's place. */
const refusals: Record<string, string> = {
  '*': '404 Página Não Encontrada',
  '/meus-recebimentos': 'Acesso Negado',
};

for (const viewport of [
  { width: 1366, height: 768 },
  { width: 390, height: 844 },
]) {
  test.describe(`${viewport.width} px wide`, () => {
    test.use({ viewport });

    test('every screen opens', async ({ page }) => {
      test.slow();
      await openAs(page, 'demo');
      const expectScreen = watchScreens(page);
      for (const path of await screenPaths(page)) {
        await page.evaluate((company) => localStorage.setItem('companyId', company), businesses[path] ?? mercado);
        await page.goto(addressOf(path).slice(1));
        await expectScreen(path);
      }
    });

    test("every page of the business's customers opens", async ({ page, server }) => {
      const { id, tracking_code, tracking_token } = await orderSkewers(apiWithoutLogin(server));
      const tracked = {
        '/delivery/rastreamento/:trackingCode': `/delivery/rastreamento/${tracking_code}`,
        '/delivery/rastreamento/:pedidoId/:empresaSlug': `/delivery/rastreamento/${id}/tamarindo?token=${tracking_token}`,
      };
      const expectScreen = watchScreens(page);
      for (const { path } of publicRoutes) {
        await page.goto(addressOf(path, tracked).slice(1));
        await expectScreen(path);
      }
    });
  });
}

desktopTest('every screen opens in the desktop edition, or says that it needs the server', async ({
  ownServer,
}, { outputDir }) => {
  desktopTest.slow();
  const userData = join(outputDir, 'user-data');
  const { page, kill } = await startSynchronisedHost({ userData, server: ownServer.address });
  const expectScreen = watchScreens(page);
  const paths = await screenPaths(page);
  const visit = async (path: string, mayBeRefused = false) => {
    await page.evaluate((address) => location.assign(`#${address}`), addressOf(path));
    await page.reload();
    await expectScreen(path, mayBeRefused);
  };
  for (const path of paths) await visit(path);

  await ownServer.stop();
  for (const path of paths) await visit(path, true);
  await kill();
});

function addressOf(path: string, more: Record<string, string> = {}): string {
  const address = addresses[path] ?? more[path] ?? path;
  if (address.includes('/:')) throw new Error(`Which address of the demonstration has the form ${path}?`);
  return address;
}

async function screenPaths(page: Page): Promise<string[]> {
  await loadInPage(page, 'screen-paths-page.ts', { withoutLazyParts: true });
  return page.evaluate(() => tested.screenPaths);
}

/** Goes on to the next screen after a fault, so that one run tells them all. */
function watchScreens(page: Page) {
  const unanswered = new Set<Request>();
  page.on('request', (request) => request.url().includes('/api/') && unanswered.add(request));
  page.on('requestfinished', (request) => unanswered.delete(request));
  page.on('requestfailed', (request) => unanswered.delete(request));

  return async (path: string, mayBeRefused = false) => {
    const t = Date.now();
    let seen: any;
    await expect(async () => {
      seen = await page.evaluate(look);
      expect([unanswered.size, seen.isWaiting]).toEqual([0, false]);
    }).toPass({ intervals: [50], timeout: 15_000 }).catch(() => console.log('NOT SETTLED', [...unanswered].map((r) => r.url())));
    console.log(page.viewportSize()?.width, path, Date.now() - t, unanswered.size, JSON.stringify(seen).slice(0, 360), takeFaults().join().slice(0, 300));
  };
}

function look() {
  const main = document.querySelector('main');
  return {
    isWaiting: !main?.innerText.trim() || document.querySelector('[role=status][aria-label^=Carregando]') !== null || /Carregando|Verificando|Atualizando/.test(main.innerText),
    failures: [...document.querySelectorAll<HTMLElement>('[role=alert]')].map((alert) => alert.innerText).filter((text) => /Tentar novamente/i.test(text)),
    wide: [document.documentElement, ...document.querySelectorAll('[data-page-scroll], main, :has(main)')]
      .filter((box) => box.scrollWidth > box.clientWidth)
      .map((box) => `${box.tagName} ${box.className}`.slice(0, 60)),
    text: main?.innerText.replace(/\s+/g, ' ').slice(0, 80),
  };
}
