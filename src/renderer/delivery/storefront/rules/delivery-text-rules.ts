import { finiteNumber } from '../../../data/numbers.ts';

export interface AddressParts {
  endereco?: string | null;
  numero?: string | null;
  bairro?: string | null;
  cidade?: string | null;
  estado?: string | null;
  pontoReferencia?: string | null;
}

/** An address on one line. Parts that were typed into the street aren't said twice. */
export function addressOneLine(parts: AddressParts): { principal: string; referencia: string } {
  const trimmed = (part?: string | null) => (part ?? '').trim();
  const street = trimmed(parts.endereco);
  const [numero, bairro, cidade, estado] = [parts.numero, parts.bairro, parts.cidade, parts.estado].map(trimmed);
  const inStreet = (text: string) => street.toLowerCase().includes(text.toLowerCase());
  const unlessInStreet = (part = '') => (part && !inStreet(part) ? part : '');

  const hasNumber =
    numero && (['n° ', 'nº ', ', '].some((mark) => inStreet(mark + numero)) || endsWith(street, ` ${numero}`));
  const [city, state] = [unlessInStreet(cidade), unlessInStreet(estado)];
  const principal = [
    street,
    numero && !hasNumber ? `N° ${numero}` : '',
    unlessInStreet(bairro),
    [city, state && `- ${state}`].filter(Boolean).join(' '),
  ];
  const reference = trimmed(parts.pontoReferencia);
  return { principal: principal.filter(Boolean).join(', '), referencia: reference && `Referencia: ${reference}` };
}

function endsWith(text: string, end: string): boolean {
  return text.toLowerCase().endsWith(end.toLowerCase());
}

/** The menu's sections, in the order of their first product. */
export function groupByCategory<Product extends { categoria: string | null }>(
  products: readonly Product[],
): Record<string, Product[]> {
  // A category may be called "constructor".
  const sections: Record<string, Product[]> = Object.create(null);
  for (const product of products) {
    const name = product.categoria || 'Sem categoria';
    sections[name] ??= [];
    sections[name].push(product);
  }
  return sections;
}

/** 30–40 min; empty when no time is known. */
export function timeWindowText(minutes: unknown): string {
  const least = Math.max(0, Math.round(finiteNumber(minutes)));
  return least ? `${least}–${least + 10} min` : '';
}

export function lowerText(value: unknown): string {
  return String(value ?? '').toLowerCase();
}
