import { mkdirSync } from 'node:fs';
import { join } from 'node:path';
import { dismissRegisterCheck } from '../../testing/browser/counter.ts';
import { hasSynchronised, startDesktopHost } from '../../testing/browser/desktop-host.ts';
import { expect } from '../../testing/browser/fixtures.ts';
import { logIn } from '../../testing/browser/log-in.ts';
import { test } from '../../testing/browser/stoppable-server.ts';

test('edits that the server refuses are told at the start, and are dropped or sent again', async ({ ownServer }, {
  outputDir,
}) => {
  mkdirSync(outputDir, { recursive: true });
  const { page, kill } = await startDesktopHost({ userData: join(outputDir, 'user-data'), server: ownServer.address });
  await page.clock.install();
  await logIn(page);
  await expect.poll(() => page.evaluate(hasSynchronised), { timeout: 30_000 }).toBe(true);
  await page.evaluate(async () => {
    for (const id of ['sumiu-1', 'sumiu-2']) {
      const change = { tipo: 'cliente_editar', referenciaTabela: 'clientes', referenciaId: id };
      await globalThis.tolvarinDesktop?.queueOfflineSyncItem({ ...change, payload: { id, nome: 'Ana' } });
    }
  });

  await page.reload();
  await dismissRegisterCheck(page);
  const toast = page.getByRole('listitem').filter({ hasText: 'O servidor recusou 2 alterações feitas sem conexão' });
  await expect(toast).toContainText('Motivo da primeira: Registro não encontrado.');
  await page.clock.fastForward(60_000);
  await toast.getByRole('button', { name: 'Ver' }).click();
  const dialog = page.getByRole('dialog', { name: 'Alterações recusadas' });
  const edits = dialog.getByRole('listitem').filter({ hasText: 'Cliente Ana: edição' });
  await edits.first().getByRole('button', { name: 'Repetir' }).click();
  await expect(page.getByText('O servidor recusou de novo')).toBeVisible();
  for (const left of [1, 0]) {
    await edits.first().getByRole('button', { name: 'Descartar' }).click();
    await expect(edits).toHaveCount(left);
  }
  await kill();
});
