import { join } from 'node:path';
import type { Page } from '@playwright/test';
import type { VendaBusca } from '../../src/renderer/sales/venda-record.ts';
import { apiAs } from '../../testing/browser/api.ts';
import { openRegister, wakeCounter } from '../../testing/browser/counter.ts';
import {
  sellAcrossReload,
  sellEveryKindForCash,
  sellForPixAndCash,
  sellWhileAnotherIsParked,
} from '../../testing/browser/counter-flows.ts';
import { hasSynchronised, startDesktopHost } from '../../testing/browser/desktop-host.ts';
import { expect } from '../../testing/browser/fixtures.ts';
import { logIn } from '../../testing/browser/log-in.ts';
import { expectPrinted } from '../../testing/browser/printed.ts';
import { test as base } from '../../testing/browser/stoppable-server.ts';
import { type RecordingPrinter, startRecordingPrinter } from '../../testing/recording-printer.ts';

interface CutOffStation {
  page: Page;
  printer: RecordingPrinter;
  /** Brings the server back, and waits until it has the sales of these totals. */
  expectServerToGet(...totals: number[]): Promise<void>;
}

/** The desktop edition after its first synchronisation, with the server stopped and the register opened without it. */
const test = base.extend<{ station: CutOffStation }>({
  station: async ({ ownServer }, use, { outputDir }) => {
    const { address } = ownServer;
    const printer = await startRecordingPrinter();
    const ask = await apiAs('demo', address);
    await ask('PATCH', '/empresa/impressao', { modo_conexao: 'rede', host: '127.0.0.1', porta: printer.port });
    const earlier = (await ask<VendaBusca[]>('GET', '/vendas/search')).length;
    const { page, kill } = await startDesktopHost({ userData: join(outputDir, 'user-data'), server: address });
    await logIn(page);
    await expect.poll(() => page.evaluate(hasSynchronised), { timeout: 30_000 }).toBe(true);

    await ownServer.stop();
    await expectOffline(page);
    await openRegister(page);
    await wakeCounter(page);

    async function expectServerToGet(...totals: number[]) {
      await ownServer.restart();
      await page.reload();
      const newTotals = async () =>
        (await ask<VendaBusca[]>('GET', '/vendas/search'))
          .toReversed()
          .slice(earlier)
          .map(({ valorTotal }) => valorTotal);
      await expect.poll(newTotals, { timeout: 30_000 }).toEqual(totals);
    }

    await use({ page, printer, expectServerToGet });
    await kill();
    printer.close();
  },
});

const drawerPulse = '1b70';

test.slow();

test('without the server the drawer opens, and articles of every kind are sold and printed', async ({ station }) => {
  await station.page.keyboard.press('F5');
  await expect.poll(() => station.printer.jobs).toEqual([expect.stringContaining(drawerPulse)]);
  await sellEveryKindForCash(station.page);
  await expectPrinted(station.printer, /Misto Quente.*DESCONTO.*5,13.*140,00.*60,00/i);
  await sellForPixAndCash(station.page);
  await station.expectServerToGet(140, 27.9);
});

test('a sale is parked, and another survives a reload, without the server', async ({ station }) => {
  const { page } = station;
  await sellWhileAnotherIsParked(page);
  await sellAcrossReload(page, () => page.reload());
  await station.expectServerToGet(8.49, 32.89, 37.88);
});

/** It takes the station two unanswered checks to notice. */
async function expectOffline(page: Page): Promise<void> {
  await expect(page.getByText('Offline', { exact: true })).toBeVisible({ timeout: 20_000 });
}
