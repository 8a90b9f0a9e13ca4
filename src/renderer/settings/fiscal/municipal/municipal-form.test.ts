/*
 * Pins how a typed ISS percentage becomes a fraction, with null standing for a rate that the form
 * refuses.
 */
import { expect, test } from 'vitest';
import { checkMunicipal, municipalValuesOf } from './municipal-form.ts';

test.each([
  ['2,9', 0.029],
  ['5.5,5', null],
  ['150', 1.5],
  ['0', null],
  [',', null],
])('an ISS rate typed as %s', (aliquota_iss, fraction) => {
  const { body, errors } = checkMunicipal({ ...municipalValuesOf({}), aliquota_iss });
  expect(errors.aliquota_iss ? null : body.aliquota_iss).toBe(fraction);
});
