import { join } from 'node:path';
import { apiAs } from '../../testing/browser/api.ts';
import { wakeCounter } from '../../testing/browser/counter.ts';
import { lines } from '../../testing/browser/counter-flows.ts';
import { startDesktopHost } from '../../testing/browser/desktop-host.ts';
import { openSettings } from '../../testing/browser/desktop-settings.ts';
import { expect, test } from '../../testing/browser/fixtures.ts';
import { logIn } from '../../testing/browser/log-in.ts';
import { button } from '../../testing/browser/ordering.ts';
import { canOpenSerialLine, openSerialLine } from '../../testing/serial-line.ts';

test.slow();
test.skip(!canOpenSerialLine);

test('a scale that was connected weighs at the counter and after a restart, until it is disconnected', async ({
  server,
}, { outputDir }) => {
  const line = await openSerialLine();
  const options = { userData: join(outputDir, 'user-data'), server };
  await (await apiAs('demo', server))('POST', '/caixa/abertura', { valor: 100 });
  let { page, close } = await startDesktopHost(options);
  async function restart() {
    await close();
    ({ page, close } = await startDesktopHost(options));
    await openSettings(page, 'Empresa', 'Balança');
  }

  await logIn(page);
  await page.evaluate((valor) => tolvarinDesktop?.setConfigLocal({ chave: 'balanca_porta_serial', valor }), line.path);
  await openSettings(page, 'Empresa', 'Balança');
  await expect(page.getByText(`Porta ${line.path} configurada mas desconectada`)).toBeVisible();
  await expect(page.getByLabel('Porta Serial (COM)')).toHaveText(line.path);
  await button(page, 'Conectar').dblclick();
  await button(page, 'Testar Leitura').click();
  await expect(page.getByText('| Nenhum dado recebido da porta')).toBeVisible();

  const weighing = setInterval(() => line.send('P 00500\r'), 300);
  await button(page, 'Testar Leitura').click();
  await expect(page.getByText('Peso lido: 0.500 kg')).toBeVisible();
  await button(page, 'Ver log bruto da porta serial').click();
  await expect(page.getByRole('log')).toContainText('P 00500→ 0.500 kg');

  await page.getByRole('link', { name: 'Vender' }).click();
  await wakeCounter(page);
  await page.keyboard.type('101\n');
  await expect(lines(page)).toHaveText([/Banana Prata.*500 g/]);
  clearInterval(weighing);

  await restart();
  await button(page, 'Desconectar').click();
  await expect(page.getByText('Nenhuma balança configurada')).toBeVisible();
  await restart();
  await expect(page.getByText('Nenhuma balança configurada')).toBeVisible();
  await close();
  line.cut();
});
