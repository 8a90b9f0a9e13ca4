import type { Page, Route } from '@playwright/test';
import { demoId } from '../../server/demo/demo-id.ts';
import { demoEmpresa, mercado } from '../../server/demo/empresas.ts';
import { apiAs } from '../../testing/browser/api.ts';
import { openCounter, scanKeys } from '../../testing/browser/counter.ts';
import { expect, test } from '../../testing/browser/fixtures.ts';
import { press } from '../../testing/browser/keys.ts';
import { openAs } from '../../testing/browser/log-in.ts';

test.beforeEach(({ context }) =>
  context.addInitScript(() => location.host && localStorage.setItem('clientes-view-mode', 'list')),
);

test('the picker is worked by keyboard, and each key acts once, in the topmost dialog', async ({ page }) => {
  await openCounter(page, 'demo', demoEmpresa('oficina'));
  await press(page, 'F10');
  await expect(page.getByText('Clientes disponíveis (8)')).toBeVisible();
  await press(page, 'F2', 'ArrowUp', 'Enter');
  await expect(dialog(page, 'Buscar Cliente')).toContainText('Rua das Acácias, 117, Centro, Campinas - SP');
  await button(page, '← Voltar para busca').press('Enter');
  await expect(page.getByRole('option', { selected: true })).toContainText('João Batista Vidal');

  await press(page, 'Tab', 'Enter');
  await expect(page.getByLabel('Nome do Cliente')).toBeFocused();
  await press(page, 'Enter', 'Escape');
  await expect(page.getByRole('dialog')).toBeHidden();
  await expect(page.getByText('João Batista Vidal')).toBeHidden();

  await press(page, 'F10', 'a');
  const cutOff = page.getByRole('option', { name: 'Íris Camargo' });
  const { x = 0, y } = (await cutOff.boundingBox()) ?? {};
  await page.mouse.move(x + 50, Number(y) + 20);
  await expect(cutOff).toHaveAttribute('aria-selected', 'true');
  expect((await cutOff.boundingBox())?.y, 'the list stays under the mouse').toBe(y);
  await press(page, 'Backspace');
  await expect(page.getByRole('option', { selected: true }), 'typing begins anew').toContainText('Amanda Torres');

  await page.getByText('Clientes disponíveis (8)').click();
  await page.keyboard.type('fontana');
  await expect(page.getByRole('option'), 'typing finds the search field').toHaveCount(1);
  await press(page, 'Enter', 'Enter');
  await expect(page.getByRole('dialog')).toBeHidden();
  await expect(page.getByText('Caio Fontana').first()).toBeVisible();
});

test('a list that could not be read is not shown as empty', async ({ page }) => {
  await openCounter(page);
  await page.route(/\/api\/clientes\?/, refuse, { times: 1 });
  await press(page, 'F10');
  await expect(page.getByText('Não foi possível carregar.')).toBeVisible();
  await button(page, 'Tentar Novamente').click();
  await expect(page.getByRole('option', { name: 'Amanda Torres' })).toBeVisible();
  await press(page, 'Escape');

  await page.route(/\/api\/clientes\?/, refuse, { times: 1 });
  await page.route('**/dependentes', refuse, { times: 1 });
  await page.getByRole('link', { name: 'Clientes' }).click();
  await button(page, 'Tentar Novamente').click();
  await edit(page, 'Amanda Torres');
  await button(page, 'Dependentes').click();
  await button(page, 'Tentar Novamente').click();
  await expect(page.getByText('Nenhum dependente cadastrado ainda para este cliente.')).toBeVisible();
});

