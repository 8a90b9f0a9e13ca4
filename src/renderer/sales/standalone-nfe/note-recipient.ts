import type { CepAddress } from '../../customers/lookup-cep.ts';
import type { RegisteredCompany } from '../../customers/lookup-cnpj.ts';
import { onlyDigits } from '../../data/digits.ts';
import type { DestinatarioNotaAvulsa, DestinatarioRecebido } from './nota-avulsa-record.ts';

/** What the record lacks is blank. */
export function recipientFrom(record: DestinatarioRecebido): DestinatarioNotaAvulsa {
  return {
    nome: record.nome ?? '',
    documento: onlyDigits(record.documento),
    ie: record.ie ?? '',
    endereco: record.endereco ?? '',
    numero: record.numero ?? '',
    bairro: record.bairro ?? '',
    cidade: record.cidade ?? '',
    uf: record.uf ?? '',
    cep: onlyDigits(record.cep),
    telefone: record.telefone ?? '',
  };
}

export function isRecipientComplete({ documento, nome, endereco, cidade, uf, cep }: DestinatarioNotaAvulsa): boolean {
  const isFilled = [nome, endereco, cidade, uf].every((text) => text.trim());
  return documento.length >= 11 && isFilled && cep.length === 8;
}

export function companyAsRecipient(company: RegisteredCompany): DestinatarioRecebido {
  const { razao_social, cnpj, logradouro, numero, bairro, municipio, uf, cep, telefone } = company;
  const address = { endereco: logradouro, numero, bairro, cidade: municipio, uf, cep };
  return { nome: razao_social, documento: cnpj, ...address, telefone: onlyDigits(telefone) };
}

/** A postal code settles city and state; a street or district that was typed stays. */
export function withCepAddress(recipient: DestinatarioNotaAvulsa, found: CepAddress): DestinatarioNotaAvulsa {
  return {
    ...recipient,
    endereco: recipient.endereco || found.endereco,
    bairro: recipient.bairro || found.bairro,
    cidade: found.cidade || recipient.cidade,
    uf: found.estado || recipient.uf,
  };
}
