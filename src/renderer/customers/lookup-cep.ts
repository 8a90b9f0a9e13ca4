import { cepServiceAddress } from '../../settings.ts';
import { onlyDigits } from '../data/digits.ts';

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

  const url = `${cepServiceAddress}/ws/${cep}/json/`;
  const answer = await fetch(url, { signal: AbortSignal.timeout(10_000) }).catch((cause) => {
    throw new Error('Não foi possível consultar o CEP. Verifique sua conexão.', { cause });
  });
  const found = answer.ok && (await answer.json().catch(() => null));
  if (!found) throw new Error('Serviço de CEP temporariamente indisponível.');

  const { erro, logradouro, bairro, localidade, uf } = found;
  if (erro) throw new Error('CEP não encontrado.');
  return { cep, endereco: logradouro || '', bairro: bairro || '', cidade: localidade || '', estado: uf || '' };
}
