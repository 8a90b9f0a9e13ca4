import { existsSync, mkdtempSync, readdirSync, rmSync } from 'node:fs';
import { createServer, type Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { setDatabaseFolder } from '../../db/database.ts';
import { serverOrigin } from '../../settings.ts';
import { lerImagemCache, resolverUrlAbsoluta } from './cached-image.ts';
import { precacheImagensDeReadModels, precacheImagensDeTables } from './precache-imagens.ts';

let folder: string;
let server: Server;
let origin: string;
let requests: string[];

beforeEach(async () => {
  folder = mkdtempSync(join(tmpdir(), 'tolvarin-imagens-'));
  setDatabaseFolder(folder);
  requests = [];
  server = createServer(({ url = '' }, response) => {
    requests.push(url);
    response.writeHead(url === '/sumiu.png' ? 404 : 200).end(`foto ${url}`);
  });
  await new Promise<void>((listening) => server.listen(0, '127.0.0.1', listening));
  origin = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
});

afterEach(() => {
  server.close();
  rmSync(folder, { recursive: true });
  vi.restoreAllMocks();
});

test('pictures of products, combos and companies are kept once', async () => {
  const warn = vi.spyOn(console, 'warn').mockReturnValue();
  const picture = (name: string) => ({ url_imagem: `${origin}/${name}` });
  const readModels = {
    'GET /produtos': { data: [picture('a.png'), picture('sumiu.png'), picture('a.png'), { url_imagem: null }, null] },
    'GET /produtos/combos': [picture('b.png')],
    'GET /clientes': [picture('c.png')],
  };
  await precacheImagensDeReadModels(readModels);
  await precacheImagensDeTables({ empresa: [{ url_logo: `${origin}/logo.png` }, { url_logo: `${origin}/a.png` }] });

  expect(requests.toSorted()).toEqual(['/a.png', '/b.png', '/logo.png', '/sumiu.png']);
  expect(warn.mock.calls).toEqual([
    ['[imagensCacheService] falha ao cachear', `${origin}/sumiu.png:`, `HTTP 404 ao baixar ${origin}/sumiu.png`],
  ]);
  expect(readdirSync(join(folder, 'imagens-cache', 'produtos'))).toHaveLength(3);
  expect(await lerImagemCache(`${origin}/a.png`)).toEqual({
    found: true,
    dataUrl: `data:image/jpeg;base64,${Buffer.from('foto /a.png').toString('base64')}`,
  });
  expect(await lerImagemCache(`${origin}/sumiu.png`)).toEqual({ found: false });
});

test('without pictures there is no folder', async () => {
  await precacheImagensDeReadModels({ 'GET /clientes': [{ url_imagem: '/a.png' }] });
  await precacheImagensDeTables({ produtos: [{ url_logo: '/a.png' }] });
  expect(existsSync(join(folder, 'imagens-cache'))).toBe(false);
});

test.each([
  ['/api/uploads/x.jpg', `${serverOrigin}/api/uploads/x.jpg`],
  ['api/uploads/x.jpg', `${serverOrigin}/api/uploads/x.jpg`],
  ['HTTPS://fotos.com/x.jpg', 'HTTPS://fotos.com/x.jpg'],
  ['DATA:image/png;base64,AA', null],
  ['', null],
  [undefined, null],
])('the picture %j is that of %j', (address, absolute) => {
  expect(resolverUrlAbsoluta(address)).toBe(absolute);
});
