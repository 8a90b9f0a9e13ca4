/*
 * Changes one field at a time in a set of right answers and checks both the test for completeness
 * and the validation.
 */
import { expect, test } from 'vitest';
import { type CompanyAnswers, isCompanyFilledIn, validateCompanyAnswers } from './company-answers.ts';

/**
 * Must pass both checks as it stands, spaces around the e-mail included; otherwise the rows below
 * would report errors they did not cause.
 */
const answers: CompanyAnswers = {
  nomeEmpresa: 'Sabiá Lanches Ltda',
  nomeFantasia: 'Sabiá Lanches',
  cnpj: '12.345.678/0001-95',
  regimeTributario: 'mei',
  telefone: '(16) 3333-4444',
  email: ' ola@sabia.example ',
  faturamentoMensal: 4_500_000,
  cep: '01310-100',
  rua: 'Rua das Flores, 12',
  bairro: 'Centro',
  estado: { id: '35', codigo_uf: 'SP', nome: 'São Paulo' },
  cidade: { id: '1', nome: 'Franca' },
};

// "wrong" is filled in but refused, such as a CEP with 7 digits; "missing" does not even count as
// filled in, such as a telephone with 9 digits.
test.each<[Partial<CompanyAnswers>, 'right' | 'wrong' | 'missing']>([
  [{ cnpj: '11222333000181' }, 'right'],
  [{ cnpj: '33.000.167/0001-01' }, 'right'],
  [{ cnpj: '12.345.678/0001-90' }, 'wrong'],
  [{ cnpj: '00.000.000/0000-00' }, 'wrong'],
  [{ cnpj: '12.345.678/0001-9' }, 'wrong'],
  [{ email: 'ola@sabia' }, 'wrong'],
  [{ email: 'ola @sabia.example' }, 'wrong'],
  [{ cep: '01310-10' }, 'wrong'],
  [{ faturamentoMensal: 0 }, 'wrong'],
  [{ telefone: '(16) 3333-444' }, 'missing'],
  [{ bairro: ' ' }, 'missing'],
  [{ cidade: null }, 'missing'],
])('%j is %s', (change, verdict) => {
  const changed = { ...answers, ...change };
  expect(isCompanyFilledIn(changed)).toBe(verdict !== 'missing');
  // A missing answer has to give an error too, and no field but the changed one may have any.
  expect(Object.keys(validateCompanyAnswers(changed))).toEqual(verdict === 'right' ? [] : Object.keys(change));
});