test('a company is registered from its CNPJ and its address from the CEP', async ({ page }) => {
  await openAs(page, 'demo', { path: 'clientes' });
  const writes = recordWrites(page);
  await button(page, 'Novo Cliente').click();
  await page.getByRole('radio', { name: 'Pessoa Jurídica' }).click();
  await button(page, 'Crédito e Limites').click();
  await page.getByLabel('Limite Devedor').pressSequentially('1.000,00');
  await button(page, 'Criar Cliente').click();
  await expect(page.getByLabel('Razão Social')).toBeFocused();

  const register = await hold(page, '**/cnpj/v1/*');
  await page.getByLabel('CNPJ').pressSequentially('90.410.827/0001-66');
  await expect(page.getByLabel('Buscando na Receita...')).toBeFocused();
  await page.getByLabel('Telefone').fill('19 99999-0000');
  await page.getByLabel('Razão Social').focus();
  register.release();
  await expect(page.getByLabel('Razão Social')).toHaveValue('MERCADO TRÊS IPÊS');
  await page.keyboard.type('Mercado Ipê');
  await expect(page.getByLabel('Razão Social')).toHaveValue('Mercado Ipê');

  await button(page, 'Endereços').click();
  await button(page, 'Novo endereço').press('Enter');
  await page.route('**/ws/*/json/', refuse, { times: 1 });
  await page.keyboard.type('01310-101');
  await expect(page.getByText('Não foi possível buscar o CEP')).toBeVisible();
  await press(page, 'Backspace', '1');
  await expect(page.getByLabel('Bairro')).toHaveValue('Centro');
  await button(page, 'Cidade').press('Enter');
  await page.keyboard.down('Escape');
  await press(page, 'Escape');
  await expect(button(page, 'Cidade'), 'an Escape held down closes only the list').toBeFocused();
  await press(page, 'Shift+Tab', 'Enter', 't', 'ArrowUp', 'ArrowDown', 'Enter');
  await expect(button(page, 'Estado')).toBeFocused();
  await expect(button(page, 'Cidade')).toHaveText('Selecionar cidade');
  await press(page, 'Tab', 'Enter');
  await page.keyboard.type('araguai');
  await expect(page.getByRole('option')).toHaveText(['Araguaína']);
  await press(page, 'Enter');
  await button(page, 'Adicionar endereço').click();

  await button(page, 'Novo endereço').press('Enter');
  await page.keyboard.type('01310101');
  await expect(page.getByLabel('Bairro'), 'the same CEP fills the next address too').toHaveValue('Centro');
  await press(page, 'Escape');
  await addEntry(page, 'Dependentes', 'dependente', 'Nome', 'Bia');
  await button(page, 'Criar Cliente').click();

  await expect(dialog(page, 'Novo Cliente')).toBeHidden();
  expect(writes).toMatchObject([
    ['POST /clientes', { tipo_cliente: 'PJ', telefone: '19 99999-0000', limite_devedor: 1000, saldo_credito: 0 }],
    ['POST /clientes/:id/enderecos', { cep: '01310101', cidade: 'Araguaína', estado: 'TO' }],
    ['POST /clientes/:id/dependentes', { nome: 'Bia' }],
  ]);
  expect(writes[1]?.[1]).not.toHaveProperty('id');
  await expect(page.getByText('35 cliente(s)')).toBeVisible();
});

test('a customer whose entries failed is not registered twice', async ({ page }) => {
  await openAs(page, 'demo', { path: 'clientes' });
  const writes = recordWrites(page);
  await page.route('**/enderecos', (route) => {
    const isLost = route.request().postData()?.includes('Rua Dois') && writes.length <= 3;
    return isLost ? route.abort() : route.continue();
  });
  await button(page, 'Novo Cliente').click();
  await page.getByLabel('Nome do Cliente').fill('Lia Sampaio');
  await addEntry(page, 'Dependentes', 'dependente', 'Nome', 'Bia');
  await addEntry(page, 'Endereços', 'endereço', 'Endereço', 'Rua Dois');
  await addEntry(page, 'Endereços', 'endereço', 'Endereço', 'Rua Um');
  await button(page, 'Criar Cliente').click();

  await expect(page.getByText('Cliente criado, mas nem tudo foi salvo')).toBeVisible();
  await expect(dialog(page, 'Editar Cliente').getByRole('listitem')).toHaveText([
    /^Rua Um(?!.*Não salvo)/,
    /^Rua Dois.*Não salvo/,
  ]);

  await button(page, 'Atualizar Cliente').click();
  await expect(page.getByRole('dialog')).toBeHidden();
  await expect(page.getByText('Confira se não ficou em dobro')).toBeHidden();
  expect(writes.slice(3)).toMatchObject([
    ['PATCH /clientes/:id', { nome: 'Lia Sampaio' }],
    ['POST /clientes/:id/enderecos', { endereco: 'Rua Dois' }],
    ['POST /clientes/:id/dependentes', { nome: 'Bia' }],
  ]);
  expect(writes[4], 'the server would know it, had it taken the first try').toEqual(writes[1]);
});

test('an address left unsaved gives way to the main address that is saved after it', async ({ page }) => {
  await openAs(page, 'demo', { path: 'clientes' });
  const addMainAddress = async (street: string) => {
    await button(page, 'Novo endereço').press('Enter');
    await page.getByRole('textbox', { name: 'Endereço', exact: true }).fill(street);
    await page.getByRole('switch').press('Space');
    await button(page, 'Adicionar endereço').press('Enter');
  };
  await page.route('**/enderecos', (route) =>
    route.request().postData()?.includes('Rua Um') ? refuse(route) : route.continue(),
  );
  await button(page, 'Novo Cliente').click();
  await page.getByLabel('Nome do Cliente').fill('Lia Sampaio');
  await button(page, 'Endereços').click();
  await addMainAddress('Rua Um');
  await button(page, 'Criar Cliente').click();
  await expect(page.getByText('Não salvo')).toBeVisible();

  await addMainAddress('Rua Dois');
  await expect(dialog(page, 'Editar Cliente').getByRole('listitem')).toHaveText([
    /^Rua DoisPrincipal/,
    /^Rua UmNão salvo/,
  ]);
});

