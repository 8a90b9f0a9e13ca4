import type { Locator, Page, Route } from '@playwright/test';
import { ean13 } from '../../server/demo/ean13.ts';
import { oficina } from '../../server/demo/empresas.ts';
import { marta } from '../../server/staff/demo/technicians.ts';
import type { Produto } from '../../src/renderer/products/produto-record.ts';
import type { Orcamento } from '../../src/renderer/quotes/orcamento-record.ts';
import { apiAs, type CallApi } from '../../testing/browser/api.ts';
import { scan } from '../../testing/browser/counter.ts';
import { choosePayment, pickCustomer, successDialog } from '../../testing/browser/counter-flows.ts';
import { expect, test } from '../../testing/browser/fixtures.ts';
import { press, typeBlind } from '../../testing/browser/keys.ts';
import { openAs } from '../../testing/browser/log-in.ts';
import { holdNext } from '../../testing/browser/ordering.ts';

test('a quote written by keyboard alone has one total up to the till', async ({ page, server }) => {
  const ask = await apiAs('demo', server, oficina);
  const stock = async () => (await ask<{ data: Produto[] }>('GET', '/produtos?search=Vela')).data[0]?.estoque ?? 0;
  const before = await stock();
  await page.context().addInitScript(() => {
    window.print = () => undefined;
  });
  await openAs(page, 'demo', { company: oficina, registerOpen: true, path: 'orcamentos/novo' });

  await expect(page.getByRole('button', { name: 'Buscar cliente' })).toBeVisible();
  await press(page, 'F2', 'Enter');
  await pickCustomer(page, 'Caio');
  await page.getByRole('button', { name: 'Selecionar veículo cadastrado' }).press('Enter');
  await expect(page.getByRole('dialog')).toContainText('2 veículos cadastrados pra esse cliente');
  await press(page, 'ArrowDown', 'Enter');
  await expect(page.getByLabel('Placa')).toHaveValue('BRA2E19');
  for (const name of ['Lauro', 'Marta']) {
    await page.getByRole('button', { name: /(Selecionar|outro) colaborador/ }).press('Enter');
    await page.keyboard.type(name);
    await expect(page.getByRole('option')).toHaveCount(1);
    await press(page, 'Enter');
  }

  await press(page, 'F2', 'ArrowRight', 'Enter');
  await addProduct(page, 'Vela de Ignição', '4', '1,33');
  await addProduct(page, 'Filtro de Óleo', '1,0');
  await press(page, 'Escape');
  await expect(page.getByRole('button', { name: 'Produto', exact: true })).toBeFocused();
  await press(page, 'ArrowRight', 'Enter');
  await expect(page.getByRole('dialog').getByRole('option').first()).toBeVisible();
  await page.keyboard.type('Troca de óleo');
  await expect(page.getByRole('dialog').getByRole('option')).toHaveCount(1);
  await press(page, 'Enter');
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await press(page, 'ArrowRight', 'Enter');
  await page.keyboard.type('Lavagem do motor');
  await press(page, 'Tab', 'Tab');
  await page.keyboard.type('4990\n');
  await page
    .getByRole('radiogroup', { name: 'Tipo do desconto: Filtro de Óleo' })
    .getByLabel('Percentual')
    .press('Space');
  await press(page, 'Tab');
  await page.keyboard.type('10');
  const discount = page.getByLabel('Desconto geral', { exact: true });
  await discount.focus();
  await page.keyboard.type('12,5');
  await expect(discount).toHaveValue('12,5');
  // 114,28 + 31,41 + 60,00 + 49,90 less an eighth.
  await expect(page.getByRole('main')).toContainText(/4 itens.*R\$\s223,64/);

  await press(page, 'F2');
  await page.locator('input[type=file]').setInputFiles([photo('amassado'), photo('risco')]);
  await expect(page.getByText('2/10 imagens')).toBeVisible();
  await page.getByRole('button', { name: 'Continuar' }).press('Enter');
  await expect(page.getByRole('combobox')).toBeEnabled();
  await expect(async () => {
    await press(page, 'ArrowDown');
    await expect(page.getByRole('combobox')).toHaveText('Cartão de crédito', { timeout: 100 });
  }).toPass();
  await page.getByRole('radio', { name: '3x' }).press('Space');
  await press(page, 'F2');
  await expect(page.getByRole('main')).toContainText('Cartão de crédito (3x)');
  await expect(page.getByRole('main')).toContainText(/Total\s*R\$\s223,64/);
  // An article that comes too late doesn't save the quote without itself.
  await page.getByRole('button', { name: 'Finalizar' }).focus();
  await scan(page, ean13(4000));
  await expect(page.getByText('Código não lançado')).toBeVisible();
  await press(page, 'F2', 'F2');
  await expect(page.getByText('Orçamento criado com sucesso.')).toBeVisible();

  const quote = await newestQuote(ask);
  expect(quote).toMatchObject({ valor_total_centavos: 22364, parcelas: 3, veiculo_ano: 2018 });
  expect(quote.evidencias_fotos).toHaveLength(2);

  const details = page.getByRole('dialog', { name: `Orçamento ${quote.numero}` });
  await page.getByRole('row').filter({ hasText: '223,64' }).press('Enter');
  await expect(details).toContainText(/Total\s*R\$\s223,64/);
  const opening = page.waitForEvent('popup');
  await details.getByRole('button', { name: 'Salvar PDF' }).press('Enter');
  await expect((await opening).locator('body')).toContainText(/TOTAL:\s*R\$\s223,64/);
  await details.getByRole('button', { name: 'Faturar no Caixa' }).press('Enter');
  await expect(page.getByLabel('Total da Venda')).toContainText('223,64');
  await choosePayment(page, 'Pix');
  await press(page, 'F2');
  await expect(successDialog(page)).toContainText('223,64');
  await expect.poll(async () => (await readQuote(ask, quote.id)).status).toBe('finalizado');
  expect(await stock()).toBe(before - 4);
  expect(await ask<unknown[]>('GET', `/colaboradores/${marta}/comissoes-extras`)).toHaveLength(1);

  await page.goto(`pos?orcamento=${quote.id}`);
  await expect(page.getByText('Este orçamento já foi faturado ou encerrado.')).toBeVisible();
  await page.goto('buscar-vendas');
  const sale = page.getByRole('article').filter({ hasText: '223,64' });
  await sale.getByRole('button', { name: 'Ver detalhes' }).click();
  await page.getByRole('link', { name: 'Ver orçamento' }).click();
  await expect(details).toContainText('Finalizado');
  await details.getByRole('button', { name: 'Cancelar' }).click();
  const cancelling = page.getByRole('dialog', { name: 'Cancelar orçamento' });
  await cancelling.getByLabel('Motivo do cancelamento').fill('O cliente desistiu');
  await cancelling.getByLabel('Senha do proprietário').fill('errada');
  await press(page, 'Enter');
  await expect(page.getByText('Erro ao cancelar orçamento')).toBeVisible();
  await page.keyboard.type('demo1234\n');
  await expect(details).toContainText('Cancelado');
  expect(await stock()).toBe(before);
});

