import type { Locator, Page } from '@playwright/test';
import { assistencia, oficina } from '../../server/demo/empresas.ts';
import type { Produto } from '../../src/renderer/products/produto-record.ts';
import type { Orcamento } from '../../src/renderer/quotes/orcamento-record.ts';
import type { OrdemServico, OrdemServicoListaPaginada } from '../../src/renderer/quotes/ordem-servico-record.ts';
import { apiAs } from '../../testing/browser/api.ts';
import { choosePayment, lines, successDialog } from '../../testing/browser/counter-flows.ts';
import { doubleClick } from '../../testing/browser/double-click.ts';
import { expect, test } from '../../testing/browser/fixtures.ts';
import { press } from '../../testing/browser/keys.ts';
import { openAs } from '../../testing/browser/log-in.ts';

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const details = (page: Page, name: string | RegExp) => page.getByRole('dialog', { name });
const menuOf = (row: Locator) => row.getByRole('button', { name: 'Ações' });

test.beforeEach(({ context }) =>
  context.addInitScript(() => {
    window.print = () => {
      localStorage.printed = document.body.textContent.replace(/\s+/g, ' ');
    };
  }),
);

test('a quote is printed, sent over a WhatsApp that had to be connected, and delivered', async ({ page }) => {
  await openAs(page, 'demo', { company: oficina, path: 'orcamentos' });
  await page.getByRole('searchbox').fill('Caio');
  await expect(page.getByText('Página 1 de 1 · 3 orcamento(s)')).toBeVisible();
  await page.getByRole('row', { name: /Tucano/ }).click();
  const quote = details(page, /^Orçamento \d/);
  await expect(quote).toContainText(/Vela de Ignição.*Total\s*R\$\s298,60/s);

  await button(page, 'Imprimir').click();
  const printed = () => page.evaluate(() => localStorage.printed);
  await expect.poll(printed).toMatch(/Nº \d+ .*Vela de Ignição.*Cartão de crédito \(3x\).*R\$\s298,60.*90 dias/);
  expect(await printed()).not.toContain('bomba de água');

  await button(page, 'WhatsApp').click();
  await button(page, 'Conectar WhatsApp').click();
  await expect(page.getByLabel('Mensagem')).toHaveValue(/^Olá Caio Fontana! .*#\d+ da Oficina Biela de Ouro.*298,60/);
  // The server sends the message, but the page gets no answer.
  const tries: string[] = [];
  await page.route('**/enviar-whatsapp', (route) => {
    tries.push(route.request().postDataJSON().offline_id);
    return tries.length === 1 ? route.fetch().then(() => route.abort()) : route.continue();
  });
  await button(page, 'Enviar').click();
  await expect(page.getByText('Não conseguimos conectar ao servidor.')).toBeVisible();
  await doubleClick(button(page, 'Enviar'));
  await expect(page.getByText('Mensagem enviada com sucesso')).toBeVisible();
  expect(tries).toEqual([tries[0], tries[0]]);
  await press(page, 'Escape');

  await button(page, 'Entregar').click();
  await button(page, 'Sim, Entregue').click();
  await expect(quote).toContainText('Este orçamento foi marcado como entregue.');
  await expect(button(page, 'Entregar')).toHaveCount(0);
});

test('cancelling a billed quote takes the owner’s password, and brings its sale and its parts back', async ({
  page,
  server,
}) => {
  const ask = await apiAs('demo', server, assistencia);
  const { data: billed } = await ask<{ data: Orcamento[] }>('GET', '/orcamentos?status=finalizado');
  const part = billed[0] && (await ask<Orcamento>('GET', `/orcamentos/${billed[0].id}`)).itens?.find(isProduct);
  const stock = async () => (await ask<Produto>('GET', `/produtos/${part?.produto_id}`)).estoque;
  const before = await stock();
  await openAs(page, 'demo', { company: assistencia, registerOpen: true, path: `orcamentos?ver=${billed[0]?.id}` });

  await button(page, 'Cancelar').click();
  const question = details(page, 'Cancelar orçamento');
  await expect(question).toContainText(`Este orçamento gerou a venda #${billed[0]?.numero_venda}.`);
  await page.getByLabel('Motivo do cancelamento').fill('desistiu   ');
  await page.getByLabel('Senha do proprietário').fill('errada');
  await expect(button(page, 'Cancelar orçamento e venda')).toBeDisabled();
  await page.getByLabel('Motivo do cancelamento').fill('O cliente desistiu');
  await button(page, 'Cancelar orçamento e venda').click();
  await expect(page.getByText('Erro ao cancelar orçamento')).toBeVisible();
  await page.getByLabel('Senha do proprietário').click();
  await page.keyboard.type('demo1234\n');
  await expect(question).toBeHidden();
  await expect(details(page, /^Orçamento \d/)).toContainText('Cancelado');
  expect(await stock()).toBe((before ?? 0) + (part?.quantidade ?? 0));
});

test('a quote becomes a service order, which is worked on, billed once and deleted with it', async ({
  page,
  server,
}) => {
  const ask = await apiAs('demo', server, assistencia);
  const countOrders = async () =>
    (await ask<OrdemServicoListaPaginada>('GET', '/ordens-servico?page=1&limit=1')).pagination.total;
  const before = await countOrders();
  await openAs(page, 'demo', { company: assistencia, registerOpen: true, path: 'orcamentos' });
  await page.getByRole('row', { name: /Débora Salles.*Emitido/ }).click();
  await button(page, 'Converter para OS').click();
  await button(page, 'Sim, Converter').click();
  await expect(page.getByText(/^Orçamento \d+ convertido para OS \d+!$/)).toBeVisible();
  await press(page, 'Escape');

  const newest = page.getByRole('row', { name: /Débora Salles/ }).first();
  const order = details(page, /^OS \d/);
  const open = async () => {
    // By keyboard, for the last step's toast may lie over the row.
    await menuOf(newest).press('Enter');
    await page.getByRole('menuitem', { name: 'Ver' }).press('Enter');
    await expect(order).toContainText('Itens da Ordem de Serviço');
  };
  await goTo(page, 'Ordens de Serviço');
  for (const [step, status] of [
    ['Iniciar Execução', 'Andamento'],
    ['Pausar', 'Pausada'],
    ['Retomar', 'Andamento'],
    ['Concluir OS', 'Concluída'],
  ] as const) {
    await open();
    await doubleClick(button(page, step));
    await expect(newest).toContainText(status);
  }

  await open();
  const opening = page.waitForEvent('popup');
  await button(page, 'Imprimir').click();
  const sheet = (await opening).locator('body');
  await expect(sheet).toContainText('Tela: Trincada');
  await expect(sheet).not.toContainText('2580');
  await button(page, 'Faturar no Caixa').click();
  await expect(page.getByLabel('Total da Venda')).toContainText('509,00');
  await choosePayment(page, 'Pix');
  await press(page, 'F2');
  await expect(successDialog(page)).toContainText('509,00');
  await press(page, 'Escape');
  await goTo(page, 'Ordens de Serviço');
  await open();
  await expect(order).toContainText('Essa ordem já foi finalizada e faturada no caixa.');
  await expect(button(page, 'Faturar no Caixa')).toHaveCount(0);
  await press(page, 'Escape');

  await goTo(page, 'Orçamentos');
  await menuOf(page.getByRole('row', { name: /Débora Salles.*Convertido.*509,00/ })).press('Enter');
  await page.getByRole('menuitem', { name: 'Excluir' }).press('Enter');
  await page.getByRole('checkbox', { name: 'Excluir também a ordem de serviço vinculada' }).click();
  await doubleClick(button(page, 'Excluir orçamento'));
  await expect(page.getByText('Orçamento excluído com sucesso!')).toBeVisible();
  expect(await countOrders()).toBe(before);
});

test('a repair under warranty is closed without a charge, while the register is closed, and takes its part', async ({
  page,
  server,
}) => {
  const api = await apiAs('demo', server, assistencia);
  const [part] = (await api<{ data: Produto[] }>('GET', '/produtos')).data.filter(({ estoque }) => estoque > 1);
  const [cliente] = await api<{ id: string }[]>('GET', '/clientes');
  const price = { preco_unitario_centavos: 9000, desconto_centavos: 9000 };
  const itens = [{ produto_id: part?.id, tipo: 'produto', descricao: part?.nome, quantidade: 1, ...price }];
  const { id } = await api<OrdemServico>('POST', '/ordens-servico', { cliente_id: cliente?.id, itens });
  for (const status of ['andamento', 'concluida']) await api('PATCH', `/ordens-servico/${id}`, { status });

  await openAs(page, 'demo', { company: assistencia, path: 'ordens-servico' });
  await menuOf(page.getByRole('row', { name: /Concluída.*R\$\s0,00/ })).press('Enter');
  await page.getByRole('menuitem', { name: 'Ver' }).press('Enter');
  await button(page, 'Faturar no Caixa').click();
  await expect(page.getByText('Nenhum caixa aberto foi encontrado.')).toBeVisible();
  await press(page, 'Escape');
  await expect(lines(page)).toHaveCount(1);
  await press(page, 'F2');
  await doubleClick(button(page, 'Fechar sem cobrar'));
  await expect(successDialog(page)).toContainText('0,00');
  expect((await api<OrdemServico>('GET', `/ordens-servico/${id}`)).venda_id).not.toBeNull();
  expect((await api<Produto>('GET', `/produtos/${part?.id}`)).estoque).toBe(Number(part?.estoque) - 1);
});

test('what could not be read or deleted stays, and says so', async ({ page }) => {
  await openAs(page, 'demo', { company: oficina, path: 'orcamentos' });
  await page.route('**/api/orcamentos/*', (route) => route.fulfill({ status: 400, json: { mensagem: 'Em uso.' } }), {
    times: 1,
  });
  await page.getByRole('row', { name: /Tucano/ }).click();
  const quote = details(page, /^Orçamento \d/);
  await expect(quote).toContainText('Não foi possível carregar o orçamento.');
  await expect(button(page, 'Imprimir')).toBeDisabled();
  await button(page, 'Tentar Novamente').click();
  await expect(quote).toContainText('Vela de Ignição');
  await press(page, 'Escape');

  await page.route('**/api/orcamentos/*', (route) => route.fulfill({ status: 400, json: { mensagem: 'Em uso.' } }), {
    times: 1,
  });
  await page.getByRole('checkbox', { name: 'Selecionar todos' }).click();
  await button(page, 'Excluir selecionados').click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'Excluir' }).click();
  await expect(page.getByText('Em uso.')).toBeVisible();
  await expect(page.getByText('Página 1 de 1 · 1 orcamento(s)')).toBeVisible();
  await expect(page.getByRole('checkbox', { name: 'Desmarcar (1)' })).toBeChecked();
});

const isProduct = ({ produto_id }: { produto_id: string | null }) => produto_id !== null;

/** The page before stays until the next one has been loaded. */
async function goTo(page: Page, menu: string): Promise<void> {
  await page.getByRole('link', { name: menu }).click();
  await expect(page.getByRole('heading', { name: menu, level: 1 })).toBeVisible();
}
