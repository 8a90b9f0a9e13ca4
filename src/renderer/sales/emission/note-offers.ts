import { type CompanyFiscalFlags, fiscalDocumentsPending } from '../../sale/fiscal-needs.ts';
import type { VendaBusca } from '../venda-record.ts';

/** What a sale's card offers about its notes. */
export interface NoteOffers {
  preview: boolean;
  danfe: boolean;
  /** Null where the company has no note for this sale. */
  notes: 'missing' | 'issued' | null;
}

export function noteOffers(sale: VendaBusca, flags: CompanyFiscalFlags): NoteOffers {
  const hasNfe = sale.nfeStatus === 'autorizada';
  const takesGoodsNote = (flags.habilitaNFCe || flags.habilitaNFe) && sale.temItemProduto !== false;
  const takesServiceNote = flags.habilitaNFSe && sale.temItemServico;
  const standing = fiscalDocumentsPending(sale, flags).faltaAlguma ? 'missing' : 'issued';
  return {
    preview: isBillable(sale) && flags.habilitaNFe && !hasNfe,
    danfe: hasNfe || sale.nfceStatus === 'autorizada',
    notes: isBillable(sale) && (takesGoodsNote || takesServiceNote) ? standing : null,
  };
}

/** Paid, or sold on credit, and not for nothing. A sale in instalments has several payments, and so reads as mixed. */
function isBillable({ valorTotal, statusPagamento, formaPagamento }: VendaBusca): boolean {
  if (valorTotal === 0) return false;
  if (statusPagamento === 'pendente') return formaPagamento === 'prazo' || formaPagamento === 'pagamento_misto';
  return statusPagamento === 'aprovado' || statusPagamento === 'aprovado parcial';
}
