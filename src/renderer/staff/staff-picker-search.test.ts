import { expect, test } from 'vitest';
import type { Colaborador } from './colaborador-record.ts';
import { findStaff, staffCountText } from './staff-picker-search.ts';

const staff: Colaborador[] = [
  { id: '1', nome: 'Ana Souza', email: 'ana@loja.com', cpf: '123.456.789-09', url_imagem_perfil: '' },
  { id: '2', nome: 'Bruno Anastácio', email: 'bruno@loja.com', cpf: null, url_imagem_perfil: '' },
  { id: '3', nome: 'Carla', email: 'carla@loja.com', cpf: '98765432100', url_imagem_perfil: '', bloqueado: true },
];

test.each([
  ['', ['1', '2', '3']],
  ['ANA', ['1', '2']],
  [' anastacio', ['2']],
  ['456.789', ['1']],
  ['456789', []],
  ['carla@', ['3']],
])('the search %j finds %j', (search, ids) => {
  expect(findStaff(staff, search).map(({ id }) => id)).toEqual(ids);
});

test.each([
  [3, '', '3 colaboradores disponíveis'],
  [1, '', '1 colaborador disponível'],
  [1, 'ana', '1 colaborador encontrado'],
  [2, 'ana', '2 colaboradores encontrados'],
])('%i with the search %j reads "%s"', (count, search, text) => {
  expect(staffCountText(count, search)).toBe(text);
});
