/*
 * Checks when a written phone number gets a country code put in front, on Brazilian numbers by
 * default and on one foreign code.
 */
import { expect, test } from 'vitest';
import { toE164Phone, whatsappChatLink } from './international-phone.ts';

test.each([
  ['(11) 98765-4321', '+5511987654321'],
  ['011987654321', '+5511987654321'],
  ['1134567890', '+551134567890'],
  ['5511987654321', '+5511987654321'],
  // A mobile in Rio Grande do Sul, whose area code is 55.
  ['(55) 99765-4321', '+5555997654321'],
  ['5532221234', '+555532221234'],
  ['98765432', '+5598765432'],
  ['9876543', '+9876543'],
  ['', '+'],
])('the phone number %s is %s', (phone, international) => {
  expect(toE164Phone(phone)).toBe(international);
});

test('another country code counts as present from eleven digits on', () => {
  // Eleven digits that begin with 351 count as complete and gain only the plus; the nine digits of
  // the second number don't begin with it, so +351 goes in front.
  expect([toE164Phone('35191234567', '+351'), toE164Phone('912345678', '+351')]).toEqual([
    '+35191234567',
    '+351912345678',
  ]);
});

test('the WhatsApp link names the country without a plus sign', () => {
  expect(whatsappChatLink('(55) 99765-4321')).toBe('https://wa.me/5555997654321');
});
