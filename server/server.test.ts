/*
 * Runs the server in-process and checks it from outside, through injected requests and sockets.
 * Before each test a server with its data in memory starts beside a new temporary folder; tests
 * that need stored data or interface files call start again, which closes the running one first. A
 * probe resource added to the usual ones hands the tests the server's context, so they can prepare
 * records, count them and send live messages.
 */
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { FastifyInstance } from 'fastify';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { WebSocket } from 'ws';
import { createDemoServer } from '../testing/demo-server.ts';
import { type Mesa, mesas } from './comandas/records/mesas.ts';
import { bar, mercado } from './demo/empresas.ts';
import type { NewRecord } from './frame/record-kind.ts';
import { Refusal } from './frame/refusal.ts';
import type { Resource, ServerContext } from './frame/resource.ts';
import { resources } from './resources.ts';
import { createServer, type ServerOptions } from './server.ts';
import { colaboradores } from './staff/records/colaboradores.ts';

/**
 * Shared by the tests and replaced for each one. A start within a test replaces app and context
 * again, so read them afresh after it instead of keeping what they held.
 */
let folder: string;
let app: FastifyInstance;
let context: ServerContext;

/** Lets the tests reach the inside, and misbehaves on demand. */
const probe: Resource = (server) => {
  // Runs at every start, before app.ready() resolves, so context belongs to the newest server.
  context = server;
  server.routes.withBody<NewRecord<Mesa>>().post('/teste/mesas', ({ company, body }) => {
    // Inserted before the throws below, so that a failing call has something to undo.
    company.insert(mesas, body);
    if (body.numero === 'recusada') throw new Refusal(409, 'NUMERO_EM_USO', 'Já existe uma mesa com este número.');
    // Anything that isn't a Refusal will do here; it plays the unforeseen error that must end as a
    // 500.
    if (body.numero === 'quebrada') throw new TypeError('x is not a function');
  });
};

beforeEach(async () => {
  folder = mkdtempSync(join(tmpdir(), 'tolvarin-server-'));
  await start({ dataFolder: null });
});

afterEach(async () => {
  // Closing the app also closes its store, which has to let go of its files before the folder is
  // deleted.
  await app.close();
  rmSync(folder, { recursive: true });
});

async function start(options: ServerOptions) {
  // There is no app yet at the very first start. Later this frees the data folder for the next
  // server.
  await app?.close();
  const create = options.dataFolder ? createServer : createDemoServer;
  // The options may replace the interface folder, but resources come last, so the probe is there
  // in every run.
  app = create({ interfaceFolder: join(folder, 'interface'), ...options, resources: [...resources, probe] });
  await app.ready();
}

/**
 * Returns the whole response without checking it, so refused logins can be examined as well.
 */
const login = (nome_usuario: string, senha = 'demo1234') =>
  app.inject({ method: 'POST', url: '/api/auth/login', payload: { nome_usuario, senha, clientDeviceId: 'balcao-1' } });

/**
 * Logs in anew at each call, so two calls don't share a token.
 */
const headersOf = async (nome_usuario: string, companyId = mercado) => ({
  authorization: `Bearer ${(await login(nome_usuario)).json().token}`,
  'x-company-id': companyId,
});

test('the login knows owners and staff by user name, e-mail or CPF, with their companies', async () => {
  // Three spellings of one person: the user name, the e-mail with a leading space and capitals,
  // and the CPF with its punctuation.
  for (const typed of ['demo', ' HELENA@exemplo.com.br', '900.100.201-36']) {
    expect((await login(typed)).json()).toMatchObject({
      token: expect.stringMatching(/^[\w-]+\.[\w-]+\.[\w-]+$/),
      usuario: { nome: 'Helena', papel: 'proprietario' },
      empresas: expect.arrayContaining([mercado, bar].map((id) => expect.objectContaining({ id }))),
      deviceId: 'balcao-1',
      ultima_empresa_id: mercado,
    });
  }
  const owner = (await login('demo')).json().usuario;
  const cashier = (await login('caixa')).json();
  expect(cashier).toMatchObject({
    usuario: { papel: 'colaborador', usuario_id: owner.id },
    empresas: [{ id: mercado }],
  });
  expect(cashier.empresas).toHaveLength(1);
  // Belonging to no company doesn't prevent a login.
  expect((await login('novo')).json().empresas).toEqual([]);
});

