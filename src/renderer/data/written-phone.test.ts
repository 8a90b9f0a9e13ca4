import { expect, test } from 'vitest';
import { writtenPhone } from './written-phone.ts';

test.each([
  ['+551932520141', '(19) 3252-0141'],
  ['55991200417', '(55) 99120-0417'],
  ['(19) 99120-0417', '(19) 99120-0417'],
  ['0800 705 1234', '0800 705 1234'],
  ['+12125550123', '+12125550123'],
  ['3252-0141 ramal 12', '3252-0141 ramal 12'],
])('%s is written as %s', (phone, written) => {
  expect(writtenPhone(phone)).toBe(written);
});
