import { expect, test } from 'vitest';
import { sessionEndAfter } from './token-errors.ts';

test.each([
  [401, 'TOKEN_EXPIRADO', '/vendas', 'expire'],
  [401, 'TOKEN_INVALIDO', '/vendas', 'logout'],
  [401, 'TOKEN_NAO_CONFERE', 'auth/user', 'logout'],
  [403, 'TOKEN_INVALIDO', '/vendas', 'expire'],
  [401, 'SENHA_INCORRETA', 'auth/login', null],
  [401, 'TOKEN_INVALIDO', 'auth/login', null],
  [401, 'TOKEN_INVALIDO', 'auth/logout', null],
  [401, 'TOKEN_EXPIRADO', '/delivery/publico/loja/auth/me', null],
  [403, 'TOKEN_EXPIRADO', '/delivery/publico/loja/auth/me', null],
  [403, 'EMPRESA_NAO_AUTORIZADA', '/vendas', null],
  [500, 'TOKEN_INVALIDO', '/vendas', null],
])('%i %s on %s: %s', (status, erro, path, end) => {
  expect(sessionEndAfter({ status, erro, path })).toBe(end);
});
