import type { Cliente } from '../../customers/cliente-record.ts';
import { companyFiscalFlags, fiscalDocumentsPending, type PendingDocuments } from '../fiscal-needs.ts';
import { type ReceiptCustomer, receiptCustomerOf } from '../receipt-customer-record.ts';
import type { NfceVendaCriada, VendaGravada } from '../venda-payload-record.ts';

/** A saved sale. Its receipt and its fiscal notes read this alone: by then the counter stands on the next sale. */
export interface FinishedSale {
  venda: VendaGravada;
  /** The note that the server issued with the sale. */
  nfce: NfceVendaCriada | null;
  /** The server holds an earlier try, which differs from what the cashier confirmed last. */
  isEarlierTry?: boolean;
  cliente: Cliente | null;
  receiptCustomer: ReceiptCustomer;
  /** Chosen for the NF-e alone, or in place of a customer for whom it was refused. */
  nfeRecipientId?: string;
  hasGoods: boolean;
  hasService: boolean;
  /** An item without registration has no tax data, so the sale can have no fiscal note. */
  hasUnregisteredItem: boolean;
}

export function withCliente(sale: FinishedSale, cliente: Cliente): FinishedSale {
  return { ...sale, cliente, receiptCustomer: receiptCustomerOf(cliente) };
}

/** One who was put on the sale as the recipient of its NF-e makes room for another recipient. */
export function hasCustomer({ venda, cliente, nfeRecipientId }: FinishedSale): boolean {
  return Boolean(venda.cliente_id ?? (cliente && cliente.id !== nfeRecipientId));
}

/** Why the sale can have no fiscal note from the counter; null when it can. */
export function fiscalObstacle(sale: FinishedSale, company: FiscalCompany): string | null {
  if (sale.hasUnregisteredItem) return 'Venda tem item avulso (sem cadastro/NCM)';
  if (sale.venda.offline) return 'Venda feita sem conexão';
  if (sale.venda.total_centavos === 0) return 'Nada foi cobrado';
  return isOnlyServices(sale) && !notesOf(sale, company).precisaNFSe ? 'Venda só de serviços' : null;
}

/** The company issues no note for the goods of the sale, if it has any. */
export function needsOnlyNfse(sale: FinishedSale, company: FiscalCompany): boolean {
  const { precisaNFSe, precisaNFCe, precisaNFe, precisaEscolherProduto } = notesOf(sale, company);
  return precisaNFSe && !precisaNFCe && !precisaNFe && !precisaEscolherProduto;
}

export function notesOf({ hasGoods, hasService }: FinishedSale, company: FiscalCompany): PendingDocuments {
  const contents = { temItemProduto: hasGoods, temItemServico: hasService };
  return fiscalDocumentsPending(contents, companyFiscalFlags(company));
}

function isOnlyServices({ hasGoods, hasService }: FinishedSale): boolean {
  return hasService && !hasGoods;
}

type FiscalCompany = Parameters<typeof companyFiscalFlags>[0];
