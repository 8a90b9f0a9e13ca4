import { groupExtra, type ProdutoGrupoComponentes } from '../../products/grupo-componentes-record.ts';

/** The "a partir de" price, in centavos, of a product that only its options give a price; null for any other. */
export function componentsStartingPrice(
  baseCentavos: number,
  groups: readonly ProdutoGrupoComponentes[] | undefined = [],
): number | null {
  const paid = groups.flatMap(pricesOf).filter((price) => price > 0);
  if (baseCentavos > 0 || paid.length === 0) return null;
  const mandatory = groups.filter(({ obrigatorio }) => obrigatorio);
  return mandatory.reduce((sum, group) => sum + cheapestChoice(group), 0) || Math.min(...paid);
}

function cheapestChoice(group: ProdutoGrupoComponentes): number {
  const count = group.tipo_calculo === 'maior' ? 1 : group.minimo_escolhas || 1;
  const prices = pricesOf(group).filter((price) => price >= 0);
  return groupExtra(group.tipo_calculo, prices.sort((one, other) => one - other).slice(0, count));
}

function pricesOf({ componentes }: ProdutoGrupoComponentes): number[] {
  return componentes.map(({ preco_adicional_centavos }) => preco_adicional_centavos);
}
