import { isValidCnpj } from '../../../data/cnpj.ts';
import { onlyDigits } from '../../../data/digits.ts';
import { maskCnpjInput, maskCpf } from '../../../data/input-masks.ts';

/** (19) 99876-5432, growing digit by digit. Browsers fill in the country as well. */
export function maskDeliveryPhone(typed: string): string {
  const digits = onlyDigits(typed.trim().replace(/^\+\s*55/, ''));
  if (digits.length < 3) return digits;
  const [area, first, second] = [digits.slice(0, 2), digits.slice(2, 7), digits.slice(7, 11)];
  return `(${area}) ${first}${second && `-${second}`}`;
}

/** A CPF up to eleven digits, then a CNPJ. */
export function maskDeliveryDocument(typed: string): string {
  return onlyDigits(typed).length > 11 ? maskCnpjInput(typed) : maskCpf(typed);
}

/** Whether the check digits, the last two, belong to the others. */
export function isValidCpf(text: string): boolean {
  const digits = onlyDigits(text);
  if (digits.length !== 11 || /^(.)\1+$/.test(digits)) return false;
  return [9, 10].every((count) => cpfCheckDigit(digits.slice(0, count)) === Number(digits[count]));
}

function cpfCheckDigit(digits: string): number {
  const sum = [...digits].reduce((total, digit, index) => total + Number(digit) * (digits.length + 1 - index), 0);
  return ((sum * 10) % 11) % 10;
}

/** For a document that may be left out. */
export function isValidCpfCnpjOrEmpty(text: string): boolean {
  return onlyDigits(text) === '' || isValidCpf(text) || isValidCnpj(text);
}
