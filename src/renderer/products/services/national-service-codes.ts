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

/** The entries that hold every typed word, in any order. Accountants write a code as 14.01.01. */
export function matchingServiceCodes(codes: readonly NationalServiceCode[], typed: string): NationalServiceCode[] {
  const words = searchKey(typed)
    .split(/\s+/)
    .map((word) => (/^\d[\d.]*$/.test(word) ? word.replaceAll('.', '') : word));
  return codes.filter(({ codigo, descricao }) => {
    const text = searchKey(`${codigo} ${descricao}`);
    return words.every((word) => text.includes(word));
  });
}
