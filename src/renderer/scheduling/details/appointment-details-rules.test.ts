/*
 * Checks that a missing country code is added, even before area code 55, and that short or absent
 * numbers give null.
 */
import { expect, test } from 'vitest';
import { customerChatLink } from './appointment-details-rules.ts';

test.each([
  ['(11) 98765-4321', 'https://wa.me/5511987654321'],
  ['+55 11 98765-4321', 'https://wa.me/5511987654321'],
  ['(55) 99876-5432', 'https://wa.me/5555998765432'],
  ['98765-4321', null],
  [null, null],
])('the conversation with %s', (phone, link) => {
  expect(customerChatLink(phone)).toBe(link);
});
