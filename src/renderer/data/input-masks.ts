import { onlyDigits } from './digits.ts';

/** 123.456.789-01; what is still missing stays blank between the punctuation. */
export function formatCpf(typed: string): string {
  const digits = onlyDigits(typed).slice(0, 11).padEnd(11);
  return digits.replace(/(.{3})(.{3})(.{3})(.{2})/, '$1.$2.$3-$4').trim();
}

/** 123.456.789-01, growing digit by digit. */
export function maskCpf(typed: string): string {
  return fillPattern('###.###.###-##', typed);
}

/** 12.345.678/0001-95, growing digit by digit. */
export function maskCnpjInput(typed: string): string {
  return fillPattern('##.###.###/####-##', typed);
}

/** 01310-100, growing digit by digit. */
export function maskCep(typed: string): string {
  return fillPattern('#####-###', typed);
}

function fillPattern(pattern: string, typed: string): string {
  const digits = [...onlyDigits(typed)];
  return pattern.replace(/#/g, () => digits.shift() ?? '').replace(/\D+$/, '');
}

/** 01310-100 */
export function formatCep(typed: string): string {
  const digits = onlyDigits(typed).slice(0, 8).padEnd(8);
  return digits.replace(/(.{5})(.{3})/, '$1-$2').trim();
}

/**
 * (11) 3456-7890 or (11) 98765-4321, growing digit by digit. A country code before a whole number is left out, and so is a 0
 * before the area code.
 */
export function formatPhoneBr(typed: string): string {
  const digits = onlyDigits(typed)
    .replace(/^55(?=\d{10})/, '')
    .replace(/^0(?=[1-9]{2})/, '');
  const [, area = '', first = '', second = ''] =
    (digits.length > 10 ? /^(..)(.{5})(.{4})/ : /^(.{0,2})(.{0,4})(.*)$/).exec(digits) ?? [];
  if (!area) return '';
  return `(${area}${area.length === 2 ? ')' : ''}${first && ` ${first}`}${second && `-${second}`}`;
}
