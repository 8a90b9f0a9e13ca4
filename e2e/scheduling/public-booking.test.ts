/*
 * Walks a customer through the public booking pages of the barbershop in a real browser, from
 * service to professional, time, cart and form. What the page claims is checked against what the
 * server stored, which the tests read through the owner's API. Lost answers, taken times and
 * retries are staged by intercepting the page's own calls, so the order in which a route is set
 * and a button is pressed matters. The remaining tests cover the back gesture, the weight of the
 * pages, a leftover login and the assignment of services to staff.
 */
import { gzipSync } from 'node:zlib';
import type { Page, Route } from '@playwright/test';
import { barbearia } from '../../server/demo/empresas.ts';
import { breno, icaro } from '../../server/staff/demo/barbearia.ts';
import { addDays } from '../../src/renderer/data/days.ts';
import type { Agendamento } from '../../src/renderer/scheduling/agendamento-record.ts';
import { apiAs } from '../../testing/browser/api.ts';
import { expect, test } from '../../testing/browser/fixtures.ts';
import { openAs } from '../../testing/browser/log-in.ts';
import { goBackWithin } from '../../testing/browser/way-back.ts';

test.use({ viewport: { width: 360, height: 740 } });

/**
 * The exact option applies to string names only, so a regular expression such as /^seg / still
 * matches the beginning of a longer name.
 */
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true });

/** On the Monday after next, which the demonstration leaves free. Answers the day. */
async function chooseTime(page: Page, professional: string, time: string): Promise<string> {
  await button(page, professional).click();
  // Both visits of the first test must end on the same Monday, because its bookings are later
  // looked up under the day of the first visit alone. This relies on the calendar starting from
  // the same week each time it is opened.
  await button(page, 'Próxima semana').click();
  await button(page, 'Próxima semana').click();
  const monday = button(page, /^seg /);
  // The digits of the label are taken in the order day, month, year. A label with 9, 03 and 2026
  // becomes 2026-03-09: only the day is padded, so the month has to come with two digits already.
  const [day = '', month, year] = (await monday.getAttribute('aria-label'))?.match(/\d+/g) ?? [];
  await monday.click();
  await button(page, time).click();
  return `${year}-${month}-${day.padStart(2, '0')}`;
}

test('a customer books twice, one time is taken meanwhile, and each booking is made once', async ({ page, server }) => {
  const owner = await apiAs('demo', server, barbearia);
  await page.goto(`${server}/sistema/agendar/figueira-torta`);
  await button(page, 'Reservar Corte Masculino').click();
  const day = await chooseTime(page, 'Ícaro Bastos', '10:00');
  await button(page, 'Continuar com 1 serviço(s)').click();
  await button(page, 'Adicionar + serviço').click();
  await chooseTime(page, 'Ícaro Bastos', '11:00');
  await expect(button(page, '10:00'), 'it is in the cart').toBeHidden();
  await button(page, 'Continuar com 2 serviço(s)').click();

  // Reads afresh at each call, as the test compares the state after confirming with the state
  // after cancelling. Limiting it to one free day and one professional keeps the bookings of the
  // demonstration out of the result.
  const listed = async () => {
    const path = `/agendamentos?data_inicio=${day}&data_fim=${day}&colaborador_id=${icaro}`;
    return (await owner<{ data: Agendamento[] }>('GET', path)).data;
  };
  // An existing booking lends its customer and service, so that the owner's booking below refers
  // to records the server knows.
  const [other] = (await owner<{ data: Agendamento[] }>('GET', `/agendamentos?colaborador_id=${icaro}`)).data;
  const { cliente_id, servico_id } = other ?? {};
  // The owner takes 11:00 after the customer has put it in the cart and before the cart is
  // confirmed. Done any earlier, the test would not show a time being lost between choosing and
  // confirming.
  await owner('POST', '/agendamentos', {
    ...{ cliente_id, servico_id, colaborador_id: icaro, data_agendamento: day },
    ...{ hora_agendamento_inicio: '11:00', hora_agendamento_fim: '11:30' },
  });

  await button(page, 'Confirmar 2 Agendamento(s)').click();
  const form = page.getByRole('dialog');
  await form.getByLabel('Seu Nome').fill('Rui Prado');
  await form.getByLabel('Número de WhatsApp').fill('(19) 98888-7777');
  await form.getByRole('button', { name: 'Confirmar 2' }).click();
  await expect(page.getByText('Erro ao criar agendamentos')).toBeVisible();
  await expect(page.getByText(/Escolha outro\. Corte Masculino em .* às 10:00 está agendado\./)).toBeVisible();
  // One of two bookings went through: 10:00 leaves the cart, and the refused 11:00 stays there for
  // the customer to deal with.
  await expect(page.getByText('Resumo dos Agendamentos (1)')).toBeVisible();
  await expect(page.getByRole('listitem').filter({ hasText: '11:00' })).toBeVisible();
  // The 11:00 found here is the owner's. Had the customer's been stored as well, the list would
  // hold 11:00 twice. Sorting makes the check independent of the order in which the server
  // answers.
  expect((await listed()).map(({ hora_agendamento_inicio }) => hora_agendamento_inicio).sort()).toEqual([
    '10:00',
    '11:00',
  ]);

  // Removing the refused service leaves nothing to send, so the confirmation for 10:00 appears
  // without another press of the confirm button.
  await button(page, 'Remover serviço').click();
  await expect(page.getByText('Agendamento Confirmado!')).toBeVisible();
  await button(page, 'Voltar para Serviços').click();
  await button(page, 'Meus agendamentos').click();
  // The number is written differently from the one in the form, with a country code and without
  // brackets or hyphen, and must find the same customer.
  await page.getByLabel('Número de telefone/WhatsApp').fill('+55 19 98888 7777');
  await page.keyboard.press('Enter');
  await button(page, 'Cancelar agendamento').click();
  // The server cancels it, but its answer is lost.
  await page.route('**/telefone/**', (route) => route.fetch().then(() => route.abort()), { times: 1 });
  // The button in the dialog has the same name as the one that opened it, hence the search within
  // the dialog.
  await page.getByRole('dialog').getByRole('button', { name: 'Cancelar agendamento' }).click();
  await expect(page.getByText('CANCELADO')).toBeVisible();
  // The owner's 11:00 booking is still on that day, so the check goes by status and does not
  // expect an empty day.
  expect((await listed()).filter(({ status }) => status === 'pendente')).toEqual([]);
  // Measured at the end, because code that is loaded on demand counts only after its dialog has
  // been opened. A reload on the way would start the browser's list of resources anew.
  expect(await loadedBytes(page), 'with all dialogs, without the fonts').toBeLessThan(160_000);
});

