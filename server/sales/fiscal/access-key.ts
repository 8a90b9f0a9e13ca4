import { randomInt } from 'node:crypto';
import { dayInBrazil } from '../../frame/sao-paulo-time.ts';

interface KeyParts {
  /** Two digits. */
  estado: string;
  cnpj: string;
  /** "65" for consumers, "55" for goods. */
  modelo: string;
  serie: string;
  numero: number;
  /** Its month is Brasília's: by UTC a note of a month's last evening would be the next month's. */
  emissao: string;
}

/** The 44 digits that name a note everywhere; the last one checks the others. */
export function accessKey({ estado, cnpj, modelo, serie, numero, emissao }: KeyParts): string {
  const [year = '', month = ''] = dayInBrazil(emissao).split('-');
  const digits = [
    estado.padStart(2, '0'),
    year.slice(-2) + month,
    cnpj.padStart(14, '0'),
    modelo,
    serie.padStart(3, '0').slice(-3),
    String(numero).padStart(9, '0'),
    '1',
    String(randomInt(100_000_000)).padStart(8, '0'),
  ].join('');
  return digits + checkDigit(digits);
}

export function checkDigit(digits: string): number {
  const sum = [...digits].reverse().reduce((total, digit, place) => total + Number(digit) * (2 + (place % 8)), 0);
  const rest = sum % 11;
  return rest < 2 ? 0 : 11 - rest;
}
