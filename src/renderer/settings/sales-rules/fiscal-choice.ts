import type { TipoCupom } from '../../data/company/empresa-record.ts';

export interface FiscalChoice {
  tipo: TipoCupom;
  /** Beside a document for products, the services of a sale go out as NFS-e. */
  withNfse: boolean;
}

export type FiscalCard = 'nfce' | 'nfe' | 'nfse' | 'nao_fiscal';

export function isCardChosen({ tipo, withNfse }: FiscalChoice, card: FiscalCard): boolean {
  if (tipo === card) return true;
  return card === 'nfse' ? withNfse : card !== 'nao_fiscal' && tipo === 'nfce_nfe';
}

/** NFC-e and NF-e toggle apart and combine. NFS-e is the type while neither is on, and joins them otherwise. */
export function afterCardClick({ tipo, withNfse }: FiscalChoice, card: FiscalCard): FiscalChoice {
  if (card === 'nao_fiscal') return { tipo: 'nao_fiscal', withNfse: false };
  if (card === 'nfse') {
    if (tipo === 'nfse') return { tipo: 'nao_fiscal', withNfse };
    return tipo === 'nao_fiscal' ? { tipo: 'nfse', withNfse: false } : { tipo, withNfse: !withNfse };
  }

  const other = card === 'nfce' ? 'nfe' : 'nfce';
  if (tipo === other) return { tipo: 'nfce_nfe', withNfse };
  if (tipo === 'nfce_nfe') return { tipo: other, withNfse };
  if (tipo === card) return { tipo: withNfse ? 'nfse' : 'nao_fiscal', withNfse: false };
  return { tipo: card, withNfse: withNfse || tipo === 'nfse' };
}
