import type { Page } from '@playwright/test';
import { ean13 } from '../../server/demo/ean13.ts';
import type { Empresa } from '../../src/renderer/data/company/empresa-record.ts';
import type { Article, CartItem } from '../../src/renderer/sale/cart/cart-item-record.ts';
import {
  holdLookUps,
  openCounter,
  pressWhenFocused,
  scan,
  searchBox,
  wakeCounter,
} from '../../testing/browser/counter.ts';
import { lines } from '../../testing/browser/counter-flows.ts';
import { expect, test } from '../../testing/browser/fixtures.ts';
import { press } from '../../testing/browser/keys.ts';
import { type DemoUser, openAs } from '../../testing/browser/log-in.ts';

function line(nome: string, quantity: number, unitPrice: number, special?: Partial<Article>): CartItem {
  const product = { id: nome, nome, preco_final: unitPrice, ...special };
  return { productId: nome, product, quantity, unitPrice, discount: 0, total: quantity * unitPrice };
}

const soap = line('Sabonete', 3, 10);
const cheese = line('Queijo', 0.25, 40, { unidade_medida_codigo: 'kg', peso_kg_final: 0.25, preco_final: 10 });
const coffee = line('Café', 1, 20);

async function openWith(page: Page, items: CartItem[], user?: DemoUser) {
  await openCounter(page, user);
  await page.evaluate(
    (sale) => localStorage.setItem(`posRascunhoAtual:${localStorage.getItem('companyId')}`, sale),
    JSON.stringify({ items, cliente: null }),
  );
  await page.reload();
  await wakeCounter(page);
}

// The counter reads the company again after a sale, which may be on its way when a test ends.
test.afterEach(({ page }) => page.unrouteAll({ behavior: 'ignoreErrors' }));

async function changeCompany(page: Page, changes: Partial<Empresa>) {
  await page.route('**/api/empresa', async (route) => {
    const companies: Empresa[] = await (await route.fetch()).json();
    await route.fulfill({ json: companies.map((company) => ({ ...company, ...changes })) });
  });
}

const total = (page: Page) => page.getByLabel('Total da Venda');
const selectedLine = (page: Page) => page.getByRole('row', { selected: true });

test('lines are counted, discounted, repriced, noted and removed from the search box', async ({ page }) => {
  await openWith(page, [soap, cheese, coffee]);
  await expect(page.getByText('venda em andamento recuperada')).toBeVisible();

  await press(page, '+', 'ArrowUp', '+', '-');
  await expect(selectedLine(page)).toContainText(/Queijo.*250 g.*40,00\/kg/);
  await expect(total(page)).toHaveText('R$ 80,00');

  await press(page, 'ArrowUp', 'ArrowUp', 'Control+d');
  await pressWhenFocused(page.getByLabel('Valor em reais (R$)'), 'ArrowUp');
  await press(page, 'ArrowRight', 'Enter', 'ArrowDown');
  await expect(page.getByLabel('Valor em reais (R$)')).toHaveValue('3,00');
  await press(page, 'Enter');
  await expect(selectedLine(page)).toContainText(/27,00-R\$\s3,00/);

  await pressWhenFocused(searchBox(page), 'Control+d');
  await page.getByRole('radio', { name: '%' }).click();
  await expect(page.getByLabel('Percentual (%)')).toBeFocused();
  await page.keyboard.type('250');
  await expect(page.getByRole('dialog')).toContainText('≈ R$ 30,00 · Total: R$ 0,00');
  await press(page, 'Escape');

  await pressWhenFocused(searchBox(page), 'Control+p');
  await expect(page.getByLabel('Novo preço unitário (R$)')).toBeFocused();
  await page.keyboard.type('850\n');
  await expect(total(page)).toHaveText('R$ 75,50');

  await pressWhenFocused(searchBox(page), 'Control+o');
  await expect(page.getByLabel('Texto da observação')).toBeFocused();
  await page.keyboard.type(' Para presente - 2 \n');
  await expect(selectedLine(page).getByRole('emphasis')).toHaveText('Para presente - 2');

  await expect(searchBox(page)).toBeFocused();
  await page.keyboard.type('ZZ-1');
  await press(page, 'Delete');
  await expect(searchBox(page)).toHaveValue('ZZ-1');
  await expect(total(page)).toHaveText('R$ 75,50');

  await searchBox(page).clear();
  await page.keyboard.down('Delete');
  await page.keyboard.down('Delete');
  await page.keyboard.up('Delete');
  await expect(page.getByLabel('Cupom')).toContainText(/VALORQueijo250 g10,00Café2 un40,00VALOR DA VENDA 50,00/);
});