test('a stored quote is saved as it was, and what is emptied is gone', async ({ page, server }) => {
  const ask = await apiAs('demo', server, oficina);
  const { id } = await quoteWithPhotos(ask);
  const before = await readQuote(ask, id);
  await openAs(page, 'demo', { company: oficina, path: `orcamentos/novo?editar=${id}` });

  await step(page, 'Revisão').click();
  await press(page, 'F2');
  const question = page.getByRole('dialog', { name: 'O custo de produto mudou' });
  await question.getByRole('radio', { name: 'Manter antigo' }).click();
  await question.getByRole('button', { name: 'Confirmar e salvar' }).click();
  await expect(page.getByText('Orçamento atualizado com sucesso.')).toBeVisible();
  const untouched = await readQuote(ask, id);
  expect(amountsOf(untouched)).toEqual(amountsOf(before));

  await page.goto(`orcamentos/novo?editar=${id}`);
  await page.getByLabel('Placa').fill('XYZ9999');
  await page.getByRole('button', { name: 'Voltar', exact: true }).click();
  await page.getByRole('button', { name: 'Continuar editando' }).click();
  await expect(page.getByLabel('Placa')).toHaveValue('XYZ9999');
  const asked = page.waitForEvent('dialog').then((question) => question.accept());
  await Promise.all([asked, page.reload()]);
  await expect(page.getByLabel('Placa')).toHaveValue(before.veiculo_placa ?? '');
  await page.getByLabel('Placa').clear();
  await step(page, 'Evidências').click();
  for (const left of [1, 0]) {
    await page.getByRole('button', { name: 'Remover' }).first().click();
    await expect(page.getByText(`${left}/10 imagens`)).toBeVisible();
  }
  await step(page, 'Pagamento').click();
  await page.getByRole('radio', { name: '1x' }).click();
  await step(page, 'Revisão').click();
  await page.getByLabel('Observações para o cliente').clear();
  await page.getByRole('button', { name: 'Atualizar Orçamento' }).dblclick();
  await question.getByRole('button', { name: 'Confirmar e salvar' }).click();
  await expect(page.getByText('Orçamento atualizado com sucesso.')).toBeVisible();
  expect(await readQuote(ask, id)).toMatchObject({
    veiculo_placa: null,
    observacoes: null,
    evidencias_fotos: null,
    parcelas: 1,
  });
});

