import { onlyDigits } from '../../../data/digits.ts';

export const digitsUpTo = (length: number) => (typed: string) => onlyDigits(typed).slice(0, length);
