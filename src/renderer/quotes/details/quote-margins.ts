import type { ItemOrcamento, Orcamento } from '../orcamento-record.ts';
import { grossCentavos } from '../pricing/saved-totals-rules.ts';

/** What is left of a price after the products' cost. */
export interface Margin {
  custo: number;
  margem: number;
  /** Of the price. */
  percentual: number;
}

type CostedLine = Pick<ItemOrcamento, 'tipo' | 'quantidade' | 'total_centavos'> & Partial<ItemOrcamento>;

/** Null for what has no known cost: services, and products whose cost the user may not see. */
export function lineMargin(line: CostedLine): Margin | null {
  const custo = costOf(line);
  return custo === null ? null : marginOf(line.total_centavos, custo);
}

/** Lines without a cost count as free of it. Null when none has one. */
export function quoteMargin({ itens = [], valor_total_centavos }: QuoteWithCosts): Margin | null {
  const costs = itens.map(costOf).filter((custo) => custo !== null);
  return costs.length > 0
    ? marginOf(
        valor_total_centavos,
        costs.reduce((sum, custo) => sum + custo),
      )
    : null;
}

type QuoteWithCosts = Pick<Orcamento, 'valor_total_centavos'> & { itens?: readonly CostedLine[] };

function costOf({ tipo, quantidade, custo_unitario_centavos }: CostedLine): number | null {
  if (tipo !== 'produto' || custo_unitario_centavos == null) return null;
  return grossCentavos({ quantidade, preco_unitario_centavos: custo_unitario_centavos });
}

function marginOf(total: number, custo: number): Margin {
  const margem = total - custo;
  return { custo, margem, percentual: total > 0 ? (margem / total) * 100 : 0 };
}
