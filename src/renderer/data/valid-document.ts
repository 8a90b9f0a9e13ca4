import { isValidCnpj } from './cnpj.ts';
import { onlyDigits } from './digits.ts';

/** For a document that may be left out. */
export function isValidCpfCnpjOrEmpty(text: string): boolean {
  return onlyDigits(text) === '' || isValidCpf(text) || isValidCnpj(text);
}

/** Whether the check digits, the last two, belong to the others. */
function isValidCpf(text: string): boolean {
  const digits = onlyDigits(text);
  if (digits.length !== 11 || /^(.)\1+$/.test(digits)) return false;
  return [9, 10].every((count) => cpfCheckDigit(digits.slice(0, count)) === Number(digits[count]));
}

function cpfCheckDigit(digits: string): number {
  const sum = [...digits].reduce((total, digit, index) => total + Number(digit) * (digits.length + 1 - index), 0);
  return ((sum * 10) % 11) % 10;
}
