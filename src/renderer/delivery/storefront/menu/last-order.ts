import { finiteNumber } from '../../../data/numbers.ts';
import type { LastOrder, LastOrderItem } from '../api/delivery-customer-record.ts';
import type { PublicDeliveryStore, StorefrontOptionGroup, StorefrontProduct } from '../api/public-store-record.ts';
import { comboLine, productLine } from '../page/bag-lines.ts';
import type { DeliveryBagLine, OrderAgainCard } from '../page/storefront-state.ts';
import { selectedOption } from '../product/chosen-options.ts';
import type { SelectedOption } from '../rules/store-price-rules.ts';

type Menu = Pick<PublicDeliveryStore, 'produtos' | 'combos'>;

/** A past order with today's names and prices; what can't be ordered like that any more is only named. */
export function mapLastOrderToBag(order: LastOrder, menu: Menu): OrderAgainCard {
  const lines = order.itens.map((item) => ({ nome: item.nome, line: bagLine(item, menu) }));
  return {
    id: order.id,
    numero: order.numero_pedido,
    itens: lines.flatMap(({ line }) => line ?? []),
    foraDoCardapio: lines.filter(({ line }) => !line).map(({ nome }) => nome),
  };
}

function bagLine(item: LastOrderItem, { produtos, combos }: Menu): DeliveryBagLine | undefined {
  const quantidade = Math.max(1, Math.round(finiteNumber(item.quantidade, 1)));
  const note = item.observacao ?? '';
  if (item.produto_combo_id) {
    const combo = combos.find(({ id }) => isSame(id, item.produto_combo_id));
    return combo && comboLine(combo, quantidade, note);
  }
  const produto = produtos.find(({ id, ativo }) => ativo && isSame(id, item.produto_id));
  const componentes = produto && rebuildReorderOptions(produto, item.componentes ?? []);
  return componentes ? productLine(produto, quantidade, note, componentes) : undefined;
}

type RecordedOption = LastOrderItem['componentes'][number];

/** Null where an option is gone, or where the product now asks for other choices. */
export function rebuildReorderOptions(
  { grupos_componentes: groups }: StorefrontProduct,
  recorded: readonly RecordedOption[],
): SelectedOption[] | null {
  const options = recorded.map((option) => optionOfToday(groups, option));
  const known = options.filter((option) => option !== undefined);
  const fits = groups.every((group) =>
    allowsCount(group, known.filter(({ grupo_produto_id }) => grupo_produto_id === group.id).length),
  );
  return fits && known.length === options.length ? known : null;
}

/** A group that was taken off the product and put on again has a new link. */
function optionOfToday(groups: readonly StorefrontOptionGroup[], recorded: RecordedOption): SelectedOption | undefined {
  const group =
    groups.find(({ id }) => isSame(id, recorded.grupo_produto_id)) ??
    groups.find(({ grupo_id }) => isSame(grupo_id, recorded.grupo_id));
  const option = group?.componentes.find(({ id }) => isSame(id, recorded.componente_id));
  return group && option && selectedOption(group, option);
}

function allowsCount({ obrigatorio, minimo_escolhas, maximo_escolhas }: StorefrontOptionGroup, count: number): boolean {
  const least = Math.max(obrigatorio ? 1 : 0, finiteNumber(minimo_escolhas));
  const most = finiteNumber(maximo_escolhas) || Number.POSITIVE_INFINITY;
  return count >= least && count <= most;
}

/** Ids come as numbers from some servers. */
function isSame(one: unknown, other: unknown): boolean {
  return String(one) === String(other);
}
