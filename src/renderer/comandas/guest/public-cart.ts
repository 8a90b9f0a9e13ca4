import { newId } from '../../data/new-id.ts';
import { groupExtra } from '../../products/grupo-componentes-record.ts';
import type { ComandaItemComponente } from '../comanda-record.ts';
import type { CardapioPublicoProduto, PedidoMesaPublicaItem } from './mesa-publica-record.ts';

/** What a guest has chosen and not yet sent, in the order of choosing. */
export type PublicCart = readonly PublicCartLine[];

export interface PublicCartLine {
  /** Known only to this page. */
  key: string;
  /** By it the server knows the line when an order comes again. Another quantity is another order. */
  offline_id: string;
  item: PedidoMesaPublicaItem;
}

/** Each choice of options is a line of its own; without options a product's line grows. */
export function addToPublicCart(
  cart: PublicCart,
  produto: CardapioPublicoProduto,
  componentes: ComandaItemComponente[] = [],
  extraCentavos = 0,
): PublicCart {
  const plain = cart.find(({ item }) => item.produto_id === produto.id && item.componentes.length === 0);
  if (plain && componentes.length === 0) return stepLine(cart, plain.key, 1);

  const valor_unitario_centavos = produto.preco_centavos + extraCentavos;
  const item = { produto_id: produto.id, descricao: produto.nome, quantidade: 1, valor_unitario_centavos, componentes };
  return [...cart, { key: newId(), offline_id: newId(), item }];
}

/** A line that reaches zero leaves. */
export function stepLine(cart: PublicCart, key: string, step: number): PublicCart {
  return cart
    .map((line) => {
      if (line.key !== key) return line;
      return { key, offline_id: newId(), item: { ...line.item, quantidade: line.item.quantidade + step } };
    })
    .filter(({ item }) => item.quantidade > 0);
}

export function takeOneOf(cart: PublicCart, produtoId: string): PublicCart {
  const last = linesOf(cart, produtoId).at(-1);
  return last ? stepLine(cart, last.key, -1) : cart;
}

/** What was added while the order travelled stays. */
export function withoutSent(cart: PublicCart, sent: PublicCart): PublicCart {
  return sent.reduce((left, { key, item }) => stepLine(left, key, -item.quantidade), cart);
}

/** The server charges what the menu says when the order arrives, so the cart follows the menu. */
export function atMenuPrices(cart: PublicCart, menu: readonly CardapioPublicoProduto[] = []): PublicCart {
  return cart.map((line) => {
    const { item } = line;
    const produto = menu.find(({ id }) => id === item.produto_id);
    return produto ? { ...line, item: { ...item, ...pricesOf(produto, item.componentes) } } : line;
  });
}

function pricesOf({ preco_centavos, grupos_componentes }: CardapioPublicoProduto, chosen: ComandaItemComponente[]) {
  const offered = grupos_componentes.flatMap((group) => group.componentes);
  const componentes = chosen.map((choice) => {
    const option = offered.find(({ id }) => id === choice.componente_item_id) ?? choice;
    return { ...choice, preco_adicional_centavos: option.preco_adicional_centavos ?? 0 };
  });
  const extras = grupos_componentes.map((group) => {
    const own = componentes.filter((choice) => group.componentes.some(({ id }) => id === choice.componente_item_id));
    return groupExtra(
      group.tipo_calculo,
      own.map(({ preco_adicional_centavos }) => preco_adicional_centavos),
    );
  });
  return { componentes, valor_unitario_centavos: extras.reduce((price, extra) => price + extra, preco_centavos) };
}

export function linesOf(cart: PublicCart, produtoId: string): PublicCart {
  return cart.filter(({ item }) => item.produto_id === produtoId);
}

export function cartCount(cart: PublicCart): number {
  return cart.reduce((count, { item }) => count + item.quantidade, 0);
}

export function cartTotalCentavos(cart: PublicCart): number {
  return cart.reduce((total, line) => total + lineTotalCentavos(line), 0);
}

export function lineTotalCentavos({ item }: PublicCartLine): number {
  return item.quantidade * item.valor_unitario_centavos;
}
