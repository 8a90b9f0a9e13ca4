import { join } from 'node:path';
import type { Page } from '@playwright/test';
import { apiAs } from '../../testing/browser/api.ts';
import { dismissRegisterCheck, scan } from '../../testing/browser/counter.ts';
import { rice } from '../../testing/browser/counter-flows.ts';
import { hasSynchronised, startDesktopHost } from '../../testing/browser/desktop-host.ts';
import { expect } from '../../testing/browser/fixtures.ts';
import { logIn, openAs } from '../../testing/browser/log-in.ts';
import { test } from '../../testing/browser/stoppable-server.ts';

const CHOCOLATE = 'Chocolate ao Leite 90 g';
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const card = (page: Page, name = CHOCOLATE) => page.getByRole('article', { name });

async function openFromMenu(page: Page, item: string, product = CHOCOLATE) {
  await button(page, `Mais ações de ${product}`).click();
  await page.getByRole('menuitem', { name: item }).click();
}

async function adjust(page: Page, kind: string, quantity: string) {
  await enterAdjustment(page, kind, quantity);
  await expect(page.getByRole('dialog')).toBeHidden();
}

async function enterAdjustment(page: Page, kind: string, quantity: string) {
  await card(page).getByRole('button', { name: 'Estoque', exact: true }).click();
  await page.getByLabel('Tipo de Movimento').click();
  await page.getByRole('option', { name: kind }).click();
  await page.getByLabel('Quantidade').fill(quantity);
  await button(page, 'Confirmar Ajuste').dblclick();
}

test('the history gives an entry, a loss, a sale and its cancellation their origins', async ({ page }) => {
  await openAs(page, 'demo', { path: 'produtos', registerOpen: true });
  await page.route('**/api/estoque/movimentos', (route) => route.fetch().then(() => route.abort()), { times: 1 });
  await enterAdjustment(page, 'Entrada', '12');
  await expect(page.getByText('Erro ao ajustar estoque')).toBeVisible();
  await button(page, 'Confirmar Ajuste').click();
  await expect(page.getByRole('dialog')).toBeHidden();
  await adjust(page, 'Prejuízo', '0,5');
  await expect(card(page)).toContainText('61,5 un');

  // The next article is scanned while the last one's button has the focus, and is no quantity.
  await scan(page, rice);
  await expect(page.getByLabel('Buscar produtos')).toHaveValue(rice);
  await expect(page.getByRole('article')).toHaveCount(1);
  const found = page.getByRole('article', { name: /^Arroz/ });
  await found.getByRole('button', { name: 'Estoque', exact: true }).click();
  await page.getByLabel('Quantidade').fill('3');
  await scan(page, rice, Date.now() + 500);
  await expect(page.getByText('Código não lançado')).toBeVisible();
  await expect(page.getByLabel('Quantidade')).toHaveValue('3');
  await page.keyboard.press('Escape');
  await page.getByLabel('Buscar produtos').fill('');

  const api = await apiAs(page, new URL(page.url()).origin);
  const { data } = await api<{ data: [{ id: string }] }>('GET', `/produtos?search=${CHOCOLATE}`);
  const purchase = { type: 'entrada', quantity: 10, reason: 'Feira', custo_unitario: 3.6, data_compra: '2026-03-01' };
  await api('POST', '/estoque/movimentos', { productId: data[0].id, ...purchase });
  const { venda } = await api<{ venda: { id: string } }>('POST', '/vendas', {
    total: 12.98,
    items: [{ produto_id: data[0].id, quantidade: 2, valor_unitario_centavos: 649, total_centavos: 1298 }],
    pagamentos: [{ metodo: 'dinheiro', valor_centavos: 1298 }],
  });
  await api('POST', `/vendas/${venda.id}/cancelar`, {
    motivo: 'O cliente desistiu da compra',
    senha_proprietario: 'demo1234',
  });

  await openFromMenu(page, 'Histórico de estoque');
  const origins = {
    Vendas: /Saída-2 unR\$\s3,60R\$\s6,49Venda #/,
    Compras: [/Entrada\+10 unR\$\s3,60—Feira/, /Entrada\+12 unR\$\s3,60—Ajuste manual - Entrada/],
    'Cancelamentos e trocas': /Entrada\+2 un—R\$\s6,49Cancelamento da venda #/,
    'Ajustes e perdas': /Prejuízo-0,5 un/,
  };
  await page.getByRole('combobox', { name: 'Período' }).click();
  await page.getByRole('option', { name: 'Hoje' }).click();
  await expect(page.getByRole('dialog')).toContainText('Entrou no filtro+24Saiu no filtro-2,5');
  for (const [name, row] of Object.entries(origins)) {
    await page.getByRole('combobox', { name: 'Origem' }).click();
    await page.getByRole('option', { name, exact: true }).click();
    await expect(page.locator('tbody tr')).toHaveText([row].flat());
  }
});

test('a station that loses the line has the new stock, and charges only the promotion that still runs', async ({
  ownServer,
}, { outputDir }) => {
  const coffee = 'Café Torrado e Moído 500 g';
  const { page, kill } = await startDesktopHost({ userData: join(outputDir, 'user-data'), server: ownServer.address });
  await logIn(page);
  await dismissRegisterCheck(page);
  await expect.poll(() => page.evaluate(hasSynchronised), { timeout: 30_000 }).toBe(true);
  await page.getByRole('link', { name: 'Produtos' }).click();

  await openFromMenu(page, 'Promoção');
  await page.getByLabel('Novo Preço Promocional').fill('5,19');
  await button(page, 'Criar Promoção').click();
  await expect(page.getByText('Promoção criada! 20% de desconto aplicado.')).toBeVisible();
  await adjust(page, 'Saída', '7');
  await openFromMenu(page, 'Promoção', coffee);
  await button(page, 'Desativar Promoção').click();
  await button(page, 'Desativar').click();
  await expect(page.getByText('Promoção desativada com sucesso!')).toBeVisible();

  await ownServer.stop();
  await page.reload();
  await expect(card(page).getByRole('button', { name: 'Estoque', exact: true })).toBeDisabled();
  await expect(button(page, 'Importar XML')).toBeDisabled();
  await expect(card(page)).toContainText(/5,19.*6,49.*43 un/);
  await expect(card(page, coffee)).toContainText('19,90');
  await expect(card(page, coffee)).not.toContainText('17,90');
  await button(page, `Mais ações de ${CHOCOLATE}`).click();
  await expect(page.getByRole('menuitem', { name: 'Promoção' })).toBeDisabled();
  await page.getByRole('menuitem', { name: 'Histórico de estoque' }).click();
  await expect(page.locator('tbody tr').first()).toContainText(/-7 un.*Ajuste manual - Saída/);
  await kill();
});
