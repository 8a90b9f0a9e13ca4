import type { Locator, Page, Route } from '@playwright/test';
import { barbearia } from '../../server/demo/empresas.ts';
import { breno, icaro, tais } from '../../server/staff/demo/barbearia.ts';
import type { Cliente } from '../../src/renderer/customers/cliente-record.ts';
import { addDays, localDay } from '../../src/renderer/data/days.ts';
import { hhmmToMinutes, minutesToHhmm } from '../../src/renderer/data/time-of-day.ts';
import type { Servico } from '../../src/renderer/products/servico-record.ts';
import type { Agendamento } from '../../src/renderer/scheduling/agendamento-record.ts';
import { apiAs, type CallApi } from '../../testing/browser/api.ts';
import { scanKeys } from '../../testing/browser/counter.ts';
import { expect, test } from '../../testing/browser/fixtures.ts';
import { press } from '../../testing/browser/keys.ts';
import { openAs } from '../../testing/browser/log-in.ts';

/** A day on which the demonstration books nobody. */
const freeDay = addDays(localDay(new Date()), 11);

test('a new customer is booked by keyboard for a series, of which one date is taken', async ({ page, server }) => {
  const ask = await apiAs('demo', server, barbearia);
  await book(ask, { day: addDays(freeDay, 14), time: '15:10', member: tais });
  await openAs(page, 'demo', { company: barbearia, path: 'agendamento' });

  await page.getByRole('button', { name: 'Novo Agendamento' }).press('Enter');
  await expect(page.getByRole('button', { name: 'Selecionar cliente' })).toBeFocused();
  await page.keyboard.press('Enter');
  await page.getByRole('button', { name: 'Novo cliente' }).press('Enter');
  await page.keyboard.type('Vera Lúcia Prado');
  await page.getByRole('button', { name: 'Criar Cliente' }).press('Enter');
  await pick(page, 'Selecionar serviço', 'corte masc');
  await pick(page, 'Selecionar colaborador', 'taís');
  const form = page.getByRole('dialog', { name: 'Novo Agendamento' });
  await form.getByLabel('Data').fill(freeDay);
  await form.getByLabel('Horário de início').fill('15:00');
  await expect(form.getByLabel('Horário de fim')).toHaveValue('15:30');
  await form.getByRole('radio', { name: 'toda semana' }).press('Space');
  await form.getByLabel('Quantidade').press('ControlOrMeta+a');
  await page.keyboard.type('4');
  await expect(form.getByRole('listitem')).toHaveCount(4);
  // The server books the series, and its first answer is lost.
  await page.route('**/api/agendamentos', loseAnswer, { times: 1 });
  await saveWithoutNotice(page);
  await expect(page.getByText('Erro', { exact: true })).toBeVisible();
  await saveWithoutNotice(page);
  await expect(page.getByText('3 agendamento(s) criado(s) e 1 conflito(s) encontrado(s).')).toBeVisible();

  await page.getByRole('button', { name: 'Novo Agendamento' }).press('Enter');
  await pick(page, 'Selecionar cliente', 'vera', 'Confirmar');
  await pick(page, 'Selecionar serviço', 'corte masc');
  await pick(page, 'Selecionar colaborador', 'taís');
  await form.getByLabel('Data').fill(freeDay);
  await form.getByLabel('Horário de início').fill('15:20');
  await expect(form).toContainText('Esse horário não comporta a duração do serviço');
  await expect(form.getByRole('button', { name: 'Salvar' })).toBeDisabled();
  await form.getByLabel('Horário de início').fill('15:30');
  await expect(form.getByRole('button', { name: 'Salvar' })).toBeEnabled();
  await form.getByLabel('Data').press('Enter');
  await page.keyboard.press('Enter');
  await expect(form.getByLabel('Horário de fim')).toBeFocused();
  // The second one was meant for the form, and answers nothing.
  await scanKeys(page, '\n\n');
  await expect(page.getByText('Notificar cliente?')).toBeVisible();
  await page.keyboard.press('Escape');
  await page.keyboard.press('Escape');

  await showDay(page, addDays(freeDay, 7));
  await page.locator('[data-drag-item]', { hasText: 'Vera Lúcia' }).press('Enter');
  await page.getByRole('button', { name: 'Excluir' }).press('Enter');
  // Without a key in between, the next Enter would be the second of a double press.
  await page.keyboard.press('Tab');
  await page.getByRole('button', { name: 'Excluir este e próximos' }).press('Enter');
  await expect(page.getByText('Este agendamento e os próximos da série foram removidos.')).toBeVisible();
  const { data: left } = await ask<{ data: Agendamento[] }>('GET', '/agendamentos?search=Vera');
  expect(left.map(({ data_agendamento }) => data_agendamento)).toEqual([freeDay]);
});

