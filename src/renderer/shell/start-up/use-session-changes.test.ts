import { expect, test } from 'vitest';
import { leavesSession } from './use-session-changes.ts';

const rita = JSON.stringify({ id: '1', nome: 'Rita' });
const ritaRenamed = JSON.stringify({ id: '1', nome: 'Rita Souza' });
const bianca = JSON.stringify({ id: '2', nome: 'Bianca' });

test.each([
  ['companyId', 'bar', 'mercado', true],
  ['companyId', 'bar', null, true],
  ['user', rita, bianca, true],
  ['user', rita, null, true],
  ['user', rita, ritaRenamed, false],
  ['token', 'a', 'b', false],
  ['sidebar_collapsed', null, 'true', false],
  [null, null, null, true],
])('another window changes %s from %s to %s', (key, oldValue, newValue, leaves) => {
  expect(leavesSession({ key, oldValue, newValue })).toBe(leaves);
});
