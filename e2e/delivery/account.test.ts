import type { Page, Route } from '@playwright/test';
import { bar } from '../../server/demo/empresas.ts';
import type { Cliente } from '../../src/renderer/customers/cliente-record.ts';
import type { DeliveryOrder } from '../../src/renderer/delivery/pedido-delivery-record.ts';
import { apiAs, apiWithoutLogin } from '../../testing/browser/api.ts';
import { expect, test } from '../../testing/browser/fixtures.ts';

test.use({ viewport: { width: 360, height: 740 }, hasTouch: true, isMobile: true });

test.beforeEach(({ page }) => page.goto('delivery/tamarindo'));

/** With a pudding in the bag, to where the order is finished. */
async function goToCheckout(page: Page) {
  await page.getByRole('button', { name: /^Pudim de Leite/ }).click();
  await page.getByRole('button', { name: /^Adicionar/ }).click();
  await page.getByRole('button', { name: /^Ver sacola/ }).click();
  await page.getByRole('button', { name: 'Continuar', exact: true }).click();
}

/** The test mode shows what WhatsApp would bring. */
async function typeSentCode(page: Page) {
  const told = await page
    .getByText(/o código é \d{6}/)
    .first()
    .textContent();
  await page.getByLabel('Código').fill(String(/\d{6}/.exec(told ?? '')));
}

/** As a guest has left the checkout on this device. */
const guestDraft = {
  dadosCliente: { nome: 'Rita', telefone: '(19) 99001-0188', endereco: 'Rua Velha', cpf: '529.982.247-25' },
  confirmacaoEndereco: { numero: '1' },
};

test('a new customer signs up, saves an address, forgets the password and comes back', async ({ page, server }) => {
  await page.evaluate(
    (draft) => localStorage.setItem('tolvarin_delivery_publico_draft_tamarindo', draft),
    JSON.stringify(guestDraft),
  );
  await page.reload();
  await page.getByRole('button', { name: 'Entrar' }).click();
  await page.getByRole('tab', { name: 'Sou novo aqui' }).click();
  await page.getByLabel('Nome').fill('Joana Prado');
  await page.getByLabel('Telefone (WhatsApp)').fill('+55 19 98888-7766');
  await page.getByLabel('Senha', { exact: true }).fill('segredo1');
  await page.getByRole('button', { name: 'Criar conta' }).click();
  await typeSentCode(page);
  const losesAnswer = async (route: Route) => {
    await route.fetch();
    await route.abort();
  };
  await page.route('**/confirmar-cadastro', losesAnswer, { times: 1 });
  await page.getByRole('button', { name: 'Confirmar e entrar' }).click();
  await expect(page.getByText(/^Não conseguimos conectar ao servidor/)).toBeVisible();
  await page.getByRole('button', { name: 'Confirmar e entrar' }).click();
  await expect(page.getByText('Conta confirmada')).toBeVisible();

  await goToCheckout(page);
  await page.getByRole('button', { name: /^Adicionar endereço/ }).click();
  await page.getByLabel('CEP').fill('13024-210');
  await expect(page.getByLabel('Rua')).toHaveValue('Rua das Acácias');
  await expect(page.getByRole('textbox', { name: 'Número' })).toBeFocused();
  await page.keyboard.type('212');
  await page.keyboard.press('Enter');
  await expect(page.getByRole('button', { name: /^Rua das Acácias, 212/ })).toBeVisible();

  const shop = await apiAs('demo', server, bar);
  const [customer] = await shop<Cliente[]>('GET', '/clientes?search=Joana');
  const address = { endereco: 'Rua das Acácias', numero_endereco: '212' };
  expect(customer).toMatchObject({ telefone: '+5519988887766', cpf: null, ...address });

  await page.reload();
  await page.getByRole('button', { name: /Joana/ }).click();
  await page.getByRole('button', { name: 'Entrar' }).click();
  await expect(page.getByLabel('Telefone (WhatsApp)')).toHaveValue('(19) 98888-7766');
  await page.getByRole('button', { name: 'Esqueci minha senha' }).click();
  await typeSentCode(page);
  await page.getByLabel('Nova senha', { exact: true }).fill('segredo2');
  await page.getByLabel('Repita a nova senha').fill('segredo2');
  await page.getByRole('button', { name: 'Salvar nova senha' }).click();
  await page.getByLabel('Senha', { exact: true }).fill('segredo2');
  await page.getByRole('dialog').getByRole('button', { name: 'Entrar', exact: true }).click();
  await expect(page.getByRole('button', { name: /Joana/ })).toBeVisible();
});

