/*
 * Looks up a company in the public register by its CNPJ. `lookupCnpj` strips the typed text to
 * digits, lets `askRegister` fetch and check the answer, and renames the fields to those the app
 * uses. A failure on the way becomes an error with a Portuguese message, which is logged and
 * thrown on to the caller.
 */
import { cnpjServiceAddress } from '../../settings.ts';
import { formatCpfCnpj } from '../data/cpf-and-phone.ts';
import { onlyDigits } from '../data/digits.ts';

/** A company as the public register has it. */
export interface RegisteredCompany {
  /** With its punctuation. */
  cnpj: string;
  razao_social: string;
  nome_fantasia: string;
  logradouro: string;
  numero: string;
  complemento: string;
  bairro: string;
  municipio: string;
  /** "SP". */
  uf: string;
  cep: string;
  telefone: string;
  email: string | null;
  situacao: string;
  inscricao_estadual: string | null;
}

/** The registered data of a company. Errors are worded for the user. */
export async function lookupCnpj(typed: string): Promise<RegisteredCompany> {
  try {
    const company = await askRegister(onlyDigits(typed));
    // Picked field by field, so whatever else the register sends stays out. A company without a
    // `razao_social` goes by its `nome_fantasia`.
    return {
      cnpj: formatCpfCnpj(company.cnpj),
      razao_social: company.razao_social || company.nome_fantasia,
      nome_fantasia: company.nome_fantasia,
      logradouro: company.logradouro,
      numero: company.numero,
      complemento: company.complemento,
      bairro: company.bairro,
      municipio: company.municipio,
      uf: company.uf,
      cep: company.cep,
      telefone: company.ddd_telefone_1,
      email: company.email,
      situacao: company.descricao_situacao_cadastral,
      inscricao_estadual: company.inscricao_estadual ?? null,
    };
  } catch (error) {
    console.error('Erro ao buscar CNPJ:', error);
    throw error;
  }
}

/**
 * The answer as it arrives: three fields have other names or may be missing, and the rest are
 * taken over unchanged.
 */
interface RegisterAnswer extends Omit<RegisteredCompany, 'telefone' | 'situacao' | 'inscricao_estadual'> {
  ddd_telefone_1: string;
  descricao_situacao_cadastral: string;
  inscricao_estadual?: string | null;
}

async function askRegister(cnpj: string): Promise<RegisterAnswer> {
  const url = `${cnpjServiceAddress}/api/cnpj/v1/${cnpj}`;
  // The ten seconds cover the whole exchange, reading the body included.
  const request = { headers: { Accept: 'application/json' }, signal: AbortSignal.timeout(10_000) };
  const answer = await fetch(url, request).catch(notAnswered);
  if (!answer.ok) throw new Error(refusalText(answer.status));
  const company = await answer.json().catch(notAnswered);
  // JSON without a `cnpj` is no company, and counts as no answer.
  return company?.cnpj ? company : notAnswered();
}

/**
 * Returning `never` lets it stand in a `catch` without widening the type of the result. `cause`
 * keeps the original error for the log.
 */
function notAnswered(cause?: unknown): never {
  throw new Error('Nao foi possivel consultar o CNPJ. Verifique se esta correto.', { cause });
}

/**
 * A status not named here, such as 400, gets the general text at the end.
 */
function refusalText(status: number): string {
  if (status === 404) return 'CNPJ nao encontrado na Receita Federal. Verifique se o numero esta correto.';
  if (status === 429) return 'Muitas requisicoes. Aguarde alguns segundos e tente novamente.';
  if (status >= 500) return 'Servico da Receita Federal temporariamente indisponivel.';
  return 'Erro ao buscar dados do CNPJ. Tente novamente.';
}
