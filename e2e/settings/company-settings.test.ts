/*
 * Tests the company settings for staff with narrow permissions, for changes made in two places at
 * once, and for the desktop edition while its server is down. Changes are typed into the page,
 * while a second client with the owner's rights alters or reads the same company through the API.
 * A recurring pattern is that a read is made to fail or a value is changed elsewhere before the
 * page saves, and the stored record then shows whether the save touched more than it should.
 */
import { join } from 'node:path';
import type { Page } from '@playwright/test';
import { mercado } from '../../server/demo/empresas.ts';
import type { Empresa } from '../../src/renderer/data/company/empresa-record.ts';
import { apiAs } from '../../testing/browser/api.ts';
import { hasSynchronised, startDesktopHost } from '../../testing/browser/desktop-host.ts';
import { expect } from '../../testing/browser/fixtures.ts';
import { logIn, openAs } from '../../testing/browser/log-in.ts';
import { letCashierConfigure } from '../../testing/browser/permissions.ts';
import { test } from '../../testing/browser/stoppable-server.ts';

const COMPANY = `/empresa/${mercado}`;

/**
 * Each entry becomes one test. The code is the part of the permission after "empresa:", the id
 * appears in the address, and isOn is the state of the switch in the demonstration data. If that
 * state changes, the switch is no longer found.
 */
const tabs = [
  {
    id: 'geral',
    code: 'config_geral',
    label: 'Geral',
    toggle: 'Exigir fechamento diário do caixa',
    isOn: false,
    saved: 'Dados atualizados',
  },
  {
    id: 'regras-vendas',
    code: 'config_regras_vendas',
    label: 'Regras de Vendas',
    toggle: 'Exibir produtos em promoção',
    isOn: true,
    saved: 'Salvo com sucesso',
  },
  {
    id: 'funcionamento',
    code: 'config_funcionamento',
    label: 'Funcionamento',
    toggle: 'Domingo',
    isOn: true,
    saved: 'Horários salvos com sucesso!',
  },
];

for (const { id, code, label, toggle, isOn, saved } of tabs) {
  test(`staff with the code of "${label}" alone save it, but not before it has been read`, async ({ page, server }) => {
    const owner = await apiAs('demo', server);
    await letCashierConfigure(owner, `empresa:${code}`);
    // Opens on a different tab from the one under test, so that the data of the tested tab are
    // requested only after the failing route below is in place.
    await openAs(page, 'caixa', { company: mercado, path: 'configuracoes/empresa?aba=estacoes-preparo' });
    await expect(page.getByRole('tab').first()).toHaveText(label);
    await expect(page.getByRole('tab')).toHaveCount(2);

    await page.route(/\/api\/empresa/, (route) => route.fulfill({ status: 400, json: {} }));
    await openTab(page, label);
    await expect(page).toHaveURL(new RegExp(`aba=${id}$`));
    await expect(page.getByText('Erro ao carregar')).toBeVisible();
    // Without the stored values there must be nothing to save, or defaults could replace the
    // company's real settings.
    await expect(saveButton(page)).toBeHidden();
    await page.unrouteAll();
    await page.getByRole('button', { name: 'Tentar Novamente' }).click();

    // The state is part of the search: "Domingo" is looked for switched on, clicked, and after the
    // reload looked for switched off.
    await page.getByRole('switch', { name: toggle, checked: isOn }).click();
    await save(page, saved);
    await page.reload();
    await expect(page.getByRole('switch', { name: toggle, checked: !isOn })).toBeVisible();
  });
}

test('a fiscal type brings its tab, which outlasts a reload', async ({ page }) => {
  await openAs(page, 'demo', { path: 'configuracoes/empresa?aba=regras-vendas' });
  await page.getByRole('button', { name: /^NFC-e/ }).click();
  // Choosing the type is not enough; the tab appears once the rules are saved.
  await expect(page.getByRole('tab', { name: 'Configurar Fiscal' })).toBeHidden();
  await save(page, 'Salvo com sucesso');
  await openTab(page, 'Configurar Fiscal');
  await page.reload();
  await expect(page.getByRole('tab', { selected: true })).toHaveText('Configurar Fiscal');
});

