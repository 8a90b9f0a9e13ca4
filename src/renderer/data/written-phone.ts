import { formatPhoneBr } from './input-masks.ts';

/**
 * (19) 3252-0141, as every list, detail and print writes it. What is no Brazilian number with its area code, such as an 0800 or a
 * foreign one, stays as it is.
 */
export function writtenPhone(phone: string): string {
  const bare = phone.replace(/[\s().-]/g, '');
  return /^(\+?55)?[1-9]{2}9?\d{8}$/.test(bare) ? formatPhoneBr(bare) : phone;
}
