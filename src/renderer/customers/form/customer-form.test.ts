import { expect, test } from 'vitest';
import { changedFields } from '../../shell/form/changed-fields.ts';
import { normalizeCliente } from '../cliente-record.ts';
import type { RegisteredCompany } from '../lookup-cnpj.ts';
import { capitalizeWords } from './capitalize-words.ts';
import { type CustomerFormData, customerBody, customerFormOf, nameError, withCompany } from './customer-form.ts';

const empty = customerFormOf();

test.each<[Partial<CustomerFormData>, string | null]>([
  [{ nome: '  ' }, 'Nome do cliente é obrigatório.'],
  [{ tipo_cliente: 'PJ' }, 'Razão Social é obrigatória.'],
  [{ nome: 'Lia' }, null],
])('the name of %o: %s', (typed, error) => {
  expect(nameError({ ...empty, ...typed })).toBe(error);
});

test.each<[Partial<CustomerFormData>, object]>([
  [{}, { limite_devedor: 0, saldo_credito: 0, prazo_vencimento: 0 }],
  [
    { saldo_credito: 1250, prazo_vencimento: '15.9' },
    { saldo_credito: 12.5, prazo_vencimento: 15 },
  ],
])('the credit fields %o are sent as %o', (typed, numbers) => {
  expect(customerBody({ ...empty, ...typed })).toMatchObject(numbers);
});

test.each<[Partial<CustomerFormData>, object]>([
  [{}, {}],
  [
    { cpf: '', email: '' },
    { cpf: null, email: '' },
  ],
  [
    { limite_devedor: null, permitir_fiado_links_publicos: false },
    { limite_devedor: 0, permitir_fiado_links_publicos: false },
  ],
])('an edit of %o changes %o', (typed, sent) => {
  const opened = customerFormOf(
    normalizeCliente({
      id: '1',
      nome: 'Lia',
      cpf: '90010060510',
      email: 'lia@exemplo.com.br',
      data_nascimento: '1991-03-14T00:00:00.000Z',
      limite_devedor: 300.1,
      saldo_credito: 12.5,
      permitir_fiado_links_publicos: true,
    }),
  );
  const changes = changedFields(customerBody(opened), customerBody({ ...opened, ...typed }));
  expect(changes).toStrictEqual(sent);
});

test('a registered company fills only the empty fields of its own CNPJ', () => {
  const company = { cnpj: '90.410.827/0001-66', razao_social: 'MIRANTE LTDA', nome_fantasia: 'Mirante', email: null };
  const found = { ...company, telefone: '1932520100' } as RegisteredCompany;
  const typed = { ...empty, cnpj: '90410827000166', nome: ' ', telefone: '19 99999-0000' };
  expect(withCompany(typed, found)).toEqual({ ...typed, nome: 'MIRANTE LTDA', nome_fantasia: 'Mirante' });
  expect(withCompany({ ...typed, cnpj: '90825519000100' }, found).nome_fantasia).toBe('');
});

test.each([
  ['rua são josé', 'Rua São José'],
  ["ÁGUA d'oeste-sul 2a", "Água D'Oeste-Sul 2a"],
])('"%s" is written "%s"', (typed, text) => {
  expect(capitalizeWords(typed)).toBe(text);
});