test('a form stays until its save has been answered', async ({ page }) => {
  await openAs(page, 'demo', { path: 'clientes' });
  const writes = recordWrites(page);
  const server = await hold(page, '**/api/clientes');
  await button(page, 'Novo Cliente').click();
  await page.getByLabel('Nome do Cliente').fill('Lia Sampaio');
  await addEntry(page, 'Endereços', 'endereço', 'Endereço', 'Rua Um');
  await button(page, 'Criar Cliente').click();
  await press(page, 'Escape');
  await expect(dialog(page, 'Novo Cliente')).toBeVisible();
  server.release();

  await expect(page.getByText('Cliente criado com sucesso')).toBeVisible();
  await expect(dialog(page, 'Novo Cliente')).toBeHidden();
  expect(writes.map(([call]) => call)).toEqual(['POST /clientes', 'POST /clientes/:id/enderecos']);
});

test('a name that is typed before the last customer is saved opens no form in its middle', async ({ page }) => {
  await openAs(page, 'demo', { path: 'clientes' });
  const server = await hold(page, '**/api/clientes');
  await button(page, 'Novo Cliente').click();
  await page.getByLabel('Nome do Cliente').fill('Lia Sampaio');
  await button(page, 'Criar Cliente').press('Enter');
  const at = Date.now();
  await scanKeys(page, '\nA', at);
  server.release();
  await expect(button(page, 'Novo Cliente')).toBeFocused();
  await scanKeys(page, 'na Lucia Dias\n', at + 500);
  await expect(page.getByRole('dialog')).toBeHidden();
  await scanKeys(page, '\n', at + 2000);
  await expect(dialog(page, 'Novo Cliente'), 'the typing has rested').toBeVisible();
});

test('an edit sends only what was changed, and survives a refresh and a refusal', async ({ page, server }) => {
  await openAs(page, 'demo', { path: 'clientes' });
  const writes = recordWrites(page);
  await edit(page, 'Débora Salles');
  await page.getByLabel('Telefone').fill('19 98888-0000');
  const api = await apiAs(page, server);
  await api('PATCH', `/clientes/${demoId('cliente', `${mercado} Débora Salles`)}`, { limite_devedor: 777 });
  await page.evaluate(() => dispatchEvent(new Event('visibilitychange')));
  await expect(page.locator('tr', { hasText: 'Débora' })).toContainText('777,00');
  await page.route('**/api/clientes/*', refuse, { times: 1 });
  await button(page, 'Atualizar Cliente').click();
  await expect(page.getByText('Recusado.')).toBeVisible();
  await button(page, 'Atualizar Cliente').click();

  await expect(dialog(page, 'Editar Cliente')).toBeHidden();
  expect(writes.at(-1)).toEqual(['PATCH /clientes/:id', { nome: 'Débora Salles', telefone: '19 98888-0000' }]);
});

test("a workshop adds, changes and removes a stored customer's vehicle at once", async ({ page }) => {
  await openAs(page, 'demo', { company: demoEmpresa('oficina'), path: 'clientes' });
  await edit(page, 'Amanda Torres');
  await button(page, 'Veículos').click();
  await button(page, 'Novo veículo').click();
  await page.keyboard.type('Perua');
  await page.getByLabel('Placa').pressSequentially('abc1d23');
  await page.getByLabel('KM').pressSequentially('45.000');
  await button(page, 'Adicionar veículo').click();
  const cards = dialog(page, 'Editar Cliente').getByRole('listitem');
  await expect(cards).toHaveText(['PeruaABC1D2345.000 km']);

  await button(page, 'Editar veículo').press('Enter');
  await page.getByLabel('KM').clear();
  await button(page, 'Atualizar veículo').click();
  await expect(cards).toHaveText([/Sem cor\/km\/ano informados/]);
  await button(page, 'Remover veículo').press('Enter');
  await expect(page.getByText('Nenhum veículo cadastrado ainda para este cliente.')).toBeVisible();
});

const button = (page: Page, name: string) => page.getByRole('button', { name: new RegExp(`^(\\d )?${name}$`) });
const dialog = (page: Page, name: string) => page.getByRole('dialog', { name, exact: true });
const refuse = (route: Route) => route.fulfill({ status: 400, json: { mensagem: 'Recusado.' } });

async function edit(page: Page, name: string) {
  await page.getByRole('row', { name }).getByRole('button', { name: 'Ações' }).press('Enter');
  await page.getByRole('menuitem', { name: 'Editar' }).press('Enter');
}

async function addEntry(page: Page, tab: string, noun: string, field: string, text: string) {
  await button(page, tab).click();
  await button(page, `Novo ${noun}`).press('Enter');
  await page.getByRole('textbox', { name: field, exact: true }).fill(text);
  await button(page, `Adicionar ${noun}`).press('Enter');
}

function recordWrites(page: Page) {
  const writes: [call: string, body: unknown][] = [];
  page.on('request', (request) => {
    const path = new URL(request.url()).pathname.replace('/api', '').replace(/(?<=clientes\/)[^/]+/, ':id');
    if (request.method() !== 'GET') writes.push([`${request.method()} ${path}`, request.postDataJSON()]);
  });
  return writes;
}

/** Keeps these requests waiting. */
async function hold(page: Page, url: string) {
  let release = () => {};
  const released = new Promise<void>((resolve) => {
    release = resolve;
  });
  await page.route(url, (route) => released.then(() => route.continue()));
  return { release };
}
