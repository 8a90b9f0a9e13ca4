import { AxiosError, type AxiosResponse } from 'axios';
import { expect, test } from 'vitest';
import { classifyLoginError, type LoginFailure, loginAttemptsWarning, loginFailure } from './login-errors.ts';

test.each([
  ['Usuário não encontrado.', 'Usuário não encontrado'],
  ['Senha incorreta para login offline.', 'Senha incorreta'],
  ['Usuário inativo.', 'Usuário inativo'],
  ['Usuário bloqueado.', 'Usuário bloqueado'],
  ['Muitas tentativas. Aguarde 15 minutos.', 'Muitas tentativas'],
  ['Erro ao conectar ao servidor', 'Erro no servidor'],
  ['Network Error', 'Erro no servidor'],
  ['Token ausente', 'Erro de autenticação'],
  ['Licença vencida', 'Erro ao fazer login'],
])('%s is shown as "%s"', (message, title) => {
  expect(classifyLoginError(message).title).toBe(title);
});

test('the same refused credentials lead to a warning before the block', () => {
  const wrongPassword = refusal(401, { mensagem: 'Senha incorreta.' });
  const unknownUser = refusal(401, { mensagem: 'Usuário não encontrado.' });
  const warnings = failures(Array(11).fill(wrongPassword)).map(({ repeated }) => loginAttemptsWarning(repeated));
  expect(warnings.map((warning) => warning?.match(/Restam (\d+)/)?.[1])).toEqual([
    ...Array(6).fill(undefined),
    '3',
    '2',
    '1',
    undefined,
    undefined,
  ]);

  const mixed = [wrongPassword, wrongPassword, unknownUser, refusal(500, {}), wrongPassword];
  expect(failures(mixed).map(({ repeated }) => repeated)).toEqual([1, 2, 1, 0, 1]);
  const blocked = refusal(429, { mensagem: 'Senha incorreta muitas vezes.' });
  expect(failures([wrongPassword, blocked, wrongPassword]).map(({ repeated }) => repeated)).toEqual([1, 0, 1]);
});

test.each([
  [refusal(400, { message: 'Corpo inválido' }), 'Corpo inválido'],
  [new Error('Login offline indisponível.'), 'Login offline indisponível.'],
  [undefined, 'Erro ao conectar ao servidor'],
])('says why: %#', (error, message) => {
  expect(loginFailure(error, null).message).toBe(message);
});

function failures(errors: unknown[]): LoginFailure[] {
  let last: LoginFailure | null = null;
  return errors.map((error) => {
    last = loginFailure(error, last);
    return last;
  });
}

function refusal(status: number, data: object): AxiosError {
  return new AxiosError('', '', undefined, null, { status, data } as AxiosResponse);
}
