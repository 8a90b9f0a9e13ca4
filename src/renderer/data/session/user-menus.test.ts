import { AxiosError, type AxiosResponse } from 'axios';
import { afterEach, expect, test, vi } from 'vitest';
import { answerCalls } from '../../../../testing/server-answers.ts';
import { buscarMenusUsuario, type UserMenus } from './user-menus.ts';

const known: UserMenus = { menus: ['Vendas'], permissoes: ['vendas:estornar'] };

afterEach(() => vi.unstubAllGlobals());

test.each<[string, number | null, () => Promise<UserMenus>, boolean]>([
  ['does not answer', null, async () => known, true],
  ['is in trouble', 503, async () => known, true],
  ['has withdrawn the access', 403, async () => known, false],
  ['is away and the host knows nothing', null, async () => ({ menus: [], permissoes: [] }), false],
  ['is away and the host fails too', null, () => Promise.reject(new Error('Banco travado.')), false],
])('the permissions of a station whose server %s', async (_case, status, getUserMenus, areKept) => {
  const failure = new AxiosError('', '', undefined, null, status ? ({ status } as AxiosResponse) : undefined);
  answerCalls(failure);
  const session: Record<string, string> = { user: '{"id":"ana","nome":"Ana"}', companyId: 'loja' };
  vi.stubGlobal('localStorage', { getItem: (key: string) => session[key] });
  vi.stubGlobal('tolvarinDesktop', { getUserMenus });
  expect(await buscarMenusUsuario().catch((error) => error)).toBe(areKept ? known : failure);
});
