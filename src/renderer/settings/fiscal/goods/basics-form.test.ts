/*
 * Checks how typed basics and a typed CSC become the body to save, and when the basics count as
 * changed. The basics cases share one company and a stored record that has a reserve series and a
 * percentage but no main series.
 */
import { expect, test } from 'vitest';
import { basicsBody, basicsValuesOf, cscBody, differsFromStored } from './basics-form.ts';

const company = { id: 'loja', nome: 'Loja', regime_tributario: 'lucro_presumido' };
const stored = { inscricao_estadual: '110', serie_nfce_reserva: '2', percentual_imposto_aproximado: 18.5 };
const setup = { company, stored };

// In the last row '18,50' equals the stored 18.5, the empty series falls back to '1' and the blank
// text trims to nothing, so no field differs.
test.each([
  [{ serie_nfce: '7' }, true],
  [{ serie_nfce_reserva: '' }, true],
  [{ percentual_imposto_aproximado: '19' }, true],
  [{ percentual_imposto_aproximado: '18,50', serie_nfce: '', informacoes_complementares: ' ' }, false],
])('%o is a change: %s', (typed, isChange) => {
  expect(differsFromStored({ ...basicsValuesOf(setup), ...typed }, setup)).toBe(isChange);
});

test("the first use offers the register's IE as a change, and keeps the company's regime", () => {
  const first = { company, stored: {} };
  const values = basicsValuesOf(first, '244');
  expect(values).toMatchObject({ inscricao_estadual: '244', regime_tributario: 'lucro_presumido' });
  expect(differsFromStored(values, first)).toBe(true);
});

test('an empty field travels only to erase what is stored', () => {
  const empty = { ...basicsValuesOf({ company, stored: {} }), serie_nfce: '' };
  const erasing = { serie_nfce: '1', serie_nfce_reserva: '', percentual_imposto_aproximado: null };
  expect(basicsBody(empty, stored)).toMatchObject(erasing);
  // `JSON.stringify` drops undefined fields, so this looks at what would travel, not at the
  // object's keys.
  expect(JSON.stringify(basicsBody(empty, {}))).not.toMatch(/reserva|percentual/);
});

// Thirty-five characters fail on length and 'G' is no hex digit; an empty code is not half-typed,
// so its id travels alone.
test.each([
  ['A'.repeat(36), { csc_id: '2', csc_codigo: 'A'.repeat(36) }],
  ['', { csc_id: '2' }],
  ['A'.repeat(35), {}],
  ['G'.repeat(36), {}],
])('of the CSC "%s" travels %o', (csc_codigo, body) => {
  expect(cscBody({ csc_id: '2', csc_codigo })).toEqual(body);
});
