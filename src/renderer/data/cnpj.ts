/*
 * Works out both check digits of a CNPJ anew from its first twelve digits and compares the whole
 * number with the result.
 */
import { onlyDigits } from './digits.ts';

/** Whether the check digits, the last two, belong to the others. */
export function isValidCnpj(text: string): boolean {
  const digits = onlyDigits(text);
  // Fourteen zeros would otherwise pass, since both sums and so both check digits come to 0.
  if (digits.length !== 14 || /^(.)\1+$/.test(digits)) return false;
  const body = digits.slice(0, 12);
  const first = checkDigit(body, 5);
  return digits === body + first + checkDigit(body + first, 6);
}

function checkDigit(digits: string, startWeight: number): number {
  let weight = startWeight;
  let sum = 0;
  for (const digit of digits) {
    sum += Number(digit) * weight;
    // The weights run down to 2 and start again at 9: 123456780001 from weight 5 sums to 222,
    // which leaves 2 and gives the digit 9.
    weight = weight === 2 ? 9 : weight - 1;
  }
  const rest = sum % 11;
  return rest < 2 ? 0 : 11 - rest;
}