test('a refused login says why, and ten wrong ones in a row have to wait', async () => {
  const { everything } = context.store;
  const staff = (nome_usuario: string) => everything.first(colaboradores, { where: { nome_usuario } })?.id ?? '';
  everything.update(colaboradores, staff('gerente'), { bloqueado: true });
  everything.update(colaboradores, staff('caixa'), { ativo: false });

  // The row with the wrong password for demo is that user's first failure, which the loop further
  // down counts on.
  for (const [user, password, status, erro, mensagem] of [
    ['ninguem', 'demo1234', 401, 'USUARIO_NAO_ENCONTRADO', 'Usuário não encontrado.'],
    ['demo', 'errada', 401, 'SENHA_INCORRETA', 'Senha incorreta.'],
    ['gerente', 'demo1234', 403, 'USUARIO_BLOQUEADO', 'Usuário bloqueado.'],
    ['caixa', 'demo1234', 403, 'USUARIO_INATIVO', 'Usuário inativo.'],
  ] as const) {
    const answer = await login(user, password);
    expect(answer.statusCode).toBe(status);
    expect(answer.json()).toEqual({ erro, mensagem, detalhe: null });
  }

  // Nine more failures make ten with the one above. Even attempts use the e-mail and odd ones
  // 'DEMO ', so changing the spelling must not start a new count. After that even the right
  // password gets 429.
  for (let attempt = 2; attempt <= 10; attempt++)
    await login(attempt % 2 ? 'DEMO ' : 'helena@exemplo.com.br', 'errada');
  expect((await login('demo')).statusCode).toBe(429);
});

test("the owner's password can't be tried out", async () => {
  const headers = await headersOf('caixa');
  const authorize = async (senha_proprietario: string) => {
    const request = { url: '/api/vendas/validar-senha-proprietario', payload: { senha_proprietario } };
    return (await app.inject({ method: 'POST', headers, ...request })).statusCode;
  };
  // One at a time, so that the count is complete before the right password is tried as the
  // eleventh and is turned away too.
  for (let attempt = 1; attempt <= 10; attempt++) expect(await authorize(`tentativa ${attempt}`)).toBe(403);
  expect(await authorize('demo1234')).toBe(429);
});

test('a token counts until it has not been used for a week, or its session ends', async () => {
  const headers = await headersOf('caixa');
  // Without a token the header is left out entirely instead of being sent empty. A successful
  // answer has no erro, hence the undefined expected below.
  const erroOf = async (authorization?: string) =>
    (await app.inject({ url: '/api/auth/user', headers: { ...(authorization && { authorization }) } })).json().erro;

  expect(await erroOf(headers.authorization)).toBeUndefined();
  expect(await erroOf()).toBe('TOKEN_NAO_FORNECIDO');
  expect(await erroOf('Bearer a.b.c')).toBe('TOKEN_INVALIDO');
  // Still three parts divided by dots, but with the last four characters replaced.
  expect(await erroOf(`${headers.authorization.slice(0, -4)}AAAA`)).toBe('TOKEN_INVALIDO');

  const day = 24 * 60 * 60 * 1000;
  // Only Date is faked; real timers keep running, so the injected requests can finish.
  vi.useFakeTimers({ now: Date.now() + 6 * day, toFake: ['Date'] });
  expect(await erroOf(headers.authorization)).toBeUndefined();
  // Date.now() is already the faked time, so the steps add up: this is day 12 since the login but
  // only six days since the last use, which renewed the token.
  vi.setSystemTime(Date.now() + 6 * day);
  expect(await erroOf(headers.authorization)).toBeUndefined();
  // Eight days without use, one more than a token is allowed.
  vi.setSystemTime(Date.now() + 8 * day);
  expect(await erroOf(headers.authorization)).toBe('TOKEN_EXPIRADO');
  // Back on the real clock the same token is fresh again, so the logout below works and the last
  // refusal comes from the ended session, not from age.
  vi.useRealTimers();

  expect((await app.inject({ method: 'POST', url: '/api/auth/logout', headers })).statusCode).toBe(204);
  expect(await erroOf(headers.authorization)).toBe('TOKEN_NAO_CONFERE');
});