test('a booking without an answer is made once, also by whoever loads the page anew', async ({ page, server }) => {
  const owner = await apiAs('demo', server, barbearia);
  await page.goto(`${server}/sistema/agendar/figueira-torta`);
  await button(page, 'Reservar Barba').click();
  const day = await chooseTime(page, 'Ícaro Bastos', '15:00');
  const path = `/agendamentos?data_inicio=${day}&data_fim=${addDays(day, 1)}&colaborador_id=${icaro}`;
  const countBookings = async () => (await owner<{ total: number }>('GET', path)).total;
  await button(page, 'Continuar com 1 serviço(s)').click();
  await button(page, 'Ver carrinho').click();
  const form = page.getByRole('dialog');
  // Fills the form anew for each attempt, and presses twice in quick succession, which must not
  // lead to a second booking.
  async function confirm() {
    await form.getByLabel('Seu Nome').fill('Rui Prado');
    await form.getByLabel('Número de WhatsApp').fill('(19) 98888-7777');
    await form.getByRole('button', { name: 'Confirmar 1' }).dblclick();
  }

  const calls = '**/publico/figueira-torta';
  // The request reaches the server, but the route is neither fulfilled nor aborted, so the page is
  // left waiting for an answer.
  await page.route(calls, (route) => void route.fetch(), { times: 1 });
  await confirm();
  // Nothing on the page tells when the server is done, so the test polls. Reloading earlier could
  // cut the booking off before it is stored.
  await expect.poll(countBookings).toBe(1);
  // This call fails before it gets to the server, unlike the one before. The cart must still be
  // there to confirm after the reload.
  await page.route(calls, (route) => route.abort(), { times: 1 });
  await page.reload();
  await button(page, 'Confirmar 1 Agendamento(s)').click();
  // Here the booking is sent again and processed, but the answer is dropped, so the page can only
  // advise the customer to look it up.
  await page.route(calls, (route) => route.fetch().then(() => route.abort()), { times: 1 });
  await confirm();
  await expect(page.getByText('Confira em “Meus agendamentos”')).toBeVisible();

  // A server that doesn't know the try again takes it for somebody else's.
  const asNew = (route: Route) => route.continue({ postData: { ...route.request().postDataJSON(), offline_id: '' } });
  // With its offline_id replaced, the attempt can't be matched with the booking already stored,
  // and the page has to warn that an earlier attempt may have been recorded.
  await page.route(calls, asNew, { times: 1 });
  await button(page, 'Confirmar 1 Agendamento(s)').click();
  await confirm();
  await expect(page.getByText('A tentativa anterior pode ter sido gravada')).toBeVisible();
  // The last attempt goes through unaltered. It is confirmed while the count stays at 1, so the
  // server has recognised the booking it already had.
  await button(page, 'Confirmar 1 Agendamento(s)').click();
  await confirm();
  await expect(page.getByText('Agendamento Confirmado!')).toBeVisible();
  expect(await countBookings()).toBe(1);
  await page.reload();
  await expect(button(page, 'Ícaro Bastos'), 'nothing is left to confirm').toBeVisible();
});

