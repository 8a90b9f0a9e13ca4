import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { OFFLINE_TOKEN } from '../../data/session/session.ts';
import { connectionBadge, isPathBlockedOffline } from './offline-availability.ts';

let token: string;

beforeEach(() => {
  token = 'token';
  vi.stubGlobal('localStorage', { getItem: () => token });
});

afterEach(() => vi.unstubAllGlobals());

test('a browser opens every screen, whatever the connection', () => {
  expect(isPathBlockedOffline('/relatorios', false)).toBe(false);
  expect(connectionBadge(false).label).toBe('Online');
});

test.each([
  ['/', false],
  ['/produtos', false],
  ['/orcamentos/novo', false],
  ['/configuracoes/empresa', false],
  ['/ordens-servico/criar', false],
  ['/relatorios', true],
  ['/Relatorios/', true],
  ['/agendamento', true],
  ['/caixa/fechamento', true],
])('without the server, the desktop edition refuses %s: %s', (path, blocked) => {
  vi.stubGlobal('tolvarinDesktop', {});
  expect(isPathBlockedOffline(path, false)).toBe(blocked);
  expect(isPathBlockedOffline(path, true)).toBe(false);
  token = OFFLINE_TOKEN;
  expect(isPathBlockedOffline(path, true)).toBe(blocked);
});

test('the desktop edition names its connection', () => {
  vi.stubGlobal('tolvarinDesktop', {});
  expect([connectionBadge(true), connectionBadge(false)].map(({ label }) => label)).toEqual(['Online', 'Offline']);
  token = OFFLINE_TOKEN;
  expect(connectionBadge(true).label).toBe('Sessao off');
});