test("an article scanned over another's discount or note is no part of it, and is rung up", async ({ page }) => {
  await openWith(page, [soap]);
  await press(page, 'Control+d');
  await page.getByRole('radio', { name: '%' }).click();
  const discount = page.getByLabel('Percentual (%)');
  await expect(discount).toBeFocused();
  await scan(page, ean13(1006));
  await expect(discount).toHaveValue('');
  await page.keyboard.type('7,5\n');
  await expect(selectedLine(page)).toContainText('Arroz');
  await expect(total(page)).toHaveText('R$ 55,65');

  await pressWhenFocused(searchBox(page), 'Control+o');
  const note = page.getByLabel('Texto da observação');
  await expect(note).toBeFocused();
  await page.keyboard.type('Presente');
  await scan(page, ean13(1006), Date.now() + 500);
  await expect(total(page)).toHaveText('R$ 83,55');
  await expect(note).toHaveValue('Presente');
});

test('a scan that joins an earlier line brings it into view, and a key on its heels acts on it', async ({ page }) => {
  await openCounter(page);
  for (let article = 1010; article <= 1015; article++) await scan(page, ean13(article));
  await page.setViewportSize({ width: 1366, height: 400 });
  await expect(selectedLine(page)).toContainText('Biscoito');

  const answer = await holdLookUps(page);
  await scan(page, '7890000000017');
  await press(page, 'Delete');
  await scan(page, ean13(1010));
  await press(page, '+');
  answer();
  await expect(selectedLine(page)).toContainText(/Óleo de Soja.*23,97/);
  await expect(selectedLine(page)).toBeInViewport();
  await expect(total(page)).toHaveText('R$ 45,92');
});

test('a total of millions leaves the whole payment button in a small window', async ({ page }) => {
  await page.setViewportSize({ width: 1024, height: 768 });
  await openWith(page, [line('Trator', 1, 12_345_678.9)]);
  await expect(total(page)).toHaveText('R$ 12.345.678,90');
  await expect(page.getByRole('button', { name: /^Pagamento/ })).toBeInViewport({ ratio: 1 });
});

