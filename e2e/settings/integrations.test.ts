/*
 * Covers the WhatsApp and iFood connections and the notices sent to customers, all within the
 * company settings. The tests press buttons twice, enter refused values, let reads fail and hold
 * answers back, and then compare the page or the API with the one result that should remain. The
 * iFood tests also check how opening hours are translated between start and end on the page and
 * start and duration on the server.
 */
import type { Page } from '@playwright/test';
import { demoEmpresa, mercado } from '../../server/demo/empresas.ts';
import { apiAs } from '../../testing/browser/api.ts';
import { doubleClick } from '../../testing/browser/double-click.ts';
import { expect, test } from '../../testing/browser/fixtures.ts';
import { openAs } from '../../testing/browser/log-in.ts';
import { letCashierConfigure } from '../../testing/browser/permissions.ts';

const INTEGRATIONS = 'configuracoes/empresa?aba=integracoes';
/**
 * Serves both as the path for the API client and as the end of the pattern that intercepts the
 * page's own request.
 */
const HOURS = '/integracoes/ifood/merchant/business-hours';

/**
 * Names must match in full, because "Desconectar" is also the beginning of "Desconectar iFood".
 */
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const openTab = (page: Page, name: string) => page.getByRole('tab', { name }).click();

test('on a phone, WhatsApp is disconnected, missed by the notifications and connected from there', async ({ page }) => {
  await page.setViewportSize({ width: 390, height: 800 });
  await openAs(page, 'demo', { path: INTEGRATIONS });
  await doubleClick(button(page, 'Desconectar'));
  await expect(page.getByText('Status: DESCONECTADO')).toBeVisible();

  await openTab(page, 'Notificações');
  await expect(page.getByText('WhatsApp desconectado.')).toBeVisible();
  await button(page, 'Conectar WhatsApp').click();
  await expect(page.getByRole('img', { name: 'QR Code' })).toBeVisible();
  // Nobody closes the dialog: it goes away by itself after the QR code was shown, and the warning
  // behind it disappears as well.
  await expect(page.getByRole('dialog')).toBeHidden();
  await expect(page.getByText('WhatsApp desconectado.')).toBeHidden();
});

test('iFood is linked, paused, given two periods on Monday and removed', async ({ page, server }) => {
  const api = await apiAs('demo', server);
  await openAs(page, 'demo', { path: INTEGRATIONS });
  await button(page, 'Conectar com iFood').click();
  await button(page, 'Gerar código de conexão').click();
  // A refused code leaves the dialog open with its message, so the next code can be entered
  // without starting again.
  await page.getByLabel('Authorization code').fill(' RECUSADO ');
  await button(page, 'Finalizar conexão').click();
  await expect(page.getByRole('dialog').getByRole('alert')).toHaveText('O iFood não aceitou o authorization code.');
  await page.getByLabel('Authorization code').fill('ABCD-1234');
  // Two quick clicks must not spoil the connection by using the code a second time.
  await doubleClick(button(page, 'Finalizar conexão'));
  await expect(page.getByText('Loja: Mercado Três Ipês')).toBeVisible();

  await button(page, 'Gerenciar loja').click();
  await openTab(page, 'Pausas');
  await page.getByLabel('Motivo da pausa').fill('Sem gás');
  // A date far ahead keeps the pause from lying in the past when the test runs.
  await page.getByLabel('Início').fill('2099-03-10T14:00');
  await page.getByLabel('Fim').fill('2099-03-10T15:30');
  await doubleClick(button(page, 'Criar pausa'));
  // The count of one shows that the double click created a single pause.
  await expect(page.getByText('Início: 10/03/2099, 14:00 • Fim: 10/03/2099, 15:30')).toHaveCount(1);

  await openTab(page, 'Horários');
  const monday = page.getByRole('group', { name: 'Segunda' });
  // Switching the day on provides a first period. Its start of 08:00 is not typed here, but
  // appears in the stored result.
  await monday.getByRole('switch').click();
  await monday.getByLabel('Fim').fill('12:00');
  await monday.getByRole('button', { name: 'Período' }).click();
  // The added period comes after the first, so its fields are the last ones in the group.
  await monday.getByLabel('Início').last().fill('22:00');
  // Equal start and end are refused, and the whole week is held back with them: the valid morning
  // period isn't stored either.
  await monday.getByLabel('Fim').last().fill('22:00');
  await button(page, 'Salvar horários').click();
  await expect(page.getByRole('alert')).toContainText('Corrija os horários de Segunda');
  expect(await api('GET', HOURS)).toEqual([]);
  // An end before the start is taken as the next day. From 22:00 to 02:00 makes 240 minutes, as
  // many as from 08:00 to 12:00.
  await monday.getByLabel('Fim').last().fill('02:00');
  await button(page, 'Salvar horários').click();
  await expect(page.getByText('Horários salvos com sucesso.')).toBeVisible();
  expect(await api('GET', HOURS)).toEqual([
    { dayOfWeek: 'MONDAY', start: '08:00:00', duration: 240 },
    { dayOfWeek: 'MONDAY', start: '22:00:00', duration: 240 },
  ]);

  await button(page, 'Desconectar iFood').click();
  await expect(page.getByText('Integração do iFood removida.')).toBeVisible();
  await expect(monday).toBeHidden();
});

