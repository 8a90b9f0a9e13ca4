import { cepServiceAddress } from '../../settings.ts';
import { onlyDigits } from '../data/digits.ts';
import { withinTime } from '../data/time-limit.ts';

export interface CepAddress {
  /** Digits only. */
  cep: string;
  endereco: string;
  bairro: string;
  cidade: string;
  /** "SP". */
  estado: string;
}

/** The address of a postal code. Errors are worded for the user. */
export async function lookupCep(typed: string): Promise<CepAddress> {
  const cep = onlyDigits(typed);
  if (cep.length !== 8) throw new Error('CEP deve ter 8 dígitos.');
  const found = await findCep(cep);
  if (!found) throw new Error('CEP não encontrado.');
  return found;
}

/** Null for a code that belongs to no place. Takes its eight digits. */
export async function findCep(cep: string, signal?: AbortSignal): Promise<CepAddress | null> {
  const url = `${cepServiceAddress}/ws/${cep}/json/`;
  const answer = await withinTime(fetch(url, { signal }), 10_000).catch((cause) => {
    throw new Error('Não foi possível consultar o CEP. Verifique sua conexão.', { cause });
  });
  const found = answer.ok && (await withinTime(answer.json(), 10_000).catch(() => null));
  if (!found) throw new Error('Serviço de CEP temporariamente indisponível.');

  const { erro, logradouro, bairro, localidade, uf } = found;
  if (erro) return null;
  return { cep, endereco: logradouro || '', bairro: bairro || '', cidade: localidade || '', estado: uf || '' };
}
