import { onlyDigits } from './digits.ts';
import { writtenPhone } from './written-phone.ts';

/** 123.456.789-01 */
export function formatCpfDisplay(cpf: string | null | undefined): string {
  return cpf ? cpf.replace(/(\d{3})(\d{3})(\d{3})(\d{2})/, '$1.$2.$3-$4') : 'N/A';
}

/** 12.345.678/0001-95 or 123.456.789-01; what is neither a CNPJ nor a CPF stays as it is. */
export function formatCpfCnpj(document: string): string {
  const digits = onlyDigits(document);
  if (digits.length === 14) return digits.replace(/(..)(...)(...)(....)(..)/, '$1.$2.$3/$4-$5');
  return digits.length === 11 ? formatCpfDisplay(digits) : document;
}

/** (11) 98765-4321, with +55 before it where the number names its country. */
export function formatPhoneDisplay(phone: string | null | undefined): string {
  if (!phone) return 'N/A';
  const written = writtenPhone(phone);
  const namesCountry = onlyDigits(written) !== onlyDigits(phone);
  return namesCountry ? `+55 ${written}` : written;
}
