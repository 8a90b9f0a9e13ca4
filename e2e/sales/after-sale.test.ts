import type { Locator, Page } from '@playwright/test';
import { demoEmpresa } from '../../server/demo/empresas.ts';
import type { Cliente } from '../../src/renderer/customers/cliente-record.ts';
import type { Produto } from '../../src/renderer/products/produto-record.ts';
import type { ResumoCaixa } from '../../src/renderer/sales/caixa-record.ts';
import type { VendaDetalhe } from '../../src/renderer/sales/venda-record.ts';
import { apiAs } from '../../testing/browser/api.ts';
import { openCounter, pressWhenFocused, scan, searchBox } from '../../testing/browser/counter.ts';
import { beans, choosePayment, lines, pickCustomer, successDialog } from '../../testing/browser/counter-flows.ts';
import { doubleClick } from '../../testing/browser/double-click.ts';
import { expect, test } from '../../testing/browser/fixtures.ts';

const reason = 'Cliente desistiu da compra';

test('a sale is cancelled with its NFC-e by keyboard alone, though the note could not be read', async ({
  page,
  server,
}) => {
  await openCounter(page, 'demo', demoEmpresa('oficina'));
  const { api, product, sell, read } = await shopOf(page, server);
  const { estoque } = await product('Vela');
  const { id, numero_venda } = await sell(['Vela'], 'pix');
  await api('POST', '/fiscal/nfce/emitir-agora', { venda_id: id });

  let answerNote = () => {};
  const noteAnswer = new Promise<void>((resolve) => {
    answerNote = resolve;
  });
  await page.route(`**/fiscal/nfce/venda/${id}`, async (route) => {
    await noteAnswer;
    await route.fulfill({ status: 403, json: {} });
  });
  await page.keyboard.press('F7');
  await expect(page.locator('[data-row]').first()).toContainText(`#${numero_venda}`);
  await page.keyboard.press('ArrowDown');
  await page.keyboard.press('Enter');
  await expect(details(page)).toContainText('Vela de Ignição');
  await expect(button(page, 'Cancelar venda')).toBeDisabled();
  answerNote();
  await expect(button(page, 'Cancelar venda')).toBeEnabled();
  // Past the refund, to the far left.
  await page.keyboard.press('Shift+Tab');
  await page.keyboard.press('Shift+Tab');

  const progress = page.getByRole('dialog', { name: 'Cancelando Venda' });
  async function cancelWith(password: string) {
    await expect(button(page, 'Cancelar venda')).toBeEnabled();
    await pressWhenFocused(button(page, 'Cancelar venda'));
    await expect(page.getByLabel('Motivo do Cancelamento')).toBeFocused();
    await page.keyboard.type(reason);
    await page.keyboard.press('Tab');
    await scan(page, '7891000100103');
    const field = page.getByLabel('Senha do Proprietário');
    await expect(field).toHaveValue('');
    await expect(field, 'the browser saves none of it').toHaveAttribute('type', 'text');
    await expect(field).toHaveCSS('-webkit-text-security', 'disc');
    await page.keyboard.type(`${password}\n`);
  }

  await cancelWith('errada');
  await expect(progress).toContainText('Erro: Senha do proprietário incorreta.');
  expect(await read(id)).toMatchObject({ statusPagamento: 'aprovado', nfceStatus: 'autorizada' });
  // An Enter right after that of the password would be its second press. Another key in between tells that it is meant.
  await page.keyboard.press('Shift');
  await pressWhenFocused(button(page, 'OK'));

  await cancelWith('demo1234');
  await expect(progress).toContainText('Venda e NFC-e canceladas com sucesso!');
  await pressWhenFocused(button(progress, 'Fechar'));
  await expect(page.getByRole('dialog', { name: '2ª Via de Venda' })).toBeVisible();
  expect(await read(id)).toMatchObject({ nfceStatus: 'cancelada', motivoCancelamento: reason });
  expect((await product('Vela')).estoque).toBe(estoque);
  expect(await api('GET', '/caixa/resumo')).toMatchObject({ totalVendas: 0 });
});