test('a cashier neither sets prices nor removes anything without the owner', async ({ page }) => {
  await changeCompany(page, { solicitar_senha_cancelamento_pdv: true });
  await openWith(page, [soap, coffee], 'caixa');
  await expect(page.getByLabel('Cupom')).toContainText('CNPJ');
  await expect(page.getByRole('button', { name: 'Editar preço' })).toHaveCount(0);

  await page.route('**/api/auth/menus', (route) => route.fulfill({ status: 503 }));
  await page.reload();
  await wakeCounter(page);
  await expect(page.getByText('Não foi possível carregar suas permissões')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Editar preço' })).toHaveCount(0);
  await page.unroute('**/api/auth/menus');

  const password = page.getByPlaceholder('Digite a senha do proprietário');
  await press(page, 'Control+p', '-');
  await expect(password).toBeFocused();
  await page.keyboard.type('errada\n');
  await expect(page.getByText('Senha incorreta. Tente novamente.')).toBeVisible();
  await expect(total(page)).toHaveText('R$ 50,00');
  await password.fill('demo');
  await scan(page, '7891000100103');
  await expect(page.getByText('Código não lançado')).toBeVisible();
  await expect(password).toHaveValue('demo');
  await password.fill('demo1234');
  // Right after a scan, Enter would be the scanner's second one.
  await press(page, 'Shift', 'Enter');
  await expect(total(page)).toHaveText('R$ 30,00');

  await page.getByRole('button', { name: 'Cancelar', exact: true }).click();
  await password.fill('demo1234');
  await press(page, 'Enter');
  await expect(page.getByText('Aguardando lançamento')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Pagamento' })).toBeDisabled();
});

test('staff sell and move cash without the menu of the counter, and set prices no longer than they may', async ({
  page,
}) => {
  await page.clock.install();
  await openWith(page, [coffee], 'caixa');
  const rights = { menus: ['Produtos'], permissoes: ['vendas:editar_preco_livre'] };
  await page.route('**/api/auth/menus', (route) => route.fulfill({ json: rights }));
  await page.reload();
  await wakeCounter(page);
  const editPrice = page.getByRole('button', { name: 'Editar preço' });
  await expect(editPrice).toBeVisible();
  rights.permissoes = [];
  await page.clock.fastForward('05:00');
  await expect(editPrice).toHaveCount(0);
  await expect(page.getByRole('button', { name: 'Retirada' })).toBeVisible();
  await press(page, 'F2');
  await expect(page.getByRole('dialog', { name: 'Pagamento' })).toBeVisible();
});

test('who leaves, parks or replaces a sale throws it away with the owner alone', async ({ page }) => {
  await changeCompany(page, { solicitar_senha_cancelamento_pdv: true });
  await openWith(page, [coffee], 'caixa');
  const password = page.getByPlaceholder('Digite a senha do proprietário');
  await page.getByRole('button', { name: 'Sair' }).click();
  await pressWhenFocused(password, 'Escape');

  await press(page, 'F3');
  await page.getByLabel('Nome da pré-venda').fill('Desistência');
  await press(page, 'Enter');
  const load = page.getByRole('button', { name: 'Carregar', exact: true });
  await press(page, 'F3');
  await pressWhenFocused(load);
  await scan(page, ean13(1006));
  await expect(lines(page)).toHaveText([/Café/, /Arroz/]);
  await press(page, 'F3');
  await page.getByRole('tab', { name: 'Carregar' }).click();
  await load.click();
  await pressWhenFocused(password, 'Escape');

  await page.getByRole('button', { name: 'Excluir', exact: true }).click();
  await password.fill('demo1234');
  await press(page, 'Enter');
  await expect(page.getByText('Nenhuma pré-venda salva')).toBeVisible();
});

test('an item without registration needs a name and a value', async ({ page }) => {
  await openCounter(page);
  await press(page, 'F9');
  const name = page.getByLabel('Nome do produto');
  await pressWhenFocused(name);
  await press(page, 'Enter');
  await expect(page.getByText('Nome obrigatório')).toBeVisible();
  await page.keyboard.type(' Instalação \n\n');
  await expect(page.getByText('Valor inválido')).toBeVisible();
  await page.getByRole('button', { name: 'R$ 20,00' }).click();
  await scan(page, ean13(1006));
  await expect(lines(page)).toHaveText([/Arroz/]);
  await page.keyboard.type('5\n');
  await expect(lines(page)).toHaveText([/Arroz/, /Instalação.*200,05/]);

  await press(page, 'F9');
  await expect(name).toHaveValue('');
});

test('the idle screen goes round its slides and survives a broken logo', async ({ page }) => {
  await changeCompany(page, { url_logo: '/uploads/perdida.png' });
  await page.clock.install();
  await openAs(page, 'demo', { registerOpen: true });

  const idle = page.getByTestId('idle-overlay');
  const slides = [
    idle.getByText('CAIXA LIVRE'),
    idle.locator('img[src$="icon.svg"]'),
    idle.getByText('Oferta da semana'),
  ];
  for (const slide of slides) {
    await expect(async () => {
      await page.clock.fastForward(6000);
      await expect(slide).toBeVisible({ timeout: 500 });
    }).toPass({ intervals: [0] });
  }
  await idle.click();
  await expect(idle).toBeHidden();
});
