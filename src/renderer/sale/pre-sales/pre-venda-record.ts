import { calcPdvTotals, type LoadedSale, type SaleInProgress } from '../sale-in-progress.ts';

/** A sale parked on this machine under a name. The server knows nothing of it. */
export interface PreVenda
  extends Pick<SaleInProgress, 'items' | 'cliente'>,
    Partial<
      Pick<
        SaleInProgress,
        'desconto' | 'modalidade' | 'orcamentoId' | 'os' | 'billed' | 'offlineId' | 'unansweredCentavos'
      >
    > {
  id: string;
  nome: string;
  /** Without one, every company sees it. */
  empresa_id?: string;
  /** Reais, after the discounts. */
  total: number;
  /** Of the last save or update, ISO. */
  dataCriacao: string;
}

export const PRE_VENDA_NAME_LENGTH = 60;

/** What a pre-sale keeps of the sale. */
export function parkedSale(sale: SaleInProgress, now: Date): Omit<PreVenda, 'id' | 'nome' | 'empresa_id'> {
  const { items, cliente, desconto, modalidade, orcamentoId, os, billed, offlineId, unansweredCentavos } = sale;
  const { total } = calcPdvTotals(items, desconto);
  const links = { orcamentoId, os, billed, offlineId, unansweredCentavos };
  return { items, cliente, desconto, modalidade, ...links, total, dataCriacao: now.toISOString() };
}

export function saleOfPreVenda(preVenda: PreVenda): LoadedSale {
  const {
    id,
    items,
    cliente,
    desconto = '',
    modalidade = null,
    orcamentoId = null,
    os = null,
    billed = null,
    offlineId = null,
    unansweredCentavos = null,
  } = preVenda;
  const links = { orcamentoId, os, billed, offlineId, unansweredCentavos };
  return { items, cliente, desconto, modalidade, ...links, preVendaId: id };
}