test('a credit sale loses one item and exchanges another for a weighed product', async ({ page, server }) => {
  await openCounter(page);
  const { product, sell, read } = await shopOf(page, server);
  const [juice, cheese] = [await product('Suco de Uva'), await product('Muçarela')];
  const sale = await sell(['Arroz', 'Suco de Uva', 'Chá Mate'], 'prazo');
  await openDetails(page, sale);
  await expect(button(page, 'Estornar')).toBeDisabled();

  await doubleClick(button(line(page, 'Suco de Uva'), 'Cancelar item'));
  await expect(details(page)).toContainText('Total da venda passa de R$ 51,09 para R$ 35,19');
  await button(page, 'Cancelar item').click();
  const confirmation = page.getByRole('dialog', { name: 'Cancelar este item?' });
  await button(page, 'Item lançado por engano').click();
  await page.getByLabel('Senha do proprietário').fill('demo1234');
  await doubleClick(button(confirmation, 'Cancelar item'));
  await expect(details(page)).toContainText('Itens (2)');

  await button(line(page, 'Chá Mate'), 'Trocar item').click();
  await pickProduct(page, 'Muçarela');
  await expect(page.getByLabel('Digite o Peso')).toBeFocused();
  await page.keyboard.type('500\n');
  await expect(page.getByText('Confirmar produto')).toBeVisible();
  await page.keyboard.press('Enter');
  await expect(page.getByText('Soma R$ 16,16 rateado nas parcelas em aberto da venda.')).toBeVisible();
  await confirmExchange(page);

  await expect(line(page, 'Muçarela')).toContainText('0,5 kg × R$ 46,90');
  await expect(details(page), 'the button that had the focus is gone').toBeFocused();
  expect(await read(sale.id)).toMatchObject({ valorTotal: 51.35, valorPendente: 51.35 });
  expect((await product('Suco de Uva')).estoque).toBe(juice.estoque);
  expect((await product('Muçarela')).estoque).toBeCloseTo(Number(cheese.estoque) - 0.5);
});

test('an item cancellation whose answer is lost is neither denied nor offered again', async ({ page, server }) => {
  await openCounter(page);
  const { sell } = await shopOf(page, server);
  await openDetails(page, await sell(['Arroz', 'Suco de Uva', 'Chá Mate'], 'prazo'));
  await button(line(page, 'Suco de Uva'), 'Cancelar item').click();
  await button(page, 'Cancelar item').click();
  await button(page, 'Item lançado por engano').click();

  await page.route('**/itens/cancelar', (route) => route.fetch().then(() => route.abort()));
  await page.getByLabel('Senha do proprietário').pressSequentially('demo1234\n');
  await expect(page.getByText('A alteração pode ter sido feita.')).toBeVisible();
  await expect(page.getByRole('dialog', { name: 'Cancelar este item?' })).toBeHidden();
  await expect(details(page)).toContainText('Itens (2)');
});

