/*
 * Puts the filled parts of a customer's address on one line. Each level is joined first and then
 * handed on as a single part of the next, so an empty level leaves no separator behind.
 */
import { onlyDigits } from '../data/digits.ts';

/** The address as records of customers have it. */
export interface CustomerAddress {
  endereco?: string | null;
  numero_endereco?: string | null;
  numero?: string | null;
  complemento_endereco?: string | null;
  complemento?: string | null;
  bairro?: string | null;
  cidade?: string | null;
  estado?: string | null;
  cep?: string | null;
}

/** On one line: Rua das Flores, 100, Centro, Campinas - SP • Sala 2 • 13010-000. */
export function formatCustomerAddress(customer: CustomerAddress | null | undefined): string {
  if (!customer) return '';
  const { endereco, numero_endereco, numero, complemento_endereco, complemento, bairro, cidade, estado, cep } =
    customer;
  // A number of blanks is trimmed to '' and gives way to `numero`. Without a street and with
  // number 100, the result is just "100".
  const street = joined(', ', endereco, trimOrEmpty(numero_endereco) || numero);
  const place = joined(', ', street, bairro, joined(' - ', cidade, estado));
  return joined(' • ', place, trimOrEmpty(complemento_endereco) || complemento, formatCepStrict(cep));
}

/** 13010-000; empty for a postal code that isn't whole. */
export function formatCepStrict(cep: unknown): string {
  // "13010-000" becomes 13010000 and splits into 13010 and 000. With fewer than eight digits there
  // is no match, and the empty list leaves `area` undefined.
  const [, area, street] = /^(\d{5})(\d{3})/.exec(onlyDigits(trimOrEmpty(cep))) ?? [];
  return area ? `${area}-${street}` : '';
}

/**
 * Every falsy value becomes '', the number 0 included.
 */
export function trimOrEmpty(value: unknown): string {
  return value ? String(value).trim() : '';
}

function joined(separator: string, ...parts: unknown[]): string {
  return parts.map(trimOrEmpty).filter(Boolean).join(separator);
}
