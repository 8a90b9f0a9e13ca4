import type { Locator, Page } from '@playwright/test';
import { ean13 } from '../../server/demo/ean13.ts';
import { pousada } from '../../server/demo/empresas.ts';
import type { Comanda } from '../../src/renderer/comandas/comanda-record.ts';
import type { Cliente } from '../../src/renderer/customers/cliente-record.ts';
import { addDays, todaySaoPaulo } from '../../src/renderer/data/days.ts';
import type { ResumoCaixa } from '../../src/renderer/sales/caixa-record.ts';
import { apiAs } from '../../testing/browser/api.ts';
import { scan, scanKeys } from '../../testing/browser/counter.ts';
import { expect, test } from '../../testing/browser/fixtures.ts';
import { press } from '../../testing/browser/keys.ts';
import { openAs } from '../../testing/browser/log-in.ts';
import { holdNext } from '../../testing/browser/ordering.ts';

const button = (place: Page | Locator, name: string | RegExp) => place.getByRole('button', { name, exact: true });
const row = (page: Page, name: string) => page.getByRole('row', { name });
const today = todaySaoPaulo();
const inWords = (day: string) => day.split('-').reverse().join('/');

test('a room is reserved for a new guest, whose deposit is taken off the bill once', async ({ page, server }) => {
  const api = await apiAs('demo', server, pousada);
  const credit = async () => (await api<Cliente[]>('GET', '/clientes?search=Iracema'))[0]?.saldo_credito_centavos;
  await openAs(page, 'demo', { company: pousada, path: 'hospedagem' });

  await button(row(page, 'Quarto 4'), `Reservar quarto para ${inWords(today)}`).press('Enter');
  await expect(button(page, 'Buscar cliente...')).toBeFocused();
  await press(page, 'Enter');
  await button(page, 'Novo cliente').press('Enter');
  await page.getByLabel('Nome').first().fill('Iracema Duarte');
  await button(page, 'Criar Cliente').press('Enter');
  await expect(button(page, 'Trocar')).toBeFocused();
  await page.getByLabel('Saída').fill(addDays(today, 3));
  await page.getByLabel('Valor da estadia').fill('60000');
  await page.getByLabel('Sinal').fill('20000');
  await expect(page.getByText('Quarto disponível nesse período.')).toBeVisible();

  // The server takes the reservation, but its answer is lost.
  const loseAnswer = (path: string) =>
    page.route(path, (route) => route.fetch().then(() => route.abort()), { times: 1 });
  await loseAnswer('**/hospedagem/reservas');
  await button(page, 'Criar reserva').click();
  await expect(page.getByText('Não foi possível criar a reserva')).toBeVisible();
  await button(page, 'Criar reserva').click();
  await expect(page.getByText('Reserva criada')).toBeVisible();
  expect(await credit()).toBe(20_000);
  await api('POST', '/caixa/abertura', { valor: 100 });

  await button(row(page, 'Quarto 4'), 'Iracema Duarte').click();
  await loseAnswer('**/checkin');
  await button(page, 'Fazer check-in').click();
  await expect(page.getByRole('dialog')).toContainText('Check-in já realizado');
  await press(page, 'Escape');
  await page.getByRole('tab', { name: 'Em Estadia' }).click();
  await button(page, /Iracema Duarte/).click();
  const answerFirst = await holdNext(page, '**/itens');
  await addProduct(page, 'Castanhas');
  await scan(page, ean13(7003));
  answerFirst();
  await button(page, 'Remover Chocolate 90 g').click();
  await expect(page.getByRole('dialog')).toContainText(/Crédito do cliente.*200,00Total.*416,00/);

  await button(page, 'Editar').click();
  await page.getByLabel('Check-in previsto').fill(addDays(today, -4));
  await page.getByLabel('Saída prevista').fill(addDays(today, -2));
  await button(page, 'Salvar alterações').click();
  const [guest] = await api<Cliente[]>('GET', '/clientes?search=Iracema');
  const { id } = await api<Comanda>('POST', '/comandas', { cliente_id: guest?.id });
  const dinner = { descricao: 'Jantar', quantidade: 1, valor_unitario_centavos: 4400 };
  await api('POST', `/comandas/${id}/itens/lote`, { itens: [dinner] });
  await button(page, 'Fechar estadia').click();
  await expect(page.getByText(/^Em aberto em Comandas: R\$\s44,00\.$/)).toBeVisible();
  await expect(page.getByText(/^A saída prevista era \d\d\/\d\d\. As noites a mais não entram/)).toBeVisible();
  // What the guest adds at the last moment neither pays the bill nor vanishes unseen.
  await expect(page.getByRole('combobox', { name: 'Forma de pagamento' })).toBeFocused();
  await scan(page, ean13(7003));
  await expect(page.getByText('Código não lançado')).toBeVisible();
  await page.getByRole('combobox', { name: 'Forma de pagamento' }).click();
  await page.getByRole('option', { name: 'Dinheiro' }).click();
  await page.getByLabel('Valor recebido').fill('45000');
  // Some scanners send a second Enter.
  await scanKeys(page, `${ean13(7003)}\n\n`);
  await expect(page.getByText(/Troco: R\$\s34,00/)).toBeVisible();
  await loseAnswer('**/fechar');
  await button(page, 'Confirmar fechamento').click();
  await expect(page.getByText(/^Troco: R\$\s34,00\. A venda foi gerada/)).toBeVisible();
  expect(await credit()).toBe(0);
  expect(await api<ResumoCaixa>('GET', '/caixa/resumo')).toMatchObject({
    vendasPorFormaPagamento: [
      { codigo: 'dinheiro', total: 416 },
      { codigo: 'pre_pago', total: 200 },
    ],
  });

  await page.getByRole('tab', { name: 'Histórico' }).click();
  await expect(button(page, /Iracema Duarte.*616,00/)).toBeVisible();
  await page.getByRole('tab', { name: 'Reservas' }).click();
  await expect(button(row(page, 'Quarto 4'), `Reservar quarto para ${inWords(today)}`)).toBeVisible();
});

