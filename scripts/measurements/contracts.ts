import { expect } from '@playwright/test';
import { addDays, todaySaoPaulo } from '../../src/renderer/data/days.ts';
import { startLargeShop } from './frame/large-shop.ts';
import { limits, report } from './frame/report.ts';
import { measureWithServer } from './frame/station.ts';
import { timeOtherRows, timeUntilShown } from './frame/stopwatch.ts';

// How long people wait among 3,000 contracts, whose pieces the list of products counts too.
const CONTRACTS = 3000;
const ROUNDS = 5;

const shop = await startLargeShop();
await storeContracts();
await measureWithServer(shop, async (page) => {
  await page.waitForLoadState('networkidle');
  const menu = (name: string) => page.getByRole('link', { name, exact: true }).click();
  report('Do menu aos contratos', [await timeOtherRows(page, () => menu('Contratos'))], 500);

  const turn = page.getByRole('button', { name: 'Ir para a próxima página' });
  const pages: number[] = [];
  while (pages.length < ROUNDS) pages.push(await timeOtherRows(page, () => turn.click()));
  report('Do clique à próxima página', pages, limits.key);

  const filters: number[] = [];
  for (const [filter, option] of [
    ['Caução', 'Sem caução'],
    ['Caução', 'Com caução'],
    ['Vencimento', 'Vencidos'],
    ['Vencimento', 'Todos'],
    ['Caução', 'Todos'],
  ] as const) {
    await page.getByRole('combobox', { name: filter }).click();
    filters.push(await timeOtherRows(page, () => page.getByRole('option', { name: option }).click()));
  }
  report('Da escolha de um filtro à lista', filters, limits.key);

  const search = page.getByRole('searchbox');
  const keys: number[] = [];
  await search.focus();
  for (const typed of ['1', '12', '123', '1234']) {
    const shown = { selector: `main input[type=search][value="${typed}"]` };
    keys.push(await timeUntilShown(page, shown, () => page.keyboard.press(typed.at(-1) ?? '')));
  }
  report('Da tecla ao campo de busca', keys, limits.key);
  await expect(search).toBeFocused();
  await expect(page.locator('main tbody tr')).toHaveCount(1);

  const products = await timeUntilShown(page, { selector: 'main article' }, () => menu('Produtos'));
  report('Do menu aos produtos', [products], limits.screen);
});

/** Rentals of one piece each, a week apart. Every second one has a deposit, and half of them are over. */
async function storeContracts(): Promise<void> {
  const { data: listed } = (await shop.owner('GET', '/produtos?perPage=500')).body;
  const products = listed.filter(({ estoque }: { estoque: number }) => estoque >= 1);
  const { data: customers } = (await shop.owner('GET', '/clientes?perPage=200')).body;
  const firstDay = addDays(todaySaoPaulo(), Math.round((-7 * CONTRACTS) / products.length / 2));
  for (let place = 0; place < CONTRACTS; place++) {
    const { id, nome } = products[place % products.length];
    const data_inicio = addDays(firstDay, 7 * Math.floor(place / products.length));
    const valor_caucao_centavos = place % 2 === 0 ? 1000 : 0;
    const amounts = { valor_subtotal_centavos: 9000, valor_desconto_centavos: 0, valor_total_centavos: 9000 };
    const line = { produto_id: id, descricao: nome, quantidade: 1 };
    const { status, body } = await shop.owner('POST', '/contratos', {
      cliente_id: customers[place % customers.length].id,
      tipo: 'locacao',
      data_inicio,
      data_fim: addDays(data_inicio, 3),
      ...amounts,
      valor_caucao_centavos,
      itens: [{ ...line, valor_unitario_centavos: 0, valor_total_centavos: 0 }],
      configuracoes_json: { forma_pagamento_caucao_codigo: 'pix', forma_pagamento_locacao_codigo: 'pix' },
    });
    expect(status, JSON.stringify(body)).toBeLessThan(300);
  }
}
