import { mkdirSync } from 'node:fs';
import { join } from 'node:path';
import type { Page } from '@playwright/test';
import { ean13 } from '../../server/demo/ean13.ts';
import { todaySaoPaulo } from '../../src/renderer/data/days.ts';
import type { VendaBusca } from '../../src/renderer/sales/venda-record.ts';
import { apiAs } from '../../testing/browser/api.ts';
import {
  openCounter,
  openRegister,
  postedSales,
  pressWhenFocused,
  scan,
  searchBox,
  wakeCounter,
} from '../../testing/browser/counter.ts';
import { choosePayment } from '../../testing/browser/counter-flows.ts';
import { startDesktopHost } from '../../testing/browser/desktop-host.ts';
import { expect, test } from '../../testing/browser/fixtures.ts';
import { logIn } from '../../testing/browser/log-in.ts';
import { expectPrinted } from '../../testing/browser/printed.ts';
import { startRecordingPrinter } from '../../testing/recording-printer.ts';

/** R$ 27,90 and R$ 8,49. */
const [rice, beans] = [ean13(1006), ean13(1007)];

test('a sale is parked, another sold, and the first taken up again, updated and sold', async ({ page }) => {
  await openCounter(page);
  await ringUp(page, rice, '27,90');
  await page.keyboard.press('F3');
  await pressWhenFocused(page.getByLabel('Nome da pré-venda'));
  await expect(page.getByText('Nome obrigatório')).toBeVisible();
  await page.keyboard.type(' Dona Lia \n');
  await expect(page.getByText('Você pode retornar a "Dona Lia" a qualquer momento')).toBeVisible();

  await ringUp(page, beans, '8,49');
  await payByPix(page);
  await takeUpFirstPreSale(page);
  await ringUp(page, beans, '36,39');
  await page.keyboard.press('F3');
  await pressWhenFocused(button(page, 'Atualizar pré-venda'));
  await expect(total(page)).toContainText('0,00');

  await takeUpFirstPreSale(page);
  await expect(total(page)).toContainText('36,39');
  await payByPix(page);
  await page.keyboard.press('F3');
  await expect(page.getByText('Nenhuma pré-venda salva')).toBeVisible();
});

test('a quote is billed at its quoted total, parked in between, and is offered no more', async ({ page }) => {
  await openCounter(page);
  const sales = postedSales(page);
  await page.route('**/api/orcamentos/*', (route) => route.fulfill({ status: 409, json: { mensagem: 'Em edição' } }), {
    times: 1,
  });
  await button(page, 'Orçamento').press('Enter');
  const loader = page.getByRole('dialog', { name: 'Buscar Orçamento' });
  await expect(loader.getByRole('listitem')).toHaveText([/João Batista/, /Escola/]);
  await page.keyboard.type('escola');
  await expect(loader.getByRole('listitem')).toHaveCount(1);
  const quoted = await loader.getByText('R$').innerText();
  await page.keyboard.press('ArrowDown');
  await pressWhenFocused(button(page, 'Escola'));
  await expect(page.getByText('Em edição')).toBeVisible();
  await pressWhenFocused(button(page, 'Escola'));
  await expect(total(page)).toHaveText(quoted);

  await page.keyboard.press('F3');
  await page.getByLabel('Nome da pré-venda').pressSequentially('Escola\n');
  await takeUpFirstPreSale(page);
  await payByPix(page);
  expect(sales).toMatchObject([
    { orcamento_id: expect.any(String), cliente_id: expect.any(String), desconto_geral_centavos: 5000 },
  ]);
  await button(page, 'Orçamento').press('Enter');
  await expect(loader.getByRole('listitem')).toHaveText([/João Batista/]);
});

test('a service order is billed once, as it stands when it is paid, though the answer to its sale is lost', async ({
  page,
  server,
}) => {
  await openCounter(page);
  const api = await apiAs(page, server);
  const [cliente] = await api<[{ id: string }]>('GET', '/clientes');
  const item = { tipo: 'servico', descricao: 'Revisão', quantidade: 2, preco_unitario_centavos: 5000 };
  const order = { cliente_id: cliente.id, desconto_geral_centavos: 900, itens: [{ ...item, desconto_centavos: 0 }] };
  const { id } = await api<{ id: string }>('POST', '/ordens-servico', order);
  await page.goto(`pos?os=${id}`);
  await expect(total(page)).toContainText('91,00');
  await expect(page).toHaveURL(/\/pos$/);

  await api('PATCH', `/ordens-servico/${id}`, { desconto_geral_centavos: 0 });
  await page.keyboard.press('F2');
  await expect(page.getByText(/O total passou de R\$\s91,00 para R\$\s100,00/)).toBeVisible();
  await page.keyboard.press('Escape');
  await page.route('**/api/vendas', (route) => route.fetch().then(() => route.abort()), { times: 1 });
  await choosePayment(page, 'Pix');
  await page.keyboard.press('F2');
  await expect(page.getByText('Erro na Finalização')).toBeVisible();
  await page.goto(`pos?os=${id}`);
  await expect(page.getByText('Esta OS já foi faturada ou cancelada.')).toBeVisible();

  await page.goto('pos?orcamento=nenhum');
  await expect(page.getByText('Erro ao carregar orçamento')).toBeVisible();
});