test('only the owner’s password cancels a reservation or a stay, and a wrong one ends no session', async ({
  page,
  server,
}) => {
  await openAs(page, 'demo', { company: pousada, path: 'hospedagem' });
  const api = await apiAs(page, server);
  const sales = () => api('GET', '/vendas/search');
  const before = await sales();

  const reserved = button(row(page, 'Quarto 3'), 'Amanda Torres');
  await reserved.click();
  await expect(page.getByText(/^As noites antes de \d\d\/\d\d não entram sozinhas na conta/)).toBeVisible();
  await button(page, 'Cancelar reserva').click();
  await confirmCancellation(page, 'Reserva cancelada');
  await expect(reserved).toBeHidden();

  await page.getByRole('tab', { name: 'Em Estadia' }).click();
  const stay = button(page, /João Batista Vidal/);
  await stay.click();
  await button(page, 'Cancelar estadia').click();
  await confirmCancellation(page, 'Estadia cancelada');
  await expect(stay).toBeHidden();
  expect(await sales()).toEqual(before);

  await page.getByRole('tab', { name: 'Histórico' }).click();
  await expect(page.getByRole('article').filter({ hasText: 'Amanda Torres' })).toBeVisible();
  await page.getByRole('tab', { name: 'Reservas' }).click();
  await expect(button(row(page, 'Família'), `Reservar quarto para ${inWords(today)}`)).toBeVisible();
});

/** First with a wrong password. */
async function confirmCancellation(page: Page, success: string): Promise<void> {
  for (const [password, answer] of [
    ['errada', 'Não foi possível cancelar'],
    ['demo1234', success],
  ] as const) {
    await page.getByLabel('Senha do Proprietário').fill(password);
    await button(page, 'Confirmar cancelamento').click();
    await expect(page.getByText(answer, { exact: true }).first()).toBeVisible();
  }
}

async function addProduct(page: Page, name: string): Promise<void> {
  await button(page, 'Adicionar item').click();
  const picker = page.getByRole('dialog', { name: 'Consulta de Produto' });
  await expect(picker.getByRole('combobox')).toBeFocused();
  await page.keyboard.type(name);
  await expect(picker.getByRole('option')).toHaveText([new RegExp(name)]);
  await press(page, 'ArrowDown', 'Enter');
  await expect(picker).toBeHidden();
}
