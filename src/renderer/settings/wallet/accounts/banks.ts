import { queryOptions } from '@tanstack/react-query';
import { bankServiceAddress } from '../../../../settings.ts';

export interface Bank {
  code: string;
  name: string;
  fullName: string;
}

const SIX_HOURS = 6 * 60 * 60 * 1000;

export const banksQuery = () =>
  queryOptions({ queryKey: ['bancos-brasilapi'], queryFn: listBanks, staleTime: SIX_HOURS, gcTime: SIX_HOURS });

/** The country's banks by name, from the public directory. What has no code there takes no transfers. */
async function listBanks(): Promise<Bank[]> {
  const answer = await fetch(`${bankServiceAddress}/api/banks/v1`, { signal: AbortSignal.timeout(10_000) });
  if (!answer.ok) throw new Error(`A lista de bancos respondeu ${answer.status}.`);
  const entries: { code: number | null; name?: string | null; fullName?: string | null }[] = await answer.json();
  return entries
    .filter(({ code }) => code)
    .map(({ code, name, fullName }) => ({ code: String(code), name: name ?? '', fullName: fullName ?? '' }))
    .sort((one, other) => one.name.localeCompare(other.name, 'pt-BR'));
}
