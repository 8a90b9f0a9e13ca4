import { expect, test } from 'vitest';
import { emptyCompanyForm, isCompanyFormChanged, normalizeCompanyForm, validateCompanyForm } from './company-form.ts';

test('a new form lacks everything required but its tax regime', () => {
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

test('blanks around a text are no change; another amount or logo is', () => {
  const form = { ...emptyCompanyForm(), nome: 'Sabiá', faturamento_mensal_centavos: 100 };
  const saved = normalizeCompanyForm(form);
  expect(isCompanyFormChanged({ ...form, nome: ' Sabiá ' }, saved)).toBe(false);
  expect(isCompanyFormChanged({ ...form, faturamento_mensal_centavos: 101 }, saved)).toBe(true);
  expect(isCompanyFormChanged(form, saved, '/logo.jpg')).toBe(true);
  expect(isCompanyFormChanged(form, null)).toBe(true);
});