test('the second copy asks for a number only once it is typed', async ({ page }) => {
  await page.clock.install();
  await openCounter(page);
  await page.keyboard.press('F7');
  // At night the list begins with the evening before.
  await expect(page.getByText(/^(Nenhuma venda realizada hoje|\d+ vendas?)$/)).toBeVisible();
  await page.clock.pauseAt(Date.now() + 60_000);
  const asked = page.waitForRequest(/vendas\/search.*q=/);
  await page.keyboard.type('105');
  await expect(page.getByText('Buscando vendas...')).toBeVisible();
  await page.clock.resume();
  expect((await asked).url()).toContain('q=105');
  await expect(button(page, '#105')).toBeVisible();
});

test('the second copy lists the day and prints a sale again, with its NFC-e', async ({ server }, { outputDir }) => {
  mkdirSync(outputDir, { recursive: true });
  const { page, kill } = await startDesktopHost({ userData: join(outputDir, 'user-data'), server: server });
  const printer = await startRecordingPrinter();
  await logIn(page);
  await openRegister(page);
  const api = await apiAs(page, server);
  await api('PATCH', '/empresa/impressao', {
    modo_conexao: 'rede',
    host: '127.0.0.1',
    porta: printer.port,
  });
  await page.reload();
  await ringUp(page, rice, '27,90');
  await payByPix(page);
  const [{ id, numero_venda }] = await api<[VendaBusca]>('GET', '/vendas/search');
  await api('POST', '/fiscal/nfce/emitir-agora', { venda_id: id });

  await page.keyboard.press('F7');
  await page.getByLabel('Data', { exact: true }).fill(todaySaoPaulo());
  await expect(page.getByRole('dialog').getByRole('listitem')).toHaveText([/27,90/]);
  await button(page, 'Imprimir Listagem').press('Enter');
  await pressWhenFocused(button(page, 'Térmica'));
  await expectPrinted(printer, /LISTAGEM DE VENDAS.*Data: \d\d\/\d\d\/\d{4}.*TOTAL DE VENDAS: 1.*27,90.*TOTAL.*27,90/);

  await pressWhenFocused(button(page, 'Imprimir Listagem'), 'ArrowDown');
  await pressWhenFocused(button(page, `#${numero_venda}`));
  const details = page.getByRole('dialog', { name: `Detalhes da Venda - Recibo #${numero_venda}` });
  await expect(details).toContainText(/Paga.*PDV.*Itens \(1\).*Arroz Branco 5 kg.*1 un × R\$\s27,90.*PixAprovado/);
  await page.keyboard.press('Escape');
  await pressWhenFocused(button(page, `#${numero_venda}`));
  await expect(details).toBeVisible();
  await pressWhenFocused(button(page, 'Reimprimir'));
  await pressWhenFocused(button(page, 'Térmica'));
  await expectPrinted(printer, /CUPOM FISCAL.*Arroz Branco 5 kg.*Protocolo: \d{15}/);
  await expect(page.getByRole('dialog')).toHaveCount(0);
  printer.close();
  await kill();
});

const button = (page: Page, name: string) => page.getByRole('button', { name });
const total = (page: Page) => page.getByLabel('Total da Venda');

async function ringUp(page: Page, code: string, newTotal: string) {
  await wakeCounter(page);
  await scan(page, code);
  await expect(total(page)).toContainText(newTotal);
}

async function takeUpFirstPreSale(page: Page) {
  await expect(searchBox(page)).toBeFocused();
  await page.keyboard.press('F3');
  await pressWhenFocused(button(page, 'Carregar'));
  await expect(page.getByRole('dialog')).toHaveCount(0);
}

/** Up to the empty counter, with whatever follows the sale declined. */
async function payByPix(page: Page) {
  await page.keyboard.press('F2');
  await page.getByRole('dialog', { name: 'Pagamento' }).getByText('Pix', { exact: true }).waitFor();
  await page.keyboard.press('2');
  await page.keyboard.press('Enter');
  await expect(button(page, 'Finalizar')).toBeEnabled();
  await page.keyboard.press('F2');

  const offer = button(page, 'Sim, adicionar');
  const success = page.getByRole('dialog', { name: 'Venda Finalizada' });
  await expect(offer.or(success)).toBeVisible();
  if (await offer.isVisible()) await pressWhenFocused(offer, 'Escape');
  await pressWhenFocused(success, 'Escape');
  await expect(success).toBeHidden();
  await wakeCounter(page);
}
