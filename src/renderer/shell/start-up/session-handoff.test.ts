import { expect, test } from 'vitest';
import { readAuthHandoff } from './session-handoff.ts';

const user = { id: '7', nome: 'Conceição', papel: 'proprietario' };
const token = 'eyJh-b_.eyJj.Zg_-';

test('reads a login out of the address', () => {
  expect(readAuthHandoff(address({ token, user, companyId: 'loja', deviceId: 'd1' }))).toEqual({
    token,
    user,
    companyId: 'loja',
    deviceId: 'd1',
  });
  expect(readAuthHandoff(address({ token, usuario: user, ultima_empresa_id: 'bar' }))).toMatchObject({
    user,
    companyId: 'bar',
  });
});

test.each([
  ['no parameter', '?x=1'],
  ['no base64', '?auth=%%%'],
  ['no JSON', `?auth=${btoa('oi')}`],
  ['the token of a login without a connection', address({ token: 'tnleqjo-efohwfy-dsxrolh', user })],
  ['no token', address({ user })],
  ['no user', address({ token })],
  ['a user without a name', address({ token, user: { id: '7' } })],
  ['an id that is neither text nor number', address({ token, user: { ...user, id: {} } })],
  ['a name that is no text', address({ token, user: { ...user, nome: ['Conceição'] } })],
  ['a role that is no text', address({ token, user: { ...user, papel: 1 } })],
  ['a company that is no text', address({ token, user, companyId: {} })],
])('takes nothing from %s', (_what, search) => {
  expect(readAuthHandoff(search)).toBeNull();
});

function address(payload: object): string {
  return `?auth=${Buffer.from(JSON.stringify(payload)).toString('base64url')}`;
}
