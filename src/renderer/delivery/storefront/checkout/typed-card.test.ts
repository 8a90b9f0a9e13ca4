import { expect, test } from 'vitest';
import { cardDataOf } from './typed-card.ts';

const typed = {
  holderName: ' Marina Souza ',
  cardNumber: '4111 1111 1111 1111',
  expiryMonth: '07',
  expiryYear: '2028',
  ccv: '123',
};

test('a card goes out as digits, with two for the year', () => {
  const card = { holder_name: 'MARINA SOUZA', number: '4111111111111111', expiry_month: '07', expiry_year: '28' };
  expect(cardDataOf(typed)).toEqual({ ...card, ccv: '123' });
  expect(cardDataOf({ ...typed, expiryYear: '28' })).toEqual({ ...card, ccv: '123' });
});

test.each([
  { holderName: ' ' },
  { cardNumber: '4111 1111 1111' },
  { expiryMonth: '7' },
  { expiryYear: '8' },
  { ccv: '12' },
])('a card with %o is not whole', (changes) => {
  expect(cardDataOf({ ...typed, ...changes })).toBeNull();
});