test.describe('with a finger', () => {
  test.use({ hasTouch: true, isMobile: true });

  test('the back gesture leads from step to step, and drops no cart unseen', async ({ page, server }) => {
    await page.goto(`${server}/sistema/agendar/figueira-torta`);
    await button(page, 'Reservar Barba').click();
    await chooseTime(page, 'Ícaro Bastos', '10:00');
    await button(page, 'Continuar com 1 serviço(s)').click();
    await button(page, 'Ver carrinho').click();
    await page.getByLabel('Seu Nome').fill('Rui Prado');
    await goBackWithin(page);
    // Waiting until the dialog is gone keeps the next step back from being spent on closing it.
    await expect(page.getByRole('dialog')).toBeHidden();
    await page.goBack();
    await expect(page.getByText('Resumo dos Agendamentos (1)')).toBeVisible();
    await button(page, 'Confirmar 1 Agendamento(s)').click();
    // What was typed outlasts closing the form with the back gesture.
    await expect(page.getByLabel('Seu Nome')).toHaveValue('Rui Prado');
    await goBackWithin(page);
    await expect(page.getByRole('dialog')).toBeHidden();
    await page.goBack();
    await expect(button(page, 'Continuar com 1 serviço(s)')).toBeVisible();
    await page.goBack();
    await expect(button(page, 'Reservar Barba')).toBeVisible();
  });
});

test('the booking pages are light, and take nothing of a login along', async ({ page, server }) => {
  const login = { token: 'demo', companyId: barbearia, user: JSON.stringify({ id: '1', nome: 'Helena' }) };
  // Runs before the page's own scripts, so the login is already in place when the booking page
  // starts.
  await page.addInitScript((stored) => void Object.assign(localStorage, stored), login);
  const strangeCalls: string[] = [];
  page.on('request', (request) => {
    // A call counts as the page's own only if it goes to the public bookings and carries no
    // authorization header. A public address called with the stored token is therefore reported
    // too.
    const isOwn = request.url().includes('/agendamentos/publico/') && !request.headers().authorization;
    if (request.url().includes('/api/') && !isOwn) strangeCalls.push(request.url());
  });
  await page.goto(`${server}/sistema/agendar/figueira-torta`);
  await button(page, 'Reservar Barba').click();
  // The list of calls is compared just once, so the test first waits for content that depends on
  // them.
  await expect(button(page, 'Breno Valadares')).toBeVisible();
  expect(strangeCalls).toEqual([]);
  expect(await loadedBytes(page)).toBeLessThan(160_000);
});

/** All that was loaded for the pages so far, compressed. */
async function loadedBytes(page: Page): Promise<number> {
  // Resource entries leave out the HTML document itself. Answers of the API are dropped below, as
  // their size depends on the data. The files are fetched again and compressed here, so the sum
  // doesn't depend on how the server sends them.
  const loaded = await page.evaluate(() => performance.getEntriesByType('resource').map(({ name }) => name));
  const files = loaded.filter((address) => !address.includes('/api/'));
  const weights = files.map(async (address) => gzipSync(await (await page.request.get(address)).body()).length);
  return (await Promise.all(weights)).reduce((sum, weight) => sum + weight, 0);
}

test('a service is offered with whom it is assigned to', async ({ page }) => {
  await openAs(page, 'demo', { company: barbearia, path: `agendamento/colaborador/${breno}/servicos` });
  const service = page.getByRole('switch', { name: 'Platinado' });
  await service.press('Space');
  await expect(page.getByText('Serviços Atribuídos (6)')).toBeVisible();
  await expect(service).toBeChecked();

  await page.goto('agendar/figueira-torta');
  await button(page, 'Reservar Platinado').click();
  // Waiting for Breno first shows that the list has loaded. Without it, the check that Ícaro is
  // hidden would also pass on a page still empty.
  await expect(button(page, 'Breno Valadares')).toBeVisible();
  await expect(button(page, 'Ícaro Bastos')).toBeHidden();
});