test('menus and permissions follow the user and the company', async () => {
  const menus = async (user: string, companyId: string) =>
    (await app.inject({ url: '/api/auth/menus', headers: await headersOf(user, companyId) })).json();

  expect((await menus('demo', bar)).menus).toHaveLength(21);
  const cashier = await menus('caixa', mercado);
  expect(cashier.menus).toContain('Vendas');
  expect(cashier.permissoes).not.toContain('vendas:estornar');
  expect(await menus('caixa', bar)).toMatchObject({ erro: 'EMPRESA_NAO_AUTORIZADA' });
  // An empty company header gives the cashier the same answer as naming the market, the one
  // company they have.
  expect(await menus('caixa', '')).toEqual(cashier);
});

// Plays the preflight request a browser sends by itself, which carries no token and must be
// answered without one.
test('a page loaded from a file may call with every method and header', async () => {
  const headers = { origin: 'file://', 'access-control-request-method': 'DELETE' };
  const asked = 'authorization,x-company-id,x-station-id,x-device-id,x-bypass-offline';
  const answer = await app.inject({
    method: 'OPTIONS',
    url: '/api/produtos/1',
    headers: { ...headers, 'access-control-request-headers': asked },
  });
  expect(answer.statusCode).toBe(204);
  expect(answer.headers).toMatchObject({
    'access-control-allow-origin': 'file://',
    'access-control-allow-methods': expect.stringContaining('DELETE'),
    'access-control-allow-headers': asked,
  });
});

test('what fails leaves nothing behind and answers as a refusal', async () => {
  const headers = await headersOf('demo', bar);
  const post = (numero: string) =>
    app.inject({ method: 'POST', url: '/api/teste/mesas', headers, payload: { numero } });
  // Keeps the expected error out of the test output and counts it. Of the three failures below
  // only the TypeError may be logged.
  const logged = vi.spyOn(console, 'error').mockImplementation(() => {});

  expect((await post('recusada')).json()).toMatchObject({ erro: 'NUMERO_EM_USO' });
  const broken = await post('quebrada');
  expect(broken.statusCode).toBe(500);
  // Compares the whole body, so the text of the TypeError can't slip through to the client.
  expect(broken.json()).toEqual({ erro: 'ERRO_INTERNO', mensagem: 'Erro interno do servidor.', detalhe: null });
  expect(logged).toHaveBeenCalledOnce();
  expect((await app.inject('/api/nada')).json()).toMatchObject({ erro: 'ROTA_NAO_ENCONTRADA' });
  // The demonstration's 15 tables: neither failed insert has stayed.
  expect(context.store.company(bar).count(mesas)).toBe(15);
});

test('data and sessions outlive a restart; starting afresh brings the demonstration back', async () => {
  const dataFolder = join(folder, 'dados');
  await start({ dataFolder });
  const headers = await headersOf('demo', bar);
  // Looks up context at each call, because every restart brings a new store.
  const tables = () => context.store.company(bar).count(mesas);
  const sessionStatus = async () => (await app.inject({ url: '/api/auth/user', headers })).statusCode;
  for (const { id } of context.store.company(bar).list(mesas)) context.store.company(bar).remove(mesas, id);
  // The folder still belongs to the running server, so a second one must fail while being created,
  // before it can wipe anything.
  expect(() => createServer({ dataFolder, startAfresh: true })).toThrow(
    expect.objectContaining({ code: 'SQLITE_BUSY' }),
  );

  await start({ dataFolder });
  // No tables, so a restart doesn't refill what was deleted, and the token from before still
  // works.
  expect([tables(), await sessionStatus()]).toEqual([0, 200]);

  await start({ dataFolder, startAfresh: true });
  // Starting afresh drops the sessions along with the data, so the old token gets 401.
  expect([tables(), await sessionStatus()]).toEqual([15, 401]);
});

