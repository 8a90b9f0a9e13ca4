import { expect, test } from 'vitest';
import { companyFiscalFlags } from '../../sale/fiscal-needs.ts';
import type { VendaBusca } from '../venda-record.ts';
import { noteOffers } from './note-offers.ts';

const service = { temItemProduto: false, temItemServico: true };

test.each<[string, string, Partial<VendaBusca>, string]>([
  ['a paid sale', 'nfce_nfe', {}, 'preview missing'],
  ['a company without notes', 'nao_fiscal', {}, ''],
  ['a sale paid in part', 'nfce', { statusPagamento: 'aprovado parcial' }, 'missing'],
  ['a sale on credit', 'nfce', { statusPagamento: 'pendente', formaPagamento: 'prazo' }, 'missing'],
  ['a sale in instalments', 'nfce', { statusPagamento: 'pendente', formaPagamento: 'pagamento_misto' }, 'missing'],
  ['a PIX that has not come', 'nfe', { statusPagamento: 'pendente' }, ''],
  ['a sale for nothing', 'nfce_nfe', { valorTotal: 0 }, ''],
  ['a refunded sale with its note', 'nfe', { statusPagamento: 'estornado', nfeStatus: 'autorizada' }, 'danfe'],
  ['an NFC-e where either note will do', 'nfce_nfe', { nfceStatus: 'autorizada' }, 'preview danfe issued'],
  ['a cancelled NF-e', 'nfe', { nfeStatus: 'cancelada' }, 'preview missing'],
  ['a service where only goods get notes', 'nfce', service, ''],
  ['a service with its NFS-e', 'nfse', { ...service, nfseStatus: 'autorizada' }, 'issued'],
])('the notes offered for %s', (_, tipo_cupom, sale, expected) => {
  const flags = companyFiscalFlags({ tipo_cupom } as Parameters<typeof companyFiscalFlags>[0]);
  const paid = { statusPagamento: 'aprovado', formaPagamento: 'pix' };
  const { preview, danfe, notes } = noteOffers({ ...paid, ...sale } as VendaBusca, flags);
  expect([preview && 'preview', danfe && 'danfe', notes].filter(Boolean).join(' ')).toBe(expected);
});