test('a quote that could not be tied to its pedido is stored once', async ({ page, server }) => {
  const ask = await apiAs('demo', server, oficina);
  const { cliente_id } = await newestQuote(ask);
  const [status] = await ask<{ id: string }[]>('GET', '/pedidos/status');
  const pedido = await ask<{ id: string }>('POST', '/pedidos', {
    cliente_id,
    status_id: status?.id,
    descricao: 'Barulho na roda',
  });
  const count = async () => (await ask<{ pagination: { total: number } }>('GET', '/orcamentos')).pagination.total;
  const before = await count();
  await openAs(page, 'demo', { company: oficina, path: `orcamentos/novo?pedido=${pedido.id}` });

  await page.getByRole('button', { name: 'Continuar' }).click();
  await page.getByRole('button', { name: 'Manual' }).click();
  await page.getByLabel('Descrição').fill('Rolamento');
  await press(page, 'F2');
  await expect(page.getByText('Informe o valor.')).toBeVisible();
  await expect(page.getByLabel('Valor unitário')).toBeFocused();
  await page.keyboard.type('9000');
  await press(page, 'F2');
  await step(page, 'Pagamento').click();
  await expect(page.getByRole('combobox')).toBeEnabled();
  await press(page, 'ArrowDown', 'F2');
  await expect(page.getByLabel('Observações para o cliente')).toHaveValue('Barulho na roda');
  await page.route('**/api/pedidos/*', (route: Route) => route.abort(), { times: 1 });
  await press(page, 'F2');
  await expect(page.getByText('Orçamento salvo, mas não foi vinculado ao pedido.')).toBeVisible();
  await page.getByLabel('Observações para o cliente').fill('Barulho na roda esquerda');
  await press(page, 'F2');
  await expect(page).toHaveURL(/\/pedidos$/);
  await expect(page.getByText('Confira se não ficou em dobro')).toBeHidden();

  expect(await count()).toBe(before + 1);
  const quote = await newestQuote(ask);
  expect(quote.observacoes).toBe('Barulho na roda esquerda');
  expect(await ask('GET', `/pedidos/${pedido.id}`)).toMatchObject({ orcamento_id: quote.id });
});

