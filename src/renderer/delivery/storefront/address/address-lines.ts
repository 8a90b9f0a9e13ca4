/*
 * Turns the fields of an address into short lines to show. The typed street is split at its
 * commas, and pieces that repeat another field are dropped after both sides are normalized. The
 * summary then adds the number back once and joins what isn't empty.
 */
import { onlyDigits } from '../../../data/digits.ts';
import { normalizeSearchText } from '../../../data/search-text.ts';

interface AddressFields {
  numero?: string;
  complemento?: string;
  bairro?: string;
  cidade?: string;
  estado?: string;
  cep?: string;
}

/** For comparing parts of addresses. */
export function normalizeAddressText(text: string | null | undefined): string {
  return normalizeSearchText(text).replace(/[º°]/g, 'o').replace(/\s+/g, ' ').trim();
}

/** The street without what is said again by the address's other fields: Rua das Flores, 80, Centro, Campinas - SP. */
export function cleanStreetLine(street: string, address: AddressFields): string {
  const pieces = street.split(',').map((piece) => piece.trim());
  // The first piece is taken as the street and never compared, so a street named like its district
  // isn't lost.
  const [first = '', ...others] = pieces.filter(Boolean);
  const kept = others.filter((piece) => !isSaidElsewhere(piece, address));
  return [withoutNumberMark(first), ...kept].filter(Boolean).join(', ');
}

function isSaidElsewhere(piece: string, address: AddressFields): boolean {
  // A number mark cut off by a comma, as in Rua das Flores, nº, 80.
  if (/^(n|nº|no|n°|n\.|numero)$/i.test(piece)) return true;
  const text = normalizeAddressText(piece);
  const { numero, complemento, bairro, cidade, estado } = address;
  const [number, complement, district, city, state] = [numero, complemento, bairro, cidade, estado].map(
    normalizeAddressText,
  );
  // Without the check for a city, a state alone would give texts such as " - sp".
  const cityWithState = [' - ', '-', ' ', '/'].map((sign) => city && `${city}${sign}${state}`);
  // Compared by digits, so 01310100 meets 01310-100. An empty one must not count: a piece without
  // digits would equal it and be dropped.
  const cep = onlyDigits(address.cep);
  return (
    [complement, district, city, state, ...cityWithState].some((other) => other && other === text) ||
    Boolean(number && text.replace(/^(numero|num|nro|no|n\.|n)\s*/, '') === number) ||
    Boolean(cep && onlyDigits(piece) === cep)
  );
}

/** Rua A nº. A plain N may be the street's name, as in Rua N. */
function withoutNumberMark(street: string): string {
  // The second step needs two words before the n: Avenida Brasil n loses it, Rua N doesn't.
  return street.replace(/(^|\s+)(nº|n°|n\.|numero)$/i, '').replace(/^(\S+\s.*\S)\s+no?$/i, '$1');
}

interface AddressParts {
  rua: string;
  numero: string;
  complemento: string;
  bairro: string;
  cidade: string;
  estado: string;
  referencia: string;
}

/** Street and number; complement, district and city; the reference. */
export function addressSummaryLines(parts: AddressParts): { titulo: string; detalhe: string; referencia: string } {
  // Matched by position, so both lists must keep the same order.
  const [numero, complemento, bairro, cidade, estado] = [
    parts.numero,
    parts.complemento,
    parts.bairro,
    parts.cidade,
    parts.estado.toUpperCase(),
  ].map((text) => text.trim());
  return {
    titulo: joined(', ', cleanStreetLine(parts.rua, parts), numero),
    detalhe: joined(' · ', complemento, joined(', ', bairro, joined(' - ', cidade, estado))),
    referencia: parts.referencia.trim(),
  };
}

/**
 * Empty texts go first, so no sign is left hanging: Campinas without a state stays Campinas.
 */
function joined(sign: string, ...texts: (string | undefined)[]): string {
  return texts.filter(Boolean).join(sign);
}