test('a paid card, too, is moved and stretched for good, and goes back where that fails', async ({ page, server }) => {
  const ask = await apiAs('demo', server, barbearia);
  await book(ask, { day: freeDay, time: '09:00', member: icaro });
  await book(ask, { day: freeDay, time: '12:00', member: icaro });
  const id = await book(ask, { day: freeDay, time: '10:00', member: breno });
  const service = { tipo_item: 'servico', descricao_snapshot: 'Barba', quantidade: 1, valor_unitario: 35, ordem: 1 };
  await ask('POST', `/agendamentos/${id}/itens`, service);
  await ask('POST', `/agendamentos/${id}/converter`, { pagamentos: [{ metodo: 'pix_online', valor_centavos: 3500 }] });
  await openAs(page, 'demo', { company: barbearia, path: 'agendamento' });
  await showDay(page, freeDay);
  const card = page.locator(`[data-drag-item="${id}"]`);

  await drop(page, id, icaro, '11:00');
  await expect(card).toContainText('11:00–11:30');
  await expect(page.getByText('Agendamento movido para')).toBeVisible();
  await expect(page.getByRole('dialog')).toBeHidden();
  await stretch(page, id, 30);
  await expect(page.getByText('Agendamento estendido até 12:00')).toBeVisible();

  await drop(page, id, icaro, '09:00');
  await expect(page.getByText('Erro ao mover')).toBeVisible();
  await expect(card).toContainText('11:00–12:00');
  await page.route('**/api/agendamentos/*', (route) =>
    route.request().method() === 'PATCH' ? route.abort() : route.fallback(),
  );
  await stretch(page, id, -30);
  await expect(page.getByText('Erro ao redimensionar')).toBeVisible();
  await expect(card).toContainText('11:00–12:00');

  await page.reload();
  await showDay(page, freeDay);
  await expect(card).toContainText('11:00–12:00');
  const [shown, column] = await Promise.all([boxOf(card), boxOf(page.locator(`[data-drop-place="${icaro}"]`))]);
  expect(shown.x - column.x).toBeCloseTo(0, -1);
});

test('the arrow keys lead to a card that is too large for the window, and move it', async ({ page, server }) => {
  const ask = await apiAs('demo', server, barbearia);
  const first = await book(ask, { day: freeDay, time: '15:00', member: icaro });
  const id = await book(ask, { day: freeDay, time: '10:00', member: tais, minutes: 6 * 60 });
  await page.setViewportSize({ width: 800, height: 720 });
  await openAs(page, 'demo', { company: barbearia, path: 'agendamento' });
  await showDay(page, freeDay);
  await page.locator(`[data-drag-item="${first}"]`).focus();
  await press(page, 'ArrowRight');
  const card = page.locator(`[data-drag-item="${id}"]`);
  await expect(card).toBeFocused();
  // As long as a hand: the drag listens to the arrows a moment after it has begun.
  await page.keyboard.press('Space', { delay: 100 });
  await press(page, 'ArrowDown');
  await expect(card).toContainText('10:30–16:30');
  await press(page, 'Space');
  await expect(page.getByText('Agendamento movido para')).toBeVisible();
});

