import { onlyDigits } from '../../../data/digits.ts';

export const digitsUpTo = (length: number) => (typed: string) => onlyDigits(typed).slice(0, length);

export const decimalCharacters = (typed: string) => typed.replace(/[^\d.,]/g, '');
