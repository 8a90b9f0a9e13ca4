/*
 * Looks a company up by its CNPJ and hands the fiscal steps one shape of data, whichever source it
 * came from. The query is keyed by bare digits, so differently punctuated forms of one number
 * share a cached answer.
 */
import { queryOptions, useQuery } from '@tanstack/react-query';
import { lookupCnpj, type RegisteredCompany } from '../../../customers/lookup-cnpj.ts';
import type { Empresa } from '../../../data/company/empresa-record.ts';
import { onlyDigits } from '../../../data/digits.ts';

export type CompanyFiscalData = { [Field in keyof RegisteredCompany]?: string | null };

export type CompanyRegistry = ReturnType<typeof useCompanyFiscalData>;

/** The company as the public register has it; as its own record has it when the register doesn't answer. */
export function useCompanyFiscalData(company: Empresa): { data: CompanyFiscalData | null; isLoading: boolean } {
  const cnpj = onlyDigits(company.cnpj);
  const { data, isFetched } = useQuery({ ...registeredCompanyQuery(cnpj), enabled: cnpj !== '' });
  // A disabled query doesn't become fetched, so without this return a company with no CNPJ would
  // seem to load forever.
  if (!cnpj) return { data: null, isLoading: false };
  return { data: data ?? (isFetched ? ownData(company) : null), isLoading: !isFetched };
}

/** The register limits how often it may be asked. */
const registeredCompanyQuery = (cnpj: string) =>
  queryOptions({ queryKey: ['cnpj', cnpj], queryFn: () => lookupCnpj(cnpj), staleTime: 10 * 60_000 });

function ownData({ cnpj, nome, estado, cidade, endereco, numero, bairro, cep, telefone, email }: Empresa) {
  // Takes the number off the end of the street: "Rua A, 10" with number 10 becomes "Rua A", but
  // "Rua A, 110" stays whole.
  const logradouro = numero && endereco?.endsWith(`, ${numero}`) ? endereco.slice(0, -`, ${numero}`.length) : endereco;
  const address = { logradouro, numero, bairro, municipio: cidade, uf: estado, cep };
  return { cnpj, razao_social: nome, nome_fantasia: nome, ...address, telefone, email };
}
