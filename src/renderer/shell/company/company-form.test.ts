/*
 * Checks which required fields an unfilled form reports.
 */
import { expect, test } from 'vitest';
import { emptyCompanyForm, validateCompanyForm } from './company-form.ts';

test('a new form lacks everything required but its tax regime', () => {
  // A name of blanks counts as missing. The order is that of `requiredFields`.
  expect(Object.keys(validateCompanyForm({ ...emptyCompanyForm(), nome: '  ' }))).toEqual([
    'nome',
    'cnpj',
    'telefone',
    'email',
    'rua',
    'bairro',
    'cep',
    'cidade_id',
    'faturamento_mensal_centavos',
  ]);
});
