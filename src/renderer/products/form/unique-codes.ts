import { isAxiosError } from 'axios';

const TRIES = 10;

/**
 * The first drawn code that no product has, or null. The server calls a code unknown with a 404, the offline station with an
 * empty answer; any other failure proves nothing.
 */
export async function findFreeCode(
  draw: () => string,
  lookUp: (code: string) => Promise<unknown>,
): Promise<string | null> {
  for (let tried = 0; tried < TRIES; tried++) {
    const code = draw();
    try {
      if (!(await lookUp(code))) return code;
    } catch (error) {
      if (isAxiosError(error) && error.response?.status === 404) return code;
    }
  }
  return null;
}

/**
 * An EAN-13. It never begins with 0, which many scanners leave out, nor with 2: the digits of such a code are read as a scale
 * label's price.
 */
export function drawBarcode(random: () => number = Math.random): string {
  const digits = ['13456789'.charAt(random() * 8), ...drawDigits(11, random)];
  const sum = digits.reduce((total, digit, place) => total + Number(digit) * (place % 2 ? 3 : 1), 0);
  return digits.join('') + ((10 - (sum % 10)) % 10);
}

export function drawInternalCode(random: () => number = Math.random): string {
  return drawDigits(4, random);
}

function drawDigits(count: number, random: () => number): string {
  return Array.from({ length: count }, () => Math.floor(random() * 10)).join('');
}
