/*
 * Drives the login and account endpoints through a demo server made anew for each test, so that a
 * changed password or a deleted account doesn't reach the next one. Requests are injected without
 * opening a port. The session helper gives a function that calls the API as a logged-in user,
 * while the local login returns the raw response, so that refused logins can be checked too.
 */
import type { FastifyInstance } from 'fastify';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { createDemoServer } from '../../../testing/demo-server.ts';
import { logIn } from '../../../testing/server-session.ts';

let app: FastifyInstance;

beforeEach(() => {
  app = createDemoServer();
});

afterEach(() => app.close());

/**
 * The device id is fixed, so that a session opened here can be told from the helper's own, which
 * is listed as estacao-de-caixa.
 */
const login = (nome_usuario: string, senha: string, agente = 'lightMyRequest') =>
  app.inject({
    method: 'POST',
    url: '/api/auth/login',
    headers: { 'user-agent': agente },
    payload: { nome_usuario, senha, clientDeviceId: 'celular' },
  });

test('users change their own data and password', async () => {
  const owner = await logIn(app, 'demo');
  const change = (fields: object) => owner('POST', '/auth/alterar-dados', fields);

  const profile = { nome: 'Helena', sobrenome: 'Prado Lima', email: 'lima@exemplo.com.br' };
  expect((await change(profile)).status).toBe(204);
  expect((await owner('GET', '/auth/user')).body).toMatchObject(profile);
  // Capitals in the address must not hide that another account uses it.
  expect((await change({ ...profile, email: 'OTAVIO@exemplo.com.br' })).body.erro).toBe('EMAIL_EM_USO');

  expect((await change({ senhaAtual: 'errada', novaSenha: 'nova' })).body.erro).toBe('SENHA_INCORRETA');
  await change({ senhaAtual: 'demo1234', novaSenha: 'nova' });
  expect((await login('demo', 'nova')).statusCode).toBe(200);
});

test('staff get the menus whose screens open to them', async () => {
  const menusOf = async (user: string) => (await (await logIn(app, user))('GET', '/auth/menus')).body.menus;
  const ownersAlone = ['Colaboradores', 'Patrimonio'];
  expect(await menusOf('demo')).toEqual(expect.arrayContaining(ownersAlone));
  // One pattern, Colaboradores|Patrimonio, fails the test if either menu is there. Negating the
  // list of both would pass as long as one was missing.
  expect(await menusOf('gerente')).not.toEqual(expect.arrayContaining([expect.stringMatching(ownersAlone.join('|'))]));
  expect(await menusOf('caixa')).toEqual(['Caixa', 'Clientes', 'Comandas', 'Preparo', 'Produtos', 'Vendas']);
});

test('device sessions are listed and ended, one by one or all others at once', async () => {
  const user = await logIn(app, 'caixa');
  const phone = 'Mozilla/5.0 (Linux; Android 15; Pixel 9) AppleWebKit/537.36 Chrome/140.0 Mobile Safari/537.36';
  // Keeps the device id and the two values that describe the browser, and leaves out the time of
  // last activity, which varies.
  const devices = async () =>
    (await user('GET', '/auth/sessions')).body.map((s: object) => Object.values(s).slice(0, 3));

  await login('caixa', 'demo1234', phone);
  expect(await devices()).toContainEqual(['celular', 'Chrome · Android', 'mobile']);
  await user('DELETE', '/auth/sessions/celular');
  expect(await devices()).toHaveLength(1);

  await login('caixa', 'demo1234');
  await user('DELETE', '/auth/sessions');
  expect(await devices()).toEqual([['estacao-de-caixa', 'Dispositivo desconhecido', '']]);
});

test('a deleted account is logged out and gone', async () => {
  const owner = await logIn(app, 'demo');
  expect((await owner('DELETE', '/auth/conta')).status).toBe(204);
  // The session went with the account, so its old token no longer works.
  expect((await owner('GET', '/auth/user')).body.erro).toBe('TOKEN_NAO_CONFERE');
  expect((await login('demo', 'demo1234')).json().erro).toBe('USUARIO_NAO_ENCONTRADO');
  expect((await (await logIn(app, 'gerente'))('DELETE', '/auth/conta')).body.erro).toBe('PERMISSAO_NEGADA');
});