test('the hours on iFood are not saved before they are read, and keep their nights', async ({ page, server }) => {
  const company = demoEmpresa('bar');
  const api = await apiAs('demo', server, company);
  // Taken before the page is opened, as the measure for the save at the end.
  const stored = await api<object[]>('GET', HOURS);
  await page.route(`**${HOURS}`, (route) => route.fulfill({ status: 400, json: { mensagem: 'iFood fora do ar' } }));
  await openAs(page, 'demo', { company, path: INTEGRATIONS });
  await button(page, 'Gerenciar loja').click();
  await openTab(page, 'Horários');
  await expect(page.getByRole('alert')).toContainText('iFood fora do ar');
  // Saving hours that were not read would replace the stored week, so the button must stay away
  // until a retry succeeds.
  await expect(button(page, 'Salvar horários')).toBeHidden();

  await page.unrouteAll();
  await button(page, 'Tentar Novamente').click();
  // The end is worked out from start and duration, and lies after midnight. Saving it untouched
  // must give back the same periods.
  await expect(page.getByRole('group', { name: 'Sexta' }).getByLabel('Fim')).toHaveValue('02:00');
  await button(page, 'Salvar horários').click();
  await expect(page.getByText('Horários salvos com sucesso.')).toBeVisible();
  // Comparing sets ignores the order of the periods, which a save may change.
  expect(new Set(await api<object[]>('GET', HOURS))).toEqual(new Set(stored));
});

test('staff with the tab alone change notices faster than the server answers, and none is lost', async ({
  page,
  server,
}) => {
  const api = await apiAs('demo', server);
  await letCashierConfigure(api, 'empresa:config_integracoes');
  // Only the requests for contracts fail, and that is enough for the tab to report an error.
  await page.route('**/contratos/**', (route) => route.fulfill({ status: 400, json: {} }));
  await openAs(page, 'caixa', { company: mercado, path: 'configuracoes/empresa?aba=notificacoes' });
  await expect(page.getByText('Erro ao carregar')).toBeVisible();
  await page.unrouteAll();
  await button(page, 'Tentar Novamente').click();

  await page.getByRole('switch', { name: 'Vencimento de contrato' }).click();
  // Follows the first switch without waiting for its answer. Both must end up on, so neither save
  // may undo the other.
  await page.getByRole('switch', { name: 'Lembrar antes do horário' }).click();
  await expect(button(page, '30 min antes')).toHaveAttribute('aria-pressed', 'true');
  await expect(page.getByRole('switch', { name: 'Vencimento de contrato' })).toBeChecked();

  // The placeholder gives the variable a value from the start. The promise runs its function at
  // once, so the real resolver is in place before the route is set.
  let letAnswersCome = () => {};
  const answersMayCome = new Promise<void>((resolve) => {
    letAnswersCome = resolve;
  });
  // Holds back the saves of this notice until the test lets them go. The changes below are thus
  // all made before the page has heard of any result.
  await page.route('**/cobranca_fiado', (route) => answersMayCome.then(() => route.continue()));
  const charge = page.getByRole('region', { name: 'Cobrança de fiado' });
  await button(page, '7 dias depois').click();
  await charge.getByRole('button', { name: 'Escrever minha própria mensagem' }).click();
  await charge.getByLabel('Mensagem').fill('Oi, {nome}');
  await button(page, 'Voltar pra mensagem padrão').click();
  // Counts as one press. If the second click took effect too, the day would be switched off again.
  await doubleClick(button(page, '1 dia depois'));
  letAnswersCome();

  // The API is read only after the page reports the save, as the last change may still be on its
  // way until then.
  await expect(charge.getByText('Salvo', { exact: true })).toBeVisible();
  await expect(button(page, '1 dia depois')).toHaveAttribute('aria-pressed', 'true');
  await expect(charge.getByLabel('Mensagem')).toBeHidden();
  // Day 3 was set beforehand, and 7 and 1 were added while the answers were held back. The message
  // is null because the written one was given up for the default.
  expect(await api('GET', '/notificacoes-config')).toMatchObject({
    cobranca_fiado: { ativo: true, configuracao: { dias_depois: [1, 3, 7], mensagem_personalizada: null } },
  });
});
