import { expect, type Page } from '@playwright/test';
import type { LoginResponse } from '../../src/renderer/data/session/login-response.ts';

/** The users of the demonstration business. */
export type DemoUser = 'demo' | 'gerente' | 'caixa' | 'novo' | 'icaro' | 'tecnico';

export interface Beginning {
  /** The id of the company to work in; else the one that the user's login opens. */
  company?: string;
  /** Opens the register, with R$ 100,00 in the drawer. */
  registerOpen?: boolean;
  /** The first screen, as in `lembretes`. */
  path?: string;
}

/** Opens the system in a browser with the user logged in, past the login page. */
export async function openAs(page: Page, user: DemoUser, beginning: Beginning = {}): Promise<void> {
  const session = await beginSession(page, user, beginning);
  const storing = await page.addInitScript((values) => void Object.assign(localStorage, values), session);
  await page.goto(beginning.path ?? '');
  await storing.dispose();
  await expectInside(page);
}

/** Answers what a login leaves in the browser's storage. */
async function beginSession(page: Page, user: DemoUser, { company, registerOpen }: Beginning) {
  const post = async (path: string, data: object, headers = {}) =>
    page.request.post(`/api${path}`, { data, headers, failOnStatusCode: true });

  const answer = await post('/auth/login', { nome_usuario: user, senha: 'demo1234' });
  const { token, usuario, deviceId, ultima_empresa_id, empresas }: LoginResponse = await answer.json();
  // The first login of staff names no company: the interface chooses one.
  const companyId = company ?? ultima_empresa_id ?? (registerOpen ? empresas[0]?.id : undefined);
  const headers = { authorization: `Bearer ${token}`, 'x-company-id': companyId ?? '' };
  if (company) await post('/auth/salvar-ultima-empresa', { empresa_id: company }, headers);
  if (registerOpen) await post('/caixa/abertura', { valor: 100 }, headers);
  return { token, user: JSON.stringify(usuario), deviceId, ...(companyId && { companyId }) };
}

/** From the login page into the system. */
export async function logIn(page: Page, user: DemoUser = 'demo'): Promise<void> {
  await submitLogin(page, user);
  await expectInside(page);
}

export async function submitLogin(page: Page, user: DemoUser): Promise<void> {
  await page.getByLabel('Usuário, e-mail ou CPF').fill(user);
  await page.getByLabel('Senha', { exact: true }).fill('demo1234');
  await page.keyboard.press('Enter');
}

/** The navigation is there, be it behind a dialog or folded away. */
export async function expectInside(page: Page): Promise<void> {
  const firstMenu = page
    .getByRole('link', { name: /^(Vender|Inicio|Meus Recebimentos)$/, includeHidden: true })
    .first();
  // A login loads the page twice and waits for several answers in a row.
  await expect(firstMenu).toBeAttached({ timeout: 30_000 });
}
