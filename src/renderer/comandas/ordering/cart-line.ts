/*
 * Turns what the waiter sets for a product into a cart line, and a cart line into the item to
 * send. A draft holds the quantity as text; cartLine fixes it into a number and adds the price in
 * centavos, an id and the time. The stock check sets a line against the items on the comanda and
 * the lines waiting in the cart, using the same conversion as the item to send.
 */
import { roundCentavos, toCentavos } from '../../data/money.ts';
import { newId } from '../../data/new-id.ts';
import { formatTrimmedDecimal, parseCommaDecimalText } from '../../data/numbers.ts';
import { isWeighedProduct } from '../../data/product-units.ts';
import { freeStock } from '../../products/product-status-rules.ts';
import type { Article } from '../../sale/cart/cart-item-record.ts';
import { unitPriceOf } from '../../sale/ringing/article-price.ts';
import type { ComandaItem, ComandaItemComponente, NovoItemComanda } from '../comanda-record.ts';
import { goodsTaken } from '../goods-taken-rules.ts';
import { type ChosenOptions, type OptionGroup, optionsSurcharge } from './chosen-options.ts';

/** A line that is chosen and not sent yet. */
export interface ComandaCartLine {
  /** Also its `offline_id`: the server knows the line by it when an order is sent again. */
  tempId: string;
  comandaId: string;
  /** In milliseconds. */
  chosenAt: number;
  produto: Article;
  /** With the weight, for a weighed product. */
  nome: string;
  quantidade: number;
  observacoes?: string;
  brinde: boolean;
  /** Options included; 0 for a gift. */
  valorUnitarioCentavos: number;
  componentes?: ComandaItemComponente[];
}

/** What the waiter sets for one product. */
export interface ItemDraft {
  produto: Article;
  /** As typed. */
  quantidade: string;
  observacoes: string;
  brinde: boolean;
  componentes: ChosenOptions;
}

/** A weighed portion goes as one unit, at the price of its weight. */
export function newItemDraft(produto: Article, quantity: number): ItemDraft {
  const weight = portionWeight(produto);
  // The weight is added to the name on a copy, so the caller's product keeps its own. The copy
  // still has peso_kg_final, from which orderedItem gets the weight later. Passing a draft's
  // product in again would add the weight to the name twice.
  return {
    produto: weight ? { ...produto, nome: `${produto.nome} (${weightText(weight)})` } : produto,
    quantidade: formatTrimmedDecimal(weight ? 1 : Math.max(1, quantity)),
    observacoes: '',
    brinde: false,
    componentes: [],
  };
}

function portionWeight(produto: Article): number | undefined {
  // A weight of 0 or a missing one becomes undefined, and the product is then handled like one
  // sold by the unit.
  return (isWeighedProduct(produto) && produto.peso_kg_final) || undefined;
}

function weightText(kilograms: number): string {
  // 0.35 gives "350 g" and 1.5 gives "1.5 kg"; Number drops the zeros that toFixed leaves.
  return kilograms >= 1 ? `${Number(kilograms.toFixed(3))} kg` : `${Math.round(kilograms * 1000)} g`;
}

export function cartLine(comandaId: string, draft: ItemDraft, groups: readonly OptionGroup[]): ComandaCartLine {
  const { produto, brinde, componentes } = draft;
  return {
    tempId: newId(),
    comandaId,
    chosenAt: Date.now(),
    produto,
    nome: produto.nome,
    observacoes: draft.observacoes.trim() || undefined,
    brinde,
    componentes: componentes.length > 0 ? [...componentes] : undefined,
    ...draftAmounts(draft, groups),
  };
}

type LineAmounts = Pick<ComandaCartLine, 'quantidade' | 'valorUnitarioCentavos'>;

export function draftAmounts(draft: ItemDraft, groups: readonly OptionGroup[]): LineAmounts {
  const price = basePriceCentavos(draft.produto) + optionsSurcharge(draft.componentes, groups);
  // At least 1 is ordered: empty text, "0" and "0.5" give 1, while "2.5" stays. A gift drops the
  // options' surcharge along with the price.
  return {
    quantidade: Math.max(1, parseCommaDecimalText(draft.quantidade)),
    valorUnitarioCentavos: draft.brinde ? 0 : price,
  };
}

export function basePriceCentavos(produto: Article): number {
  return Math.max(0, toCentavos(unitPriceOf(produto, null)));
}

export function lineTotal({ quantidade, valorUnitarioCentavos }: LineAmounts): number {
  // A quantity of 2.5 at 3999 gives 9997.5, so the product has to be rounded to whole centavos.
  return roundCentavos(quantidade * valorUnitarioCentavos);
}

/** Why the stock doesn't cover a line beside what the comanda and its cart hold; null when it does. Gifts don't count. */
export function stockRefusal(
  line: ComandaCartLine,
  items: readonly Pick<ComandaItem, 'produto_id' | 'quantidade' | 'peso_kg' | 'brinde'>[],
  cart: readonly ComandaCartLine[],
): string | null {
  const { id } = line.produto;
  // A product without a stock figure is never refused.
  if (line.brinde || line.produto.estoque == null) return null;
  // Cart lines are converted first, so that goodsTaken can add them up with the comanda's items.
  // The line being judged must not be in cart already, or it counts twice.
  const ordered = [...items, ...cart.map(orderedItem)]
    .filter(({ produto_id, brinde }) => produto_id === id && !brinde)
    .reduce((sum, item) => sum + goodsTaken(item), 0);
  const estoque = freeStock(line.produto);
  // Equal is enough: with 5 free and 4 ordered, 1 more passes and 2 are refused.
  if (estoque >= ordered + goodsTaken(orderedItem(line))) return null;
  const onComanda = ordered > 0 ? ` (${formatTrimmedDecimal(ordered)} já na comanda)` : '';
  return `"${line.nome}" tem ${formatTrimmedDecimal(estoque)} em estoque${onComanda}.`;
}

export function orderedItem(line: ComandaCartLine): NovoItemComanda & { offline_id: string } {
  // A weighed portion carries its weight in peso_kg beside its quantity in units; for other
  // products peso_kg is undefined.
  return {
    offline_id: line.tempId,
    produto_id: line.produto.id,
    descricao: line.nome,
    quantidade: line.quantidade,
    valor_unitario_centavos: line.valorUnitarioCentavos,
    peso_kg: portionWeight(line.produto),
    observacoes: line.observacoes,
    brinde: line.brinde,
    componentes: line.componentes,
  };
}