test('whoever is quicker than the product search gets what they typed or pointed at', async ({ page, server }) => {
  const { id } = await quoteWithPhotos(await apiAs('demo', server, oficina));
  await openAs(page, 'demo', { company: oficina, path: `orcamentos/novo?clonar=${id}` });
  await step(page, 'Itens').click();
  await page.getByRole('button', { name: 'Produto', exact: true }).click();
  const rows = page.getByRole('dialog', { name: 'Consulta de Produto' }).getByRole('option');

  const answerKeys = await holdNext(page, '**/produtos?*search=filtro*');
  await expect(rows).toHaveCount(5);
  await page.keyboard.type('filtro');
  await typeBlind(page, 'ArrowDown Enter Enter 10 Enter Enter Enter');
  answerKeys();
  await expect(page.getByText('✓ Filtro de Óleo adicionado')).toBeVisible();

  const answerTap = await holdNext(page, '**/produtos?*search=vela*');
  await expect(rows).toHaveCount(5);
  await page.keyboard.type('vela');
  // Between the down and the up of a whole click, the list could take the row away.
  await rows.first().dispatchEvent('click');
  answerTap();
  await expect(page.getByRole('dialog', { name: 'Confirmar produto' })).toContainText('Vela de Ignição', {
    useInnerText: true,
  });
  await press(page, 'Escape', 'Escape');
  await expect(page.getByLabel('Quantidade: Filtro de Óleo')).toHaveValue('10,00');
});

test.describe('with a finger', () => {
  test.use({ viewport: { width: 390, height: 844 }, hasTouch: true, isMobile: true });

  test('the back gesture leads to the step before, and only from the first out of the quote', async ({ page }) => {
    await openAs(page, 'demo', { company: oficina, path: 'orcamentos' });
    await page.getByRole('button', { name: 'Ações' }).first().click();
    await page.getByRole('menuitem', { name: 'Clonar' }).click();
    await page.getByRole('button', { name: 'Continuar' }).click();
    await expect(page.getByLabel('Desconto geral', { exact: true })).toBeVisible();
    await page.goBack();
    await expect(page.getByLabel('Validade')).toBeVisible();
    await page.goBack();
    await expect(page).toHaveURL(/orcamentos$/);
  });
});

async function addProduct(page: Page, name: string, quantity: string, discount = ''): Promise<void> {
  const picker = page.getByRole('dialog', { name: 'Consulta de Produto' });
  await expect(picker.getByRole('option').first()).toBeVisible();
  await page.keyboard.type(name);
  await expect(picker.getByRole('option')).toHaveCount(1);
  await press(page, 'Enter');
  await expect(page.getByRole('button', { name: 'Adicionar (Enter)' })).toBeFocused();
  await press(page, 'Enter');
  await expect(page.getByRole('dialog', { name }).getByLabel('Quantidade')).toBeFocused();
  await page.keyboard.type(`${quantity}\n\n${discount}\n`);
  await expect(picker).toBeVisible();
}

const step = (page: Page, name: string): Locator => page.getByRole('main').getByRole('button', { name });

function photo(name: string) {
  const pixel = 'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==';
  return { name: `${name}.png`, mimeType: 'image/png', buffer: Buffer.from(pixel, 'base64') };
}

async function newestQuote(ask: CallApi): Promise<Orcamento> {
  const { data } = await ask<{ data: Orcamento[] }>('GET', '/orcamentos?page=1&limit=1');
  return readQuote(ask, data[0]?.id ?? '');
}

/** The demonstration's quote with photos, of which a product costs more by now. */
async function quoteWithPhotos(ask: CallApi): Promise<Orcamento> {
  const { data } = await ask<{ data: Orcamento[] }>('GET', '/orcamentos?status=emitido');
  const found = data.find(({ evidencias_fotos }) => evidencias_fotos?.length);
  if (!found) throw new Error('The demonstration has no quote with photos.');
  return found;
}

const readQuote = (ask: CallApi, id: string) => ask<Orcamento>('GET', `/orcamentos/${id}`);

function amountsOf({ itens = [], ...quote }: Orcamento) {
  return {
    total: quote.valor_total_centavos,
    geral: quote.desconto_geral_centavos,
    descontos: quote.total_descontos_centavos,
    fotos: quote.evidencias_fotos,
    itens: itens.map(({ id, ...item }) => item),
  };
}
