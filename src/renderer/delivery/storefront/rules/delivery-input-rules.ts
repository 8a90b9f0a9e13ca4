import { onlyDigits } from '../../../data/digits.ts';
import { maskCnpjInput, maskCpf } from '../../../data/input-masks.ts';

/** (19) 99876-5432, growing digit by digit. A country code and a 0 before the area code are left out. */
export function maskDeliveryPhone(typed: string): string {
  const digits = onlyDigits(typed.trim().replace(/^\+\s*55/, ''))
    // 55 is also an area code, where mobile numbers go on with a 9.
    .replace(/^0*(55(?=[1-8]\d{9}|\d{11}))?0*/, '');
  if (digits.length < 3) return digits;
  const [area, first, second] = [digits.slice(0, 2), digits.slice(2, 7), digits.slice(7, 11)];
  return `(${area}) ${first}${second && `-${second}`}`;
}

/** A CPF up to eleven digits, then a CNPJ. */
export function maskDeliveryDocument(typed: string): string {
  return onlyDigits(typed).length > 11 ? maskCnpjInput(typed) : maskCpf(typed);
}