test('what was cancelled or missed is booked at its new time, usually as long as its service', async ({
  page,
  server,
}) => {
  const ask = await apiAs('demo', server, barbearia);
  const id = await book(ask, { day: freeDay, time: '10:00', member: breno });
  const card = page.locator(`[data-drag-item="${id}"]`);
  const stored = () => ask('GET', `/agendamentos?data_inicio=${freeDay}&data_fim=${freeDay}`);
  await openAs(page, 'demo', { company: barbearia, path: 'agendamento' });
  await showDay(page, freeDay);
  await card.press('Enter');
  await page.getByRole('button', { name: 'CANCELADO' }).click();
  await expect(card).toContainText('CANCELADO');
  await page.getByRole('button', { name: 'Editar horário' }).click();
  await page.getByLabel('Início').fill('09:00');
  await expect(page.getByLabel('Fim')).toHaveValue('09:30');
  await page.getByLabel('Fim').fill('');
  await page.getByRole('button', { name: 'Salvar' }).click();
  await expect(card).toContainText('09:00–09:30');
  expect(await stored()).toMatchObject({ data: [{ status: 'confirmado', hora_agendamento_fim: '09:30' }] });

  await card.press('Enter');
  await page.getByRole('button', { name: 'NÃO COMPARECEU' }).click();
  await expect(card).toContainText('NÃO COMPARECEU');
  await page.keyboard.press('Escape');
  await drop(page, id, breno, '11:00');
  await expect(page.getByText('Agendamento movido para')).toBeVisible();
  expect(await stored()).toMatchObject({ data: [{ status: 'confirmado', hora_agendamento_inicio: '11:00' }] });
});

test('details and comandas show what is there now, whatever was opened before', async ({ page, server }) => {
  const ask = await apiAs('demo', server, barbearia);
  const id = await book(ask, { day: localDay(new Date()), time: '19:30', member: tais });
  await openAs(page, 'demo', { company: barbearia, path: 'agendamento' });
  const comandas = page.getByRole('button', { name: 'Comandas', exact: true });
  const walkIn = page.getByText('10:40 - 11:40');
  await comandas.click();
  await expect(walkIn).toBeVisible();
  await page.keyboard.press('Escape');
  // The hand slips a little as it clicks.
  const card = page.locator(`[data-drag-item="${id}"]`);
  await card.hover({ position: { x: 30, y: 10 } });
  await page.mouse.down();
  await card.hover({ position: { x: 30, y: 18 } });
  await page.mouse.up();
  const absent = page.getByRole('button', { name: 'NÃO COMPARECEU', exact: true });
  await absent.click();
  await expect(absent).toHaveAttribute('aria-pressed', 'true');
  await page.keyboard.press('Escape');

  await page.getByRole('button', { name: /^Data:/ }).click();
  await page.keyboard.press('PageDown');
  await page.keyboard.press('Enter');
  await comandas.click();
  await expect(walkIn, "today's, while the agenda shows the next month").toBeVisible();
});

test('what is booked elsewhere appears at once, also under a card that is being dragged', async ({ page, server }) => {
  const ask = await apiAs('demo', server, barbearia);
  const id = await book(ask, { day: freeDay, time: '10:00', member: breno });
  const channel = page.waitForEvent('websocket', (socket) => socket.url().includes('/agendamentos/ws'));
  await openAs(page, 'demo', { company: barbearia, path: 'agendamento' });
  await channel;
  await showDay(page, freeDay);

  // In the last row in sight, which stays under a pointer that rests.
  const release = await drag(page, id, tais, '13:00');
  const other = await book(ask, { day: freeDay, time: '14:00', member: tais });
  await expect(page.locator(`[data-drag-item="${other}"]`)).toBeVisible();

  // The list is read again while the move still waits for its answer.
  let answer = () => {};
  const answered = new Promise<void>((resolve) => {
    answer = resolve;
  });
  await page.route(`**/api/agendamentos/${id}`, (route) => answered.then(() => route.continue()));
  await release();
  const third = await book(ask, { day: freeDay, time: '15:00', member: tais });
  await expect(page.locator(`[data-drag-item="${third}"]`)).toBeVisible();
  await expect(page.locator(`[data-drag-item="${id}"]`)).toContainText('13:00–13:30');

  // Nor does a second move hide that the first one gave the card to somebody who is off.
  await ask('POST', '/agendamentos/configuracoes/ausencias', { colaborador_id: tais, tipo: 'falta', data: freeDay });
  await drop(page, id, tais, '12:00');
  answer();
  await expect(page.getByText('Taís está ausente neste dia.')).toBeVisible();
  await expect(page.locator(`[data-drag-item="${id}"]`)).toContainText('12:00–12:30');
});

