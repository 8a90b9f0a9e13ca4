/*
 * Holds the wording and tones that cards and table share, worked out from a product without any
 * state. A status text is first turned into a tone, and the short caption is then chosen by that
 * tone, so a new status starts in `statusTones`.
 */
import { Beef, CupSoda, Footprints, type LucideIcon, Shirt, Utensils } from 'lucide-react';
import { formatNumberBR } from '../../data/numbers.ts';
import { unitLabel } from '../../data/product-units.ts';
import type { Tone } from '../../shell/ui/tone.ts';
import { freeStock } from '../product-status-rules.ts';
import type { Produto, TipoProduto } from '../produto-record.ts';

/** What the shop adds to the way its products are shown. */
export interface ShopDisplay {
  /** Clothes shops tell their products apart by size. */
  showsSizes: boolean;
  /**
   * Gives undefined for a code that it doesn't know; callers bring their own substitute.
   */
  stationName: (codigo: string) => string | undefined;
}

export const PRODUCT_TYPE_ICONS: Partial<Record<TipoProduto, { Icon: LucideIcon; label: string }>> = {
  comida: { Icon: Utensils, label: 'Comida' },
  bebida: { Icon: CupSoda, label: 'Bebida' },
  espeto: { Icon: Beef, label: 'Espeto' },
  roupa: { Icon: Shirt, label: 'Roupa' },
  calcado: { Icon: Footprints, label: 'Calçado' },
};

export function isShownInPromotion({ preco, preco_final, desconto_percentual }: Produto): boolean {
  // The check above zero keeps a product without a final price, 0 against 10, from passing as
  // reduced.
  return (preco_final > 0 && preco_final < preco) || (desconto_percentual ?? 0) > 0;
}

export function stockStatusTone(status: string | null | undefined): Tone {
  return statusTones[status?.toLowerCase() ?? ''] ?? 'accent';
}

/**
 * Keys must be in lower case, because the status is lowered before the lookup: 'ESTOQUE BAIXO'
 * finds 'warning'.
 */
const statusTones: Record<string, Tone> = {
  'estoque adequado': 'success',
  'estoque baixo': 'warning',
  'acabou o estoque': 'danger',
};

export function stockText(product: Produto): string {
  return `${formatNumberBR(product.estoque)} ${unitLabel(product.estoque, product)}`;
}

/** Under a card's stock: what is reserved, else what is out on rental, else the state. */
export function stockCaption(product: Produto): string {
  const { estoque_reservado, estoque_alocado, status_estoque } = product;
  if (estoque_reservado > 0) {
    return `${formatNumberBR(estoque_reservado)} reservado · ${formatNumberBR(freeStock(product))} livre`;
  }
  if (estoque_alocado > 0) return `${formatNumberBR(estoque_alocado)} alocado`;
  // Tones without a short text, 'success' and 'accent', read "em estoque", and so does a missing
  // status.
  return shortStates[stockStatusTone(status_estoque)] ?? 'em estoque';
}

const shortStates: Partial<Record<Tone, string>> = { warning: 'Estoque baixo', danger: 'Sem estoque' };

export function detailLine(product: Produto, showsSizes: boolean): string {
  const { categoria, cor, tamanho, tipo_produto, codigo_barras } = product;
  const size = showsSizes && tamanho && `${tipo_produto === 'calcado' ? 'Numeração' : 'Tamanho'} ${tamanho}`;
  // Empty parts are dropped before joining, so no separator is left over: "Camisetas · Azul ·
  // Tamanho M" without a code.
  return [categoria, cor, size, codigo_barras && `Cód. ${codigo_barras}`].filter(Boolean).join(' · ');
}
