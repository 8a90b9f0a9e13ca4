import { roundCentavos } from '../data/money.ts';
import { finiteNumber } from '../data/numbers.ts';

/** What a comanda's line takes from the stock: a weighed portion is one unit of so many kilograms. */
export function goodsTaken({ quantidade, peso_kg }: { quantidade?: unknown; peso_kg?: unknown }): number {
  return Number((finiteNumber(quantidade) * (finiteNumber(peso_kg) || 1)).toFixed(3));
}

interface OrderedLine {
  quantidade?: unknown;
  valor_unitario_centavos?: unknown;
  total_centavos?: unknown;
  peso_kg?: unknown;
}

/** How a comanda's line stands in its sale: a weighed one by the kilogram. */
export function soldAmounts({ quantidade, peso_kg, ...line }: OrderedLine) {
  const goods = goodsTaken({ quantidade: finiteNumber(quantidade, 1), peso_kg });
  const total_centavos = finiteNumber(line.total_centavos);
  const perKilogram = finiteNumber(peso_kg) > 0 && goods > 0 ? roundCentavos(total_centavos / goods) : null;
  const valor_unitario_centavos = perKilogram ?? finiteNumber(line.valor_unitario_centavos);
  return { quantidade: goods, valor_unitario_centavos, total_centavos };
}