test.describe('on a phone', () => {
  test.use({ viewport: { width: 390, height: 844 }, hasTouch: true, isMobile: true });

  test('a barber sees the days of their own appointments', async ({ page, server }) => {
    const ask = await apiAs('demo', server, barbearia);
    const today = localDay(new Date());
    const own = await book(ask, { day: today, time: '18:00', member: icaro });
    await book(ask, { day: today, time: '18:30', member: breno });
    await openAs(page, 'icaro', { company: barbearia, path: 'agendamento' });
    await expect(page.locator(`[data-drag-item="${own}"]`)).toBeVisible();
    await expect(page.getByRole('button', { name: 'Minhas Comandas' })).toBeVisible();
    await expect(page.getByRole('button', { name: 'Configurações' })).toBeHidden();
    await expect(page.getByText(/^\d\/3$/), 'of the columns, the own one is shown first').toBeVisible();

    // A swipe scrolls, also on the edge by which a finger that rests on it stretches the card.
    const card = page.locator(`[data-drag-item="${own}"]`);
    const length = async () =>
      (await ask<{ data: Agendamento[] }>('GET', `/agendamentos?data_inicio=${today}`)).data.find(
        ({ id }) => id === own,
      )?.hora_agendamento_fim;
    await card.scrollIntoViewIfNeeded();
    const top = (await boxOf(card)).y;
    await moveFinger(page, card, { rest: 0, by: 60 });
    await expect.poll(async () => (await boxOf(card)).y).toBeGreaterThan(top);
    expect(await length()).toBe('18:30');
    await moveFinger(page, card, { rest: 600, by: 60 });
    await expect(page.getByText('Agendamento estendido até 19:00')).toBeVisible();
    expect(await length()).toBe('19:00');

    await page.goto('agendamento/lista');
    const cards = page.getByRole('article');
    await expect(cards.first()).toBeVisible();
    await expect(cards.filter({ hasNotText: 'Ícaro Bastos' })).toHaveCount(0);
  });
});

test.describe('in a browser in Portuguese', () => {
  test.use({ locale: 'pt-BR' });

  test('Tab passes no button of a date, and a whole time is typed from its minutes, too', async ({ page }) => {
    await openAs(page, 'demo', { company: barbearia, path: 'agendamento' });
    await page.getByRole('button', { name: 'Novo Agendamento' }).click();
    const start = page.getByLabel('Horário de início');
    await start.focus();
    await press(page, 'Tab');
    await page.keyboard.type('0815');
    await expect(start).toHaveValue('08:15');
    await page.getByRole('textbox', { name: 'Data' }).focus();
    // Day, month and year.
    await press(page, 'Tab', 'Tab', 'Tab');
    await expect(start).toBeFocused();
    await press(page, 'Shift+Tab', 'Shift+Tab', 'Shift+Tab', 'Shift+Tab');
    await expect(page.getByRole('button', { name: 'Selecionar colaborador' })).toBeFocused();
  });
});

async function loseAnswer(route: Route): Promise<void> {
  if (route.request().method() !== 'POST') return route.fallback();
  await route.fetch();
  await route.abort();
}

async function saveWithoutNotice(page: Page): Promise<void> {
  await page.getByRole('button', { name: 'Salvar' }).press('Enter');
  await page.getByRole('button', { name: 'Não, só agendar' }).click();
}

