import type { Empresa } from '../data/company/empresa-record.ts';
import type { DocumentosFiscaisVenda } from '../sales/venda-record.ts';

/** The documents that a company issues. */
export interface CompanyFiscalFlags {
  habilitaNFCe: boolean;
  habilitaNFe: boolean;
  habilitaNFSe: boolean;
  escolheNFCeOuNFe: boolean;
}

export function companyFiscalFlags(
  company: Pick<Empresa, 'tipo_cupom' | 'emite_nfse_venda_mista'> | null | undefined,
): CompanyFiscalFlags {
  const tipo = company?.tipo_cupom;
  return {
    habilitaNFCe: tipo === 'nfce' || tipo === 'nfce_nfe',
    habilitaNFe: tipo === 'nfe' || tipo === 'nfce_nfe',
    habilitaNFSe: tipo === 'nfse' || Boolean(company?.emite_nfse_venda_mista),
    escolheNFCeOuNFe: tipo === 'nfce_nfe',
  };
}

/** Issued since the sale was read. */
export interface IssuedDocuments {
  nfce?: boolean;
  nfe?: boolean;
  nfse?: boolean;
}

export interface PendingDocuments {
  precisaNFCe: boolean;
  precisaNFe: boolean;
  precisaNFSe: boolean;
  /** Either an NFC-e or an NF-e covers the products. */
  precisaEscolherProduto: boolean;
  faltaAlguma: boolean;
}

export function fiscalDocumentsPending(
  sale: DocumentosFiscaisVenda,
  { habilitaNFCe, habilitaNFe, habilitaNFSe, escolheNFCeOuNFe }: CompanyFiscalFlags,
  issued: IssuedDocuments = {},
): PendingDocuments {
  const lacks = (note: keyof IssuedDocuments) => !issued[note] && sale[`${note}Status`] !== 'autorizada';
  const hasProducts = sale.temItemProduto !== false;
  const needs = {
    precisaNFCe: !escolheNFCeOuNFe && habilitaNFCe && hasProducts && lacks('nfce'),
    precisaNFe: !escolheNFCeOuNFe && habilitaNFe && hasProducts && lacks('nfe'),
    precisaNFSe: habilitaNFSe && sale.temItemServico === true && lacks('nfse'),
    precisaEscolherProduto: escolheNFCeOuNFe && hasProducts && lacks('nfce') && lacks('nfe'),
  };
  return { ...needs, faltaAlguma: Object.values(needs).includes(true) };
}