test('paid sales: an exchange against credit, a corrected method, a refund, and the credit spent', async ({
  page,
  server,
}) => {
  await openCounter(page);
  const { api, sell, caio } = await shopOf(page, server);
  const [exchanged, refunded] = [await sell(['Arroz'], 'dinheiro'), await sell(['Chá Mate'], 'pix')];

  await openDetails(page, exchanged);
  await button(page, 'Trocar item').click();
  await pickProduct(page, 'Suco de Uva');
  await button(page, 'Gerar crédito').click();
  await confirmExchange(page);
  await expect(page.getByText('Gerado crédito de R$ 12,00 pro cliente.')).toBeVisible();

  await button(page, 'Corrigir').click();
  await page.getByLabel('Forma correta').click();
  await page.getByRole('option', { name: 'Pix', exact: true }).click();
  await page.getByLabel('Senha do proprietário').pressSequentially('demo1234\n');
  await expect(page.getByText('Dinheiro → Pix')).toBeVisible();

  await button(page, `#${refunded.numero_venda}`).click();
  await button(page, 'Estornar').click();
  await button(page.getByRole('alertdialog'), 'Estornar').click();
  await pickCustomer(page, 'Caio');
  await expect(
    page.getByText('O valor de R$ 7,29 será adicionado como crédito ao cliente Caio Fontana.'),
  ).toBeVisible();
  await doubleClick(button(page, 'Confirmar Estorno'));
  await button(page, `#${refunded.numero_venda}`).click();
  await expect(details(page)).toContainText('Venda estornada');
  await expect(button(page, 'Cancelar venda')).toBeHidden();

  expect((await caio()).saldo_credito).toBe(19.29);
  expect(await api<ResumoCaixa>('GET', '/caixa/resumo')).toMatchObject({
    cargasCredito: 19.29,
    vendasPorFormaPagamento: [{ codigo: 'pix', total: 15.9 }],
  });

  await page.keyboard.press('Escape');
  await expect(details(page)).toBeHidden();
  await page.keyboard.press('Escape');
  await expect(searchBox(page)).toBeFocused();
  await scan(page, beans);
  await expect(lines(page)).toHaveCount(1);
  await pressWhenFocused(searchBox(page), 'F10');
  await pickCustomer(page, 'Caio');
  await choosePayment(page, 'Crédito do cliente');
  await page.keyboard.press('F2');
  await expect(successDialog(page)).toBeVisible();
  expect((await caio()).saldo_credito).toBe(10.8);
});

/** The company that the page works in, past the interface. Sales go to Caio, one of each product. */
async function shopOf(page: Page, server: string) {
  const api = await apiAs(page, server);
  const product = async (name: string) =>
    (await api<{ data: [Produto] }>('GET', `/produtos?search=${encodeURIComponent(name)}`)).data[0];
  const caio = async () => (await api<[Cliente]>('GET', '/clientes?search=Caio'))[0];
  const read = (id: string) => api<VendaDetalhe>('GET', `/vendas/${id}`);

  async function sell(names: string[], metodo: string) {
    const items = (await Promise.all(names.map(product))).map(({ id, nome, preco }) => {
      const total_centavos = Math.round(preco * 100);
      return {
        produto_id: id,
        descricao: nome,
        quantidade: 1,
        valor_unitario_centavos: total_centavos,
        total_centavos,
      };
    });
    const valor_centavos = items.reduce((sum, { total_centavos }) => sum + total_centavos, 0);
    const pagamentos = [{ metodo, valor_centavos, troco_centavos: 0 }];
    const body = { total: valor_centavos / 100, cliente_id: (await caio()).id, items, pagamentos };
    return read((await api<{ venda: { id: string } }>('POST', '/vendas', body)).venda.id);
  }

  return { api, product, caio, read, sell };
}

async function openDetails(page: Page, { numero_venda }: VendaDetalhe) {
  await page.keyboard.press('F7');
  await button(page, `#${numero_venda}`).click();
  await expect(button(page, 'Cancelar venda')).toBeEnabled();
}

async function pickProduct(page: Page, name: string) {
  await page.getByLabel('Pesquisar produto').fill(name);
  await page.getByRole('option', { name }).click();
}

async function confirmExchange(page: Page) {
  await page.getByLabel('Motivo da troca').fill(reason);
  await page.getByLabel('Senha do proprietário').fill('demo1234');
  await doubleClick(button(page, 'Confirmar troca'));
  await expect(page.getByText('Item trocado')).toBeVisible();
}

const details = (page: Page) => page.getByRole('dialog', { name: /^Detalhes da Venda/ });
const line = (page: Page, name: string) => details(page).getByRole('listitem').filter({ hasText: name });
const button = (within: Page | Locator, name: string) => within.getByRole('button', { name, exact: true });
