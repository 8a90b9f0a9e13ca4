import { onlyDigits } from './digits.ts';

/** +5511987654321 */
export function toE164Phone(phone: string, countryCode = '+55'): string {
  const digits = onlyDigits(phone).replace(/^0+/, '');
  // 55 is also an area code, so a Brazilian number names its country only when it is longer than a national one.
  const shortestWithCountry = countryCode === '+55' ? 12 : 11;
  const namesCountry = digits.startsWith(onlyDigits(countryCode)) && digits.length >= shortestWithCountry;
  if ((namesCountry && digits.length <= 13) || digits.length < 8 || digits.length > 15) return `+${digits}`;
  return countryCode + digits;
}

/** Opens a conversation with this number. */
export function whatsappChatLink(phone: string): string {
  return `https://wa.me/${onlyDigits(toE164Phone(phone))}`;
}