test('what is typed outlasts a newer read, and a save undoes nothing that was changed elsewhere', async ({
  page,
  server,
}) => {
  const owner = await apiAs('demo', server);
  // The fiscal data can't be read during the whole test, and the general tab must save all the
  // same.
  await page.route('**/api/fiscal', (route) => route.fulfill({ status: 400, json: {} }));
  await openAs(page, 'demo', { path: 'configuracoes/empresa' });
  await page.getByLabel('Telefone').fill('1932520000');
  // Changes one field the user is typing in and one left alone. The phone on the page must keep
  // the typed number, while the district takes over the new value.
  await owner('PATCH', COMPANY, { telefone: '1', bairro: 'Cambuí' });
  // Makes the page read the company again, as it does when it comes back into view. The district
  // showing "Cambuí" tells that this read has arrived.
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange', { bubbles: true })));
  await expect(page.getByLabel('Bairro')).toHaveValue('Cambuí');

  // These values change without the page being told. A save that sent the whole record would put
  // the former ones back, so the final check expects them next to the typed phone.
  const elsewhere = { regime_tributario: 'lucro_real', tipo_cupom: 'nfce', multa_percentual: 7 };
  await owner('PATCH', COMPANY, elsewhere);
  await save(page, 'Dados atualizados');
  const kept = { telefone: '1932520000', bairro: 'Cambuí', endereco: 'Rua das Paineiras, 214' };
  expect(await owner('GET', COMPANY)).toMatchObject({ ...elsewhere, ...kept });
});

test('rules, phone and hours changed without the server reach it, and leave the fiscal type alone', async ({
  ownServer,
}, { outputDir }) => {
  test.slow();
  const owner = await apiAs('demo', ownServer.address);
  // Set before the desktop starts, so that its first synchronisation brings the value along and it
  // can be seen offline later.
  await owner('PATCH', COMPANY, { componentes_produto_pdv: false });
  const { page, kill } = await startDesktopHost({ userData: join(outputDir, 'user-data'), server: ownServer.address });
  await logIn(page);
  // The server may be stopped only after the local copy is complete, as the offline part reads
  // from it.
  await expect.poll(() => page.evaluate(hasSynchronised), { timeout: 30_000 }).toBe(true);
  await page.evaluate(() => location.assign('#/configuracoes/empresa?aba=carteira'));
  await expect(page.getByRole('tab', { selected: true })).toHaveText('Carteira');
  // Changed after the first synchronisation. The offline saves below must not overwrite it, which
  // the last check verifies.
  await owner('PATCH', '/empresa/tipo-cupom', { tipo_cupom: 'nfce' });

  await ownServer.stop();
  // This tab can't be used without the server, and the page turns to the general data instead.
  await expect(page.getByRole('tab', { name: 'Carteira' })).toBeDisabled({ timeout: 20_000 });
  await expect(page.getByLabel('Cidade')).toHaveValue('Campinas');
  await page.getByLabel('Telefone').fill('1932520000');
  await save(page, 'Dados atualizados');

  await openTab(page, 'Regras de Vendas');
  await expect(page.getByLabel('Juros ao dia')).toHaveValue('0,033');
  await expect(page.getByRole('switch', { name: 'PDV', exact: true })).not.toBeChecked();
  await expect(page.getByRole('button', { name: /^NFC-e/ })).toBeDisabled();
  // Typed with a point, although the page shows decimals with a comma, and stored as the number
  // 2.5.
  await page.getByLabel('Multa fixa').fill('2.5');
  await save(page, 'Salvo com sucesso');

  await openTab(page, 'Funcionamento');
  // Sent key by key, so that the field can format while typing: "0200A" loses its letter and gains
  // a colon, giving 02:00.
  await page.getByRole('group', { name: 'Domingo' }).getByLabel('Fecha às').pressSequentially('0200A');
  await save(page, 'Horários salvos com sucesso!');

  await ownServer.restart();
  await page.reload();
  // Fetches the record anew for each poll. Sunday is found at index 6, and its closing time was
  // the last thing saved, so the other fields are compared after it has arrived.
  const stored = () => owner<Empresa>('GET', COMPANY);
  await expect
    .poll(async () => (await stored()).horarios_funcionamento?.[6]?.fechamento, { timeout: 30_000 })
    .toBe('02:00');
  expect(await stored()).toMatchObject({
    telefone: '1932520000',
    cidade_id: '3509502',
    multa_percentual: 2.5,
    componentes_produto_pdv: false,
    permitir_venda_estoque_zerado: false,
    tipo_cupom: 'nfce',
  });
  await kill();
});

const openTab = (page: Page, name: string) => page.getByRole('tab', { name }).click();

/**
 * The wording after "Salvar" may differ from tab to tab, so only the beginning is matched.
 */
const saveButton = (page: Page) => page.getByRole('button', { name: /^Salvar/ });

/**
 * Returns only after the message is shown, so that the next step can't overtake the save.
 */
async function save(page: Page, news: string): Promise<void> {
  await saveButton(page).click();
  await expect(page.getByText(news)).toBeVisible();
}
