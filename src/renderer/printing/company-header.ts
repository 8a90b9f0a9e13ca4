/*
 * Builds the centred block with the shop's name, address, CNPJ and phone. It leans on `html`
 * writing nothing for missing values, so a separator inside a `&&` goes away together with its
 * part: Campinas without a state has no dash.
 */
import type { Empresa } from '../data/company/empresa-record.ts';
import { formatCpfCnpj } from '../data/cpf-and-phone.ts';
import { writtenPhone } from '../data/written-phone.ts';
import { type Content, type Html, html } from './html.ts';

/** The shop at the head of a receipt. `customer` holds lines under it. */
export function companyHeader(company: Partial<Empresa>, customer?: Content): Html {
  const { bairro, cidade, estado, cnpj, telefone } = company;
  return html`<div class="center">
    <div class="title">${companyName(company)}</div>
    <div>${company.rua || company.endereco}${bairro && `, ${bairro}`}</div>
    <div>${cidade}${estado && ` - ${estado}`}</div>
    <div>${cnpj ? `CNPJ: ${formatCpfCnpj(cnpj)}` : '\u00a0'}</div>
    ${telefone && html`<div>Tel: ${writtenPhone(telefone)}</div>`}
    ${customer}
  </div>`;
}

/**
 * An empty trade name counts as missing too, hence `||`.
 */
export function companyName({ nome_fantasia, nome }: Partial<Empresa>): string {
  return nome_fantasia || nome || 'TOLVARIN LTDA';
}
