/*
 * Maps a company's record to the fields of a printed document. The street is taken from endereco,
 * not from rua, and Required makes leaving out a field of EmpresaEmitente a type error.
 */
import type { EmpresaEmitente } from '../../src/renderer/quotes/orcamento-record.ts';
import type { Empresa } from './records/empresas.ts';

/** The company's data as quotes and service orders print them. */
export function issuingCompany(empresa: Empresa): Required<EmpresaEmitente> {
  return {
    empresa_nome: empresa.nome_fantasia,
    empresa_cnpj: empresa.cnpj,
    empresa_telefone: empresa.telefone,
    empresa_email: empresa.email,
    empresa_site: empresa.site,
    empresa_url_logo: empresa.url_logo,
    empresa_rua: empresa.endereco,
    empresa_bairro: empresa.bairro,
    empresa_cidade: empresa.cidade,
    empresa_estado: empresa.estado,
    empresa_cep: empresa.cep,
    empresa_pais: empresa.pais,
  };
}
