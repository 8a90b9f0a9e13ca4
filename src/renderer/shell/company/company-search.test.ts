import { expect, test } from 'vitest';
import type { Empresa } from '../../data/company/empresa-record.ts';
import { matchingCompanies } from './company-search.ts';

const companies = [
  { nome: 'Mercado', cnpj: '90410827000166' },
  { nome: 'Bar', cnpj: '90.773.341/0001-92' },
] as Empresa[];

test.each([
  ['90.410.827/0001', ['Mercado']],
  ['90773341', ['Bar']],
  ['bar 1', []],
])('"%s" finds %j', (typed, found) => {
  expect(matchingCompanies(companies, typed).map(({ nome }) => nome)).toEqual(found);
});
