import { useState } from 'react';
import { mayHaveBeenTaken } from '../../data/api-error.ts';
import { listarEmpresas } from '../../data/company/empresa.ts';
import type { Empresa } from '../../data/company/empresa-record.ts';
import { onlyDigits } from '../../data/digits.ts';

/** Creates a company once, however often it is tried: the server may have carried out a try whose answer was lost. */
export function useLostCompany() {
  const [lost] = useState({ cnpj: '' });
  return {
    /** The company of such a try. */
    async find(): Promise<Empresa | undefined> {
      if (!lost.cnpj) return undefined;
      return (await listarEmpresas()).find(({ cnpj }) => onlyDigits(cnpj) === lost.cnpj);
    },
    async create<Answer>(cnpj: string, send: () => Promise<Answer>): Promise<Answer> {
      try {
        return await send();
      } catch (error) {
        lost.cnpj = mayHaveBeenTaken(error) ? onlyDigits(cnpj) : '';
        throw error;
      }
    },
  };
}