test('a password that was changed elsewhere leads to the login, and then on with the same order', async ({
  page,
  server,
}) => {
  const account = { telefone: '(19) 99001-0103' };
  await page.getByRole('button', { name: 'Entrar' }).click();
  await page.getByLabel('Telefone (WhatsApp)').fill(account.telefone);
  await page.getByLabel('Senha', { exact: true }).fill('demo1234');
  await page.keyboard.press('Enter');
  await page.getByRole('button', { name: 'Adicionar à sacola' }).first().click();
  await page.getByRole('button', { name: 'Continuar', exact: true }).click();
  await page.getByRole('button', { name: /^Escolher forma de pagamento/ }).click();
  await page.getByRole('radio', { name: /^Cartão de débito/ }).click();

  const auth = '/delivery/publico/tamarindo/auth';
  const elsewhere = apiWithoutLogin(server);
  const { mensagem } = await elsewhere<{ mensagem: string }>('POST', `${auth}/solicitar-codigo-recuperacao`, account);
  const codigo = /\d{6}/.exec(mensagem)?.[0];
  await elsewhere('POST', `${auth}/redefinir-senha`, { ...account, codigo, nova_senha: 'segredo2' });

  await page.getByRole('button', { name: /^Revisar pedido/ }).click();
  await page.getByRole('button', { name: 'Editar', exact: true }).click();
  await page.getByLabel('Nome').fill('Tia Maria');
  await page.getByLabel('Telefone').fill('19990010166');
  await page.keyboard.press('Enter');
  await page.getByRole('button', { name: 'Fazer pedido' }).click();
  await expect(page.getByText('Sua sessão terminou.')).toBeVisible();
  await page.getByLabel('Telefone (WhatsApp)').fill(account.telefone);
  await page.getByLabel('Senha', { exact: true }).fill('segredo2');
  await page.keyboard.press('Enter');
  await page.getByRole('button', { name: 'Fazer pedido' }).click();
  await expect(page.getByText('Esperando a loja confirmar.')).toBeVisible();

  // The order was for somebody else; the account stays its owner's.
  const shop = await apiAs('demo', server, bar);
  const [order] = await shop<DeliveryOrder[]>('GET', '/delivery/pedidos');
  expect(order).toMatchObject({ cliente_nome: 'Tia Maria', cliente_telefone: '(19) 99001-0166' });
  const [customer] = await shop<Cliente[]>('GET', '/clientes?search=Débora');
  expect(customer?.telefone).toContain('990010103');
});

test('the CPF that a guest has typed stays after the login, and the account learns it without holding the order up', async ({
  page,
  server,
}) => {
  const shop = await apiAs('demo', server, bar);
  const readCustomer = async () => (await shop<Cliente[]>('GET', '/clientes?search=Débora'))[0];
  await shop('PATCH', `/clientes/${(await readCustomer())?.id}`, { cpf: null });
  await goToCheckout(page);
  await page.getByRole('button', { name: 'Continuar sem conta' }).click();
  await page.getByRole('radio', { name: /^Retirar/ }).click();
  await page.getByRole('button', { name: /^CPF ou CNPJ/ }).click();
  await page.getByRole('textbox', { name: 'CPF ou CNPJ' }).fill('52998224725');
  await page.keyboard.press('Enter');

  await page.getByRole('button', { name: /^Escolher forma de pagamento/ }).click();
  await page.getByRole('radio', { name: /^Saldo Tolvarin/ }).click();
  await page.getByLabel('Telefone (WhatsApp)').fill('(19) 99001-0103');
  await page.getByLabel('Senha', { exact: true }).fill('demo1234');
  await page.keyboard.press('Enter');
  await expect(page.getByRole('button', { name: /^CPF ou CNPJ/ })).toContainText('529.982.247-25');
  await page.getByRole('button', { name: /^Escolher forma de pagamento/ }).click();
  await page.getByRole('radio', { name: /^Saldo Tolvarin/ }).click();
  await page.getByRole('button', { name: /^Revisar pedido/ }).click();
  // The account takes it, and its answer doesn't come.
  await page.route('**/auth/perfil', (route) => void route.fetch());
  await page.getByRole('button', { name: 'Fazer pedido' }).click();
  await expect(page.getByText('Esperando a loja confirmar.')).toBeVisible();
  expect((await readCustomer())?.cpf).toBe('52998224725');
});

test('an address is typed by hand where nothing else helps, and kept when the store refuses it', async ({ page }) => {
  await page.route('**/ws/*/json/', (route) => route.abort());
  await goToCheckout(page);
  await page.getByRole('button', { name: 'Continuar sem conta' }).click();
  await page.getByRole('button', { name: /^Adicionar endereço/ }).click();
  await page.getByRole('button', { name: 'Usar minha localização' }).click();
  await expect(page.getByText(/^Não conseguimos sua localização/)).toBeVisible();
  await page.getByLabel('CEP').fill('13170-001');
  await expect(page.getByText(/^Não deu pra consultar o CEP agora/)).toBeVisible();

  await page.getByLabel('Rua').fill('Rua do Sol');
  const number = page.getByLabel('Número', { exact: true });
  await number.fill('120');
  await number.press('Tab');
  await expect(page.getByLabel('Complemento')).toBeFocused();
  await page.getByLabel('Sem número').check();
  await page.getByLabel('Bairro').fill('Centro');
  await page.getByLabel('Cidade').fill('Sumaré');
  await page.getByRole('button', { name: 'Usar este endereço' }).click();
  await expect(page.getByText('A loja só entrega em Campinas.')).toBeVisible();
  await expect(page.getByLabel('Rua')).toHaveValue('Rua do Sol');

  await page.getByLabel('Cidade').fill('Campinas');
  await page.getByRole('button', { name: 'Usar este endereço' }).click();
  await page.getByRole('button', { name: /^Rua do Sol, S\/N/ }).click();
  await expect(page.getByRole('list', { name: 'Endereços salvos' }).getByRole('listitem')).toHaveCount(1);
});
