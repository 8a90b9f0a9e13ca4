import { expect } from '@playwright/test';
import { pousada } from '../../server/demo/empresas.ts';
import { addDays, todayAfterNight, todaySaoPaulo } from '../../src/renderer/data/days.ts';
import { limits, report } from './frame/report.ts';
import { serveCompany } from './frame/serve-company.ts';
import { measureWithServer } from './frame/station.ts';
import { timeUntilShown } from './frame/stopwatch.ts';

// How long a clerk waits for the planner of 60 rooms with a year of reservations.
const ROOMS = 60;
const NIGHTS = 4;
const ROUNDS = 8;

const inn = await serveCompany(pousada);
await storeReservations();
await inn.owner('POST', '/caixa/abertura', { valor: 100 });
await measureWithServer(inn, async (page) => {
  await page.waitForLoadState('networkidle');
  // The first cell of the first room, drawn once its days are known.
  const from = (day: string) => ({ selector: `main tbody tr:first-child td:nth-child(2) [data-day="${day}"]` });
  const menu = page.getByRole('link', { name: 'Hospedagem' });
  const today = todayAfterNight();
  report('Do menu aos quartos', [await timeUntilShown(page, from(today), () => menu.click())], limits.screen);

  const weeks: number[] = [];
  const forward = page.getByRole('button', { name: 'Próxima semana' });
  while (weeks.length < ROUNDS) {
    const day = addDays(today, 7 * (weeks.length + 1));
    weeks.push(await timeUntilShown(page, from(day), () => forward.click()));
  }
  report('De uma semana à próxima', weeks, limits.screen);
});

/** Guests of four nights, with a free one between them. */
async function storeReservations(): Promise<void> {
  const write = async (path: string, body: object) => {
    const answer = await inn.owner('POST', path, body);
    expect(answer.status, JSON.stringify(answer.body)).toBeLessThan(300);
    return answer.body;
  };
  const [guest] = (await inn.owner('GET', '/clientes')).body;
  const { length } = (await inn.owner('GET', '/hospedagem/quartos')).body;
  for (let numero = length + 1; numero <= ROOMS + length; numero++) {
    const { id } = await write('/hospedagem/quartos', { numero: String(numero), capacidade: 2 });
    for (let day = numero % NIGHTS; day < 365; day += NIGHTS + 1) {
      await write('/hospedagem/reservas', {
        ...{ quarto_id: id, cliente_id: guest.id },
        data_entrada: `${addDays(todaySaoPaulo(), day)}T14:00:00`,
        data_saida: `${addDays(todaySaoPaulo(), day + NIGHTS)}T12:00:00`,
      });
    }
  }
}