/** Answers the id. */
async function book(
  ask: CallApi,
  { day, time, member, minutes = 30 }: { day: string; time: string; member: string; minutes?: number },
) {
  const [cliente] = await ask<Cliente[]>('GET', '/clientes?search=Caio');
  const [servico] = (await ask<{ data: Servico[] }>('GET', '/servicos?search=Corte Masculino')).data;
  const { agendamentos } = await ask<{ agendamentos: Agendamento[] }>('POST', '/agendamentos', {
    cliente_id: cliente?.id,
    servico_id: servico?.id,
    colaborador_id: member,
    data_agendamento: day,
    hora_agendamento_inicio: time,
    hora_agendamento_fim: minutesToHhmm(hhmmToMinutes(time) + minutes),
    observacoes: null,
    status: 'confirmado',
    recorrencia: null,
    criar_notificacoes: false,
  });
  return agendamentos[0]?.id ?? '';
}

/** Opens a picker, types, and takes what Enter takes. */
async function pick(page: Page, opener: string, search: string, confirm?: string): Promise<void> {
  await page.getByRole('button', { name: opener }).press('Enter');
  await page.keyboard.type(search);
  await expect(page.getByRole('option').first()).toBeVisible();
  await page.keyboard.press('Enter');
  if (confirm) await page.getByRole('button', { name: confirm }).press('Enter');
  await expect(page.getByRole('button', { name: opener })).toBeFocused();
}

async function showDay(page: Page, day: string): Promise<void> {
  const shown = page.getByRole('button', { name: `Data: ${day.split('-').reverse().join('/')}` });
  await expect(page.locator('[data-drop-place]').first()).toBeVisible();
  while (!(await shown.isVisible())) await page.getByRole('button', { name: 'Próximo dia' }).click();
}

async function drop(page: Page, id: string, member: string, time: string): Promise<void> {
  await (await drag(page, id, member, time))();
}

/** Answers the release. */
async function drag(page: Page, id: string, member: string, time: string): Promise<() => Promise<void>> {
  const from = await boxOf(page.locator(`[data-drag-item="${id}"]`));
  const column = await boxOf(page.locator(`[data-drop-place="${member}"]`));
  const slot = await boxOf(page.getByText(time, { exact: true }).first());
  await page.mouse.move(from.x + 30, from.y + 10);
  await page.mouse.down();
  await page.mouse.move(from.x + 40, from.y + 20);
  await page.mouse.move(column.x + column.width / 2, slot.y + 10, { steps: 3 });
  return () => page.mouse.up();
}

/** By its lower edge, by as many minutes. */
async function stretch(page: Page, id: string, minutes: number): Promise<void> {
  const { x, y, width, height } = await boxOf(page.locator(`[data-drag-item="${id}"]`));
  const slot = await boxOf(page.getByText('10:00', { exact: true }).first());
  await page.mouse.move(x + width / 2, y + height - 3);
  await page.mouse.down();
  await page.mouse.move(x + width / 2, y + height - 3 + (minutes / 30) * slot.height, { steps: 3 });
  await page.mouse.up();
}

/** From the lower edge of a card, once the finger has rested there. */
async function moveFinger(page: Page, card: Locator, { rest, by }: { rest: number; by: number }): Promise<void> {
  await card.scrollIntoViewIfNeeded();
  const { x, y, width, height } = await boxOf(card);
  const finger = await page.context().newCDPSession(page);
  const touch = (type: 'touchStart' | 'touchMove', moved: number) =>
    finger.send('Input.dispatchTouchEvent', { type, touchPoints: [{ x: x + width / 2, y: y + height - 5 + moved }] });
  await touch('touchStart', 0);
  await page.waitForTimeout(rest);
  for (let step = 1; step <= 6; step += 1) await touch('touchMove', (by * step) / 6);
  await finger.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
}

async function boxOf(element: Locator) {
  const box = await element.boundingBox();
  if (!box) throw new Error(`${element} isn't on the screen.`);
  return box;
}
