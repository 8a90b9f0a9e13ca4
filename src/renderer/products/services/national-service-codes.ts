import { queryOptions } from '@tanstack/react-query';
import { searchKey } from '../../data/search-text.ts';

/** An entry of the official table by which an NFS-e classifies its service. */
export interface NationalServiceCode {
  /** Six digits: item, subitem and national breakdown. */
  codigo: string;
  descricao: string;
}

/** The table is the tax authority's, kept as published. It is a file of its own, loaded when a picker is first drawn. */
export const nationalServiceCodesQuery = queryOptions({
  queryKey: ['national-service-codes'],
  queryFn: async (): Promise<NationalServiceCode[]> => (await import('./nfse-service-codes.json')).default,
  staleTime: 'static',
});

/**
 * The entries that hold every typed word, in any order. First come those whose code begins with one, then those that have only a 0
 * before it.
 */
export function matchingServiceCodes(codes: readonly NationalServiceCode[], typed: string): NationalServiceCode[] {
  const words = searchKey(typed).split(/\s+/).map(asInTable);
  const found = codes.filter(({ codigo, descricao }) => {
    const text = searchKey(`${codigo} ${descricao}`);
    return words.every((word) => text.includes(word));
  });
  const begunBy = (zero: string) => found.filter(({ codigo }) => words.some((word) => codigo.startsWith(zero + word)));
  return [...new Set([...begunBy(''), ...begunBy('0'), ...found])];
}

/** Accountants write a code as 14.01.01, and the law 1.01 for 0101. */
function asInTable(word: string): string {
  return /^\d[\d.]*$/.test(word) ? word.replace(/^\d\./, '0$&').replaceAll('.', '') : word;
}
