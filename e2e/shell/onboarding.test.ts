import { mkdirSync } from 'node:fs';
import { join } from 'node:path';
import type { Page, Route } from '@playwright/test';
import { dismissRegisterCheck, pressWhenFocused } from '../../testing/browser/counter.ts';
import { startDesktopHost } from '../../testing/browser/desktop-host.ts';
import { doubleClick } from '../../testing/browser/double-click.ts';
import { expect } from '../../testing/browser/fixtures.ts';
import { logIn, submitLogin } from '../../testing/browser/log-in.ts';
import { holdNext } from '../../testing/browser/ordering.ts';
import { test } from '../../testing/browser/stoppable-server.ts';
import { goBackWithin } from '../../testing/browser/way-back.ts';

test('an owner without a company is led into the system, and gets one company whatever fails', async ({
  page,
  ownServer,
}) => {
  const creations = sentBodies(page, 'auth/onboarding/empresa-inicial');
  await refuseOnce(page, 'auth/salvar-ultima-empresa');
  await page.goto(`${ownServer.address}/sistema/`);
  await submitLogin(page, 'novo');
  await chooseSegment(page, 'Bar e restaurante');
  await expect(page.getByRole('heading', { name: 'Dados da empresa' })).toBeVisible();
  await goBackWithin(page);
  await expect(page.getByRole('radio', { name: 'Bar e restaurante' })).toBeFocused();
  await page.goBack();
  await page.getByRole('button', { name: 'Continuar editando' }).click();
  await pressWhenFocused(page.getByRole('radio', { name: 'Bar e restaurante' }));
  await typeCompany(page, '12345678000190');
  await expect(page.getByText('Digite um CNPJ válido.')).toBeVisible();
  await expect(page.getByLabel('CNPJ')).toBeFocused();
  await page.getByLabel('CNPJ').fill('12345678000195');
  await page.keyboard.press('Enter');

  await answerSettings(page);
  await expect(page.getByText('Erro ao trocar empresa')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Voltar' })).toBeDisabled();
  await pressWhenFocused(page.getByRole('button', { name: 'Criar empresa' }));
  await expect(page.getByRole('heading', { name: 'Formas de pagamento' })).toBeVisible();
  expect(creations).toEqual([
    {
      nome_empresa: 'Sabiá Lanches Ltda',
      nome_fantasia: 'Sabiá Lanches',
      cnpj: '12345678000195',
      regime_tributario: 'simples_nacional',
      telefone: '+5516999990000',
      email: 'ola@sabia.example',
      faturamento_mensal_centavos: 4_500_000,
      cep: '01310100',
      rua: 'Rua das Flores, 12',
      bairro: 'Centro',
      estado: 'GO',
      estado_id: expect.stringMatching(/./),
      cidade: 'Goiânia',
      cidade_id: expect.stringMatching(/./),
      segmento: 'restaurante',
      emite_fiscal: false,
      quantidade_computadores: 5,
      usar_celular: true,
    },
  ]);

  // Coming back to the window reads the companies again, and now there is one.
  const listed = page.waitForResponse('**/api/empresa');
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange', { bubbles: true })));
  await listed;

  const cash = page.getByRole('switch', { name: /^Dinheiro/ });
  await refuseOnce(page, 'pagamentos/desativar');
  await cash.press('Space');
  await expect(page.getByRole('listitem').filter({ hasText: 'ErroRecusado pelo servidor.' })).toBeVisible();
  await expect(cash).toBeChecked();
  await pressWhenFocused(cash, 'Space');
  await expect(cash).toBeEnabled();
  await expect(cash).not.toBeChecked();
  // The last step has its own button in the same place.
  await doubleClick(page.getByRole('button', { name: 'Continuar' }));

  await page.getByLabel('Sábado: fechamento').fill('08:00');
  await page.keyboard.press('Enter');
  await expect(page.getByText('Informe a abertura e um fechamento diferente dela.')).toBeVisible();
  await page.getByLabel('Sábado: fechamento').fill('02:00');
  const saved = page.waitForRequest((request) => Boolean(request.postData()?.includes('sabado')));
  const openSystem = await holdNext(page, '**/api/empresa');
  await page.keyboard.press('Enter');
  expect((await saved).postDataJSON()).toMatchObject({ abertura: '08:00', fechamento: '02:00', fechado: false });

  await expect(page.getByRole('heading', { name: 'Empresa configurada com sucesso!' })).toBeVisible();
  openSystem();
  await expect(page.getByRole('button', { name: 'Sabiá Lanches' })).toBeVisible();
  await expect(page).toHaveURL(/\/sistema\/comandas$/);
});

test('the desktop edition is ready to sell without the server after the first access', async ({ ownServer }, {
  outputDir,
}) => {
  mkdirSync(outputDir, { recursive: true });
  const { page, kill } = await startDesktopHost({ userData: join(outputDir, 'user-data'), server: ownServer.address });
  await submitLogin(page, 'novo');
  await createCompany(page, 'Loja');
  await expect.poll(() => page.evaluate(storedMethodsSwitchedOff)).toContain('Financiamento');
  await finishWithoutDebit(page);
  await dismissRegisterCheck(page);
  await expect(page.getByRole('button', { name: 'Sabiá Lanches' })).toBeVisible();

  await expect.poll(() => page.evaluate(storedMethodsSwitchedOff)).toContain('Cartão de débito');
  await ownServer.stop();
  await page.getByRole('button', { name: 'Sair' }).click();
  await logIn(page, 'novo');
  await dismissRegisterCheck(page);
  await expect(page.getByRole('button', { name: 'Sabiá Lanches' })).toBeVisible();
  await kill();
});

test('an owner who opens the first access again ends up in the new company, also if the answer to its creation is lost', async ({
  page,
  ownServer,
}) => {
  await page.goto(`${ownServer.address}/sistema/`);
  await logIn(page);
  await page.goto(`${ownServer.address}/sistema/onboarding/primeiro-acesso`);
  const loseAnswer = (route: Route) => route.fetch().then(() => route.abort());
  await page.route('**/api/auth/onboarding/empresa-inicial', loseAnswer, { times: 1 });
  await createCompany(page, 'Bar e restaurante');
  await expect(page.getByText('Não foi possível criar sua empresa.')).toBeVisible();
  await pressWhenFocused(page.getByRole('button', { name: 'Criar empresa' }));
  await finishWithoutDebit(page);
  await expect(page.getByRole('button', { name: 'Sabiá Lanches' })).toBeVisible();
  await expect(page).toHaveURL(/\/sistema\/comandas$/);
});

async function createCompany(page: Page, segment: string): Promise<void> {
  await chooseSegment(page, segment);
  await typeCompany(page, '12345678000195');
  await answerSettings(page);
}

async function finishWithoutDebit(page: Page): Promise<void> {
  const debit = page.getByRole('switch', { name: /^Cartão de débito/ });
  await debit.click();
  await expect(debit).not.toBeChecked();
  await expect(debit).toBeEnabled();
  await page.getByRole('button', { name: 'Continuar' }).press('Enter');
  await page.getByRole('button', { name: 'Concluir' }).press('Enter');
}

async function chooseSegment(page: Page, name: string): Promise<void> {
  await pressWhenFocused(page.getByRole('button', { name: 'Começar configuração' }));
  await expect(page.getByRole('button', { name: 'Continuar' })).toBeDisabled();
  await page.getByRole('radio', { name }).press('Space');
  await page.keyboard.press('Enter');
}

async function typeCompany(page: Page, cnpj: string): Promise<void> {
  await expect(page.getByLabel('Razão Social')).toBeFocused();
  await expect(page.getByLabel('Estado')).toBeEnabled();
  const names = ['Sabiá Lanches Ltda ', 'Sabiá Lanches', cnpj, ''];
  const contact = ['16999990000', 'Ola@Sabia.example', '4500000'];
  const address = ['01310100', 'Rua das Flores, 12', 'Centro', 'G'];
  for (const answer of [...names, ...contact, ...address]) {
    await page.keyboard.type(answer);
    await page.keyboard.press('Tab');
  }
  await expect(page.getByLabel('Cidade')).toBeFocused();
  await page.keyboard.type('goiania');
  await expect(page.getByRole('option', { name: 'Goiânia', exact: true })).toBeVisible();
  await page.keyboard.press('Enter');
  await page.keyboard.press('Enter');
}

async function answerSettings(page: Page): Promise<void> {
  await expect(page.getByRole('radio', { name: 'Sim, vou emitir' })).toBeFocused();
  for (const key of ['ArrowRight', 'Tab', 'ArrowRight', 'Enter']) await page.keyboard.press(key);
}

function sentBodies(page: Page, path: string): unknown[] {
  const bodies: unknown[] = [];
  page.on('request', (request) => request.url().endsWith(path) && bodies.push(request.postDataJSON()));
  return bodies;
}

async function refuseOnce(page: Page, path: string): Promise<void> {
  await page.route(
    `**/api/${path}`,
    (route) => route.fulfill({ status: 400, json: { mensagem: 'Recusado pelo servidor.' } }),
    { times: 1 },
  );
}

async function storedMethodsSwitchedOff(): Promise<unknown[]> {
  const read = async (table: string) => (await tolvarinDesktop?.readOfflineTables({ table })) ?? [];
  const off = (await read('sistema_forma_pagamento_usuario')).filter(({ ativo }) => !Number(ativo));
  const methods = await read('sistema_forma_pagamento');
  return methods.filter(({ id }) => off.some((choice) => choice.forma_pagamento_id === id)).map(({ nome }) => nome);
}
