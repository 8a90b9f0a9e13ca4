import { formatPhoneBr } from '../data/input-masks.ts';

/** (19) 3252-0141. What is no Brazilian number with its area code, such as an 0800 or a foreign one, stays as it is. */
export function printedPhone(phone: string): string {
  const bare = phone.replace(/[\s().-]/g, '');
  return /^(\+?55)?[1-9]{2}9?\d{8}$/.test(bare) ? formatPhoneBr(bare) : phone;
}
