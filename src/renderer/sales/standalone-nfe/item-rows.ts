import { formatCentavosText, parseReaisText, roundCentavos, toCentavos } from '../../data/money.ts';
import { formatTrimmedDecimal, parseCommaDecimalText } from '../../data/numbers.ts';
import type { Produto } from '../../products/produto-record.ts';
import { chargedPrice, pricePerKg } from '../../sale/ringing/article-price.ts';
import type { ItemNotaAvulsa, VendaDevolvida } from './nota-avulsa-record.ts';

/** A line of the note, with its quantity and unit value as they are typed. */
export interface ItemRow {
  key: string;
  item: VendaDevolvida['itens'][number];
  quantity: string;
  unitValue: string;
}

export function saleRows({ itens }: VendaDevolvida): ItemRow[] {
  return itens.map((item, position) => rowOf(`v${position}`, item));
}

/** A product found by its scale label brings its weight along. */
export function productRow(product: Produto, now: number): ItemRow {
  const { id, nome, ncm, codigo, origem, peso_kg_final } = product;
  return rowOf(`p${id}-${now}`, {
    produto_id: id,
    descricao: nome,
    ncm,
    codigo,
    origem: origem ?? '0',
    quantidade: peso_kg_final > 0 ? peso_kg_final : 1,
    valor_unitario_centavos: toCentavos(peso_kg_final > 0 ? pricePerKg(product) : chargedPrice(product)),
  });
}

function rowOf(key: string, item: ItemRow['item']): ItemRow {
  const unitValue = formatCentavosText(item.valor_unitario_centavos);
  return { key, item, quantity: formatTrimmedDecimal(item.quantidade), unitValue };
}

/** Rows without a quantity stay on the screen and off the note. */
export function sentItems(rows: readonly ItemRow[]): ItemNotaAvulsa[] {
  return rows
    .map(({ item: { quantidade_vendida, ...item }, quantity, unitValue }) => ({
      ...item,
      quantidade: parseCommaDecimalText(quantity),
      valor_unitario_centavos: parseReaisText(unitValue),
    }))
    .filter(({ quantidade }) => quantidade > 0);
}

/** What goes out may be any quantity. */
export function withoutSoldQuantity({ item: { quantidade_vendida, ...item }, ...row }: ItemRow): ItemRow {
  return { ...row, item };
}

/** No more comes back than was sold. */
export function exceedsSold({ item: { quantidade_vendida }, quantity }: ItemRow): boolean {
  return quantidade_vendida != null && parseCommaDecimalText(quantity) > quantidade_vendida;
}

export function itemsTotalCentavos(rows: readonly ItemRow[]): number {
  return sentItems(rows).reduce((sum, item) => sum + roundCentavos(item.valor_unitario_centavos * item.quantidade), 0);
}
