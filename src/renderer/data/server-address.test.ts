import { expect, test } from 'vitest';
import {
  buildWebSocketUrl,
  getApiOrigin,
  publicSiteBaseUrl,
  toAbsoluteAssetUrl,
  toRelativeAssetUrl,
} from './server-address.ts';

const origin = getApiOrigin();

test.each([
  ['/uploads/a.png', `${origin}/uploads/a.png`],
  ['uploads/a.png', `${origin}/uploads/a.png`],
  ['HTTPS://fotos.exemplo.com.br/a.png', 'HTTPS://fotos.exemplo.com.br/a.png'],
  ['data:image/png;base64,AA', 'data:image/png;base64,AA'],
  ['', ''],
  [null, null],
])('the picture %s is found at %s', (stored, address) => {
  expect(toAbsoluteAssetUrl(stored)).toBe(address);
});

test.each([
  [`${origin}/uploads/a.png`, '/uploads/a.png'],
  [origin, '/'],
  [`${origin}1/uploads/a.png`, `${origin}1/uploads/a.png`],
  ['/uploads/a.png', '/uploads/a.png'],
  [undefined, undefined],
])('the address %s is stored as %s', (address, stored) => {
  expect(toRelativeAssetUrl(address)).toBe(stored);
});

test.each([
  ['https://loja.exemplo.com.br/sistema/', 'wss://loja.exemplo.com.br/api/ws'],
  ['http://192.168.0.10:3000/sistema/', 'ws://192.168.0.10:3000/api/ws'],
  ['http://localhost:3001/sistema/', origin.replace('http', 'ws').concat('/api/ws')],
  ['file:///C:/Tolvarin/index.html', origin.replace('http', 'ws').concat('/api/ws')],
])('a page at %s opens its channel at %s', (page, channel) => {
  expect(buildWebSocketUrl('api/ws', new URL(page))).toBe(channel);
});

test.each([
  ['https://loja.exemplo.com.br/sistema/catalogo', 'https://loja.exemplo.com.br'],
  ['file:///C:/Tolvarin/index.html#/catalogo', origin],
])('the page %s hands out public links of %s', (page, base) => {
  expect(publicSiteBaseUrl(new URL(page))).toBe(base);
});
