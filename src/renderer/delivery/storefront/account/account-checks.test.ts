import { expect, test } from 'vitest';
import { authFailure, credentialsError, profileToSave } from './account-checks.ts';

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

const known = { nome: 'Ana', telefone: '19998765432', email: 'ana@exemplo.com.br', cpf: '52998224725' };

test.each([
  [{ nome: ' Ana Lima ' }, { nome: 'Ana Lima' }],
  [{ nome: ' ' }, {}],
  [{ telefone: '(19) 9987' }, {}],
  [{ telefone: '(19) 91234-5678' }, { telefone: '(19) 91234-5678' }],
  [{ cpf: '11.222.333/0001-81' }, {}],
  [{ cpf: '529.982.247-2' }, {}],
  [{ cpf: '' }, { cpf: '' }],
])('typing %o changes of the profile %o', (typed, changes) => {
  const stored = { ...known, telefone: '(19) 99876-5432', cpf: '529.982.247-25' };
  expect(profileToSave({ ...known, ...typed }, known)).toEqual({ ...stored, ...changes });
});
