import { expect, test } from 'vitest';
import { authFailure, credentialsError } from './account-checks.ts';

test.each([
  ['cadastro', '', '', '', 'Preencha os campos nome, telefone, senha para continuar.'],
  ['cadastro', 'Ana', '(19) 99876-5432', ' ', 'Preencha o campo senha para continuar.'],
  ['cadastro', 'Ana', '(19) 99876-5432', 'abcde', 'Use uma senha de 6 a 72 caracteres.'],
  ['cadastro', 'Ana', '(19) 99876-5432', 'a'.repeat(73), 'Use uma senha de 6 a 72 caracteres.'],
  ['login', '', '', '', 'Preencha os campos telefone, senha para continuar.'],
  ['login', '', '(19) 99876-5432', 'abcde', ''],
] as const)('%s as "%s", "%s", "%s" is told "%s"', (modo, nome, telefone, senha, message) => {
  expect(credentialsError({ modo, nome, telefone, senha })).toBe(message);
});

test.each([
  ['Já existe uma conta delivery com este telefone.', 'Essa conta já existe', true],
  ['Telefone ou senha inválidos.', 'Não foi possível entrar', true],
  ['Tente novamente em instantes.', 'Não foi possível autenticar', false],
])('"%s" is headed "%s"', (message, title, offersReset) => {
  expect(authFailure(message)).toEqual({ title, offersReset });
});