test('the interface opens at every screen address, and a missing file is missing', async () => {
  mkdirSync(join(folder, 'interface', 'assets'), { recursive: true });
  writeFileSync(join(folder, 'interface', 'index.html'), '<html><head><title>Tolvarin</title></head></html>');
  writeFileSync(join(folder, 'interface', 'assets', 'main-1a2b.js'), 'start()');
  // The first server started before these files existed, so another one is started now that they
  // do.
  await start({ dataFolder: null });
  const get = (url: string, accept = '*/*') => app.inject({ url, headers: { accept } });

  expect((await get('/')).headers.location).toBe('/sistema/');
  expect((await get('/sistema')).headers.location).toBe('/sistema/');
  // The last address looks like a file with an extension, yet has to open the page because the
  // request accepts HTML.
  for (const address of [
    '/sistema/',
    '/sistema/index.html',
    '/sistema/comandas/mesa/3?aba=1',
    '/sistema/rastreio/a.b.c',
  ]) {
    const page = await get(address, 'text/html,*/*');
    // With the base in place, relative links resolve under /sistema/ however deep the address is.
    expect(page.body).toContain('<head><base href="/sistema/"><title>');
    expect(page.headers['cache-control']).toBe('no-cache');
  }
  // A script may be cached for good because its name changes with its content, whereas the page
  // naming it is checked each time.
  const script = await get('/sistema/assets/main-1a2b.js');
  expect([script.body, script.headers['cache-control']]).toEqual(['start()', expect.stringContaining('immutable')]);
  // Requests that don't ask for HTML get a plain 404; a page in place of a script would fail
  // confusingly.
  expect((await get('/sistema/assets/main-old.js')).statusCode).toBe(404);
  expect((await get('/sistema/logo.png')).statusCode).toBe(404);
});

test('a live message reaches only its company, and a public one only its page', async () => {
  const { token } = (await login('demo')).json();
  const heard: string[] = [];
  const listen = async (name: string, url: string) => {
    const socket: WebSocket = await app.injectWS(url);
    // Notes who heard something, not what was said.
    socket.on('message', () => heard.push(name));
  };
  await listen('bar', `/api/comandas/ws?token=${token}&empresaId=${bar}`);
  await listen('mercado', `/api/comandas/ws?token=${token}&empresaId=${mercado}`);
  await listen('mesa 1', '/api/comandas/ws/publico?mesaId=1');
  await listen('mesa 2', '/api/comandas/ws/publico?mesaId=2');
  await listen('entregas da empresa atual', `/api/delivery/ws?token=${token}`);
  const stranger = await app.injectWS('/api/comandas/ws?token=a.b.c');
  // The socket opens even with a bad token and is then closed by the server; 1008 is the WebSocket
  // code for a policy violation.
  const [code] = await new Promise<[number]>((resolve) => stranger.on('close', (...closed) => resolve([closed[0]])));
  expect(code).toBe(1008);

  const headers = await headersOf('demo');
  // The delivery socket named no company and was opened before this change, yet it must now hear
  // the bar and no longer the market.
  await app.inject({ method: 'POST', url: '/api/auth/salvar-ultima-empresa', headers, payload: { empresa_id: bar } });
  context.channels.send(bar, 'comandas', { type: 'comanda.changed', comanda_id: '1' });
  context.channels.sendPublic('comandas', { mesaId: '2' }, { type: 'cardapio.changed' });
  context.channels.send(mercado, 'delivery', { type: 'pedido_atualizado' });
  context.channels.send(bar, 'delivery', { type: 'pedido_atualizado' });
  // Messages arrive at their own pace, so the list is polled, and sorted because their order
  // doesn't matter.
  await expect.poll(() => heard.sort()).toEqual(['bar', 'entregas da empresa atual', 'mesa 2']);
});
