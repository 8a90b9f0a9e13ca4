import type { Cliente } from '../customers/cliente-record.ts';
import { parseMoney, toCentavos } from '../data/money.ts';
import { newId } from '../data/new-id.ts';
import type { CartItem } from './cart/cart-item-record.ts';
import type { KeptPixCharge } from './payment/pix/cobranca-pix-record.ts';
import { noReceiptCustomer, type ReceiptCustomer } from './receipt-customer-record.ts';
import type { ModalidadeVenda } from './venda-payload-record.ts';

/** The sale on the counter. Once it is saved, nothing reads it any more: what follows has its `FinishedSale`. */
export interface SaleInProgress {
  items: CartItem[];
  cliente: Cliente | null;
  /** Travels with the sale as its consumer. */
  receiptCustomer: ReceiptCustomer;
  /** The general discount as typed: "12,50". */
  desconto: string;
  /** The cash received as typed. */
  received: string;
  paymentMethod: string;
  /** Null until a product with a wholesale price has asked for it. */
  modalidade: ModalidadeVenda | null;
  preVendaId: string | null;
  orcamentoId: string | null;
  os: BilledServiceOrder | null;
  /** What is billed, as it was read last: whatever differs from it was changed at the counter. */
  billed: BilledContent | null;
  /** What was billed until its last line was taken out. It goes on once a part of that is rung up. */
  emptied: Pick<SaleInProgress, 'orcamentoId' | 'os' | 'billed'> | null;
  /** Made with the first line and sent with every try to save it, so that the server keeps one sale, whichever tab sends it. */
  offlineId: string | null;
  /** The total of a try to save it that got no answer: the server may hold the sale. */
  unansweredCentavos: number | null;
  /** The PIX Online that the customer is paying, or has paid. */
  pixCharge: KeptPixCharge | null;
  /** It was found unfinished when the counter opened. */
  isRestored: boolean;
}

export interface BilledServiceOrder {
  id: string;
  numero: number | string;
}

/** Lines, customer and general discount of a quote or service order. */
export type BilledContent = Pick<SaleInProgress, 'items' | 'cliente' | 'desconto'>;

/** What a quote, a service order or a pre-sale brings to the counter. */
export type LoadedSale = Pick<SaleInProgress, 'items'> &
  Partial<
    Pick<
      SaleInProgress,
      | 'cliente'
      | 'desconto'
      | 'modalidade'
      | 'preVendaId'
      | 'orcamentoId'
      | 'os'
      | 'billed'
      | 'offlineId'
      | 'unansweredCentavos'
    >
  >;

export const emptySale: SaleInProgress = {
  items: [],
  cliente: null,
  receiptCustomer: noReceiptCustomer,
  desconto: '',
  received: '',
  paymentMethod: '',
  modalidade: null,
  preVendaId: null,
  orcamentoId: null,
  os: null,
  billed: null,
  emptied: null,
  offlineId: null,
  unansweredCentavos: null,
  pixCharge: null,
  isRestored: false,
};

/** With its last line the sale is gone; only the customer still stands at the counter. */
export function withItems(sale: SaleInProgress, items: CartItem[]): SaleInProgress {
  if (items.length > 0) return { ...sale, items, offlineId: sale.offlineId ?? newId() };
  const { orcamentoId, os, billed, emptied } = sale;
  return { ...onlyCustomer(sale), emptied: billed ? { orcamentoId, os, billed } : emptied };
}

/** A customer who was chosen for an empty cart stays, unless the loaded sale has its own. */
export function withLoaded(sale: SaleInProgress, { cliente, ...content }: LoadedSale): SaleInProgress {
  const loaded = { ...content, offlineId: content.offlineId ?? newId() };
  if (cliente) return { ...emptySale, ...loaded, cliente };
  return { ...(sale.items.length === 0 ? onlyCustomer(sale) : emptySale), ...loaded };
}

/** In reais, summed in centavos. */
export interface PdvTotals {
  subtotal: number;
  /** At most the subtotal. */
  discountValue: number;
  total: number;
  received: number;
  change: number;
}

export function calcPdvTotals(items: readonly CartItem[], discountText: string, receivedText = ''): PdvTotals {
  const subtotal = items.reduce((sum, item) => sum + toCentavos(item.total), 0);
  const discount = Math.min(subtotal, Math.max(0, toCentavos(parseMoney(discountText))));
  const received = toCentavos(parseMoney(receivedText));
  const total = subtotal - discount;
  return {
    subtotal: subtotal / 100,
    discountValue: discount / 100,
    total: total / 100,
    received: received / 100,
    change: Math.max(0, received - total) / 100,
  };
}

/** A repair under warranty, or a quote that costs nothing, unless a discount at the counter has made it so. */
export function isBilledForNothing({ items, desconto, billed }: SaleInProgress): boolean {
  if (!billed || items.length === 0) return false;
  const [quoted, counted] = [calcPdvTotals(billed.items, billed.desconto), calcPdvTotals(items, desconto)];
  return quoted.total === 0 && counted.total === 0 && quoted.discountValue === counted.discountValue;
}

function onlyCustomer({ cliente, receiptCustomer }: SaleInProgress): SaleInProgress {
  return { ...emptySale, cliente, receiptCustomer };
}
