import { expect, test } from 'vitest';
import type { TipoCupom } from '../data/company/empresa-record.ts';
import type { DocumentosFiscaisVenda } from '../sales/venda-record.ts';
import { companyFiscalFlags, fiscalDocumentsPending, type IssuedDocuments } from './fiscal-needs.ts';

const both = { temItemProduto: true, temItemServico: true };

test.each<[TipoCupom, boolean, DocumentosFiscaisVenda, IssuedDocuments, string[]]>([
  ['nfce', false, both, {}, ['precisaNFCe']],
  ['nfce', true, {}, {}, ['precisaNFCe']],
  ['nfce', true, { ...both, nfceStatus: 'autorizada' }, {}, ['precisaNFSe']],
  ['nfce', true, { ...both, temItemProduto: false }, { nfse: true }, []],
  ['nfe', false, { nfeStatus: 'rejeitada' }, {}, ['precisaNFe']],
  ['nfce_nfe', false, {}, {}, ['precisaEscolherProduto']],
  ['nfce_nfe', false, { nfeStatus: 'autorizada' }, {}, []],
  ['nfce_nfe', false, {}, { nfce: true }, []],
  ['nfse', false, {}, {}, []],
  ['nfse', false, both, {}, ['precisaNFSe']],
  ['sat', false, both, {}, []],
])('%s, NFS-e beside it %s: the sale %o with %o issued since needs %o', (tipo_cupom, mista, sale, issued, needs) => {
  const flags = companyFiscalFlags({ tipo_cupom, emite_nfse_venda_mista: mista });
  const { faltaAlguma, ...pending } = fiscalDocumentsPending(sale, flags, issued);
  expect(Object.entries(pending).flatMap(([need, isNeeded]) => (isNeeded ? need : []))).toEqual(needs);
  expect(faltaAlguma).toBe(needs.length > 0);
});
