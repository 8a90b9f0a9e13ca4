/*
 * Turns the lines a customer sends into the lines an order keeps. Each one is looked up on the
 * present menu, its options are counted and checked against their groups, and its price is worked
 * out anew and compared with the price the customer saw. When all lines have passed, their goods
 * are checked against the stock together with what today's open orders still need. Nothing is
 * written here; any failure throws a Refusal and ends the whole order.
 */
import { randomUUID } from 'node:crypto';
import { todayAfterNight } from '../../src/renderer/data/days.ts';
import { formatCentavos } from '../../src/renderer/data/money.ts';
import type { DeliveryOrderStatus } from '../../src/renderer/delivery/pedido-delivery-record.ts';
import {
  optionsExtraCentavos,
  priceWithPromotion,
} from '../../src/renderer/delivery/storefront/rules/store-price-rules.ts';
import { demandTexts } from '../frame/demand-texts.ts';
import type { Records } from '../frame/records.ts';
import { Refusal } from '../frame/refusal.ts';
import { demandGuestQuantities } from '../products/demand-guest-quantities.ts';
import { combos } from '../products/records/combos.ts';
import { produtos } from '../products/records/produtos.ts';
import { demandStock, quantityByProduct } from '../stock/stock-check.ts';
import { deliveryMenu, type MenuProduct } from './delivery-menu.ts';
import type { Loja } from './loja.ts';
import { dishesOf } from './order-preparation.ts';
import { type ComponentePedidoDelivery, type ItemPedidoDelivery, pedidosDelivery } from './records/pedidos-delivery.ts';

/** A line as a customer sends it: one of the two ids, and each unit of an option by itself. */
export interface OrderedLine {
  produto_id?: string;
  produto_combo_id?: string;
  quantidade: number;
  preco_unitario_centavos: number;
  observacoes?: string;
  componentes?: { grupo_produto_id: string; componente_id: string }[];
}

/** Prices the lines from the menu; refuses what it doesn't offer, another price than it has, and too little stock. */
export function orderLines(loja: Loja, given: readonly OrderedLine[] | undefined): ItemPedidoDelivery[] {
  if (!Array.isArray(given) || given.length === 0) throw invalid('O pedido está sem itens.');
  demandGuestQuantities(given);
  const menu = deliveryMenu(loja);
  const itens = given.map((line) => {
    demandTexts(line, { observacoes: 1000 });
    // A combo may come with its id in both fields.
    const combo = menu.combos.find(({ id }) => id === line.produto_combo_id);
    // A combo id decides: with one set, the product id is ignored, so a combo that left the menu
    // is refused rather than sold as a product.
    const produto = line.produto_combo_id ? undefined : menu.produtos.find(({ id }) => id === line.produto_id);
    if (produto) return pricedLine(line, produto, chosenOptions(produto, line.componentes ?? []));
    if (!combo) throw unavailable(loja, line);
    return pricedLine(line, combo, []);
  });
  const { company, empresa } = loja;
  const goods = itens.flatMap((item) => dishesOf(company, item));
  // Filled on the first question of the stock check and reused for the others, so the open orders
  // are read at most once per call and not at all if nothing is asked.
  let ordered: Map<string, number> | undefined;
  demandStock({ caller: { companies: [empresa] }, company }, goods, (id) => {
    ordered ??= orderedBefore(company);
    return ordered.get(id) ?? 0;
  });
  return itens;
}

/** The customer has to know which of the lines to take out. */
function unavailable({ company }: Loja, { produto_id, produto_combo_id }: OrderedLine): Refusal {
  // Looks in the full records instead of the menu, because an item that was taken off the menu may
  // still have a name there to show.
  const known = produto_combo_id ? company.find(combos, produto_combo_id) : company.find(produtos, produto_id ?? '');
  const item = known ? `"${known.nome}"` : 'Um item da sacola';
  return new Refusal(409, 'ITEM_INDISPONIVEL', `${item} saiu do cardápio. Remova-o da sacola e tente de novo.`);
}

function pricedLine(
  line: OrderedLine,
  entry: MenuProduct | { id: string; nome: string; url_imagem: string | null; preco_centavos: number },
  options: ComponentePedidoDelivery[],
): ItemPedidoDelivery {
  // Tells the two kinds apart by this field alone. A combo entry that gained it would be priced as
  // a product and have its id kept in produto_id.
  const isProduct = 'grupos_componentes' in entry;
  const preco_unitario_centavos = isProduct
    ? priceWithPromotion(entry).preco + optionsExtraCentavos(unitsOf(options), entry.grupos_componentes)
    : entry.preco_centavos;
  // The customer's price is only compared, never used. Even one centavo of difference refuses the
  // line, whether the price rose or fell.
  if (preco_unitario_centavos !== line.preco_unitario_centavos) {
    const now = `agora custa ${formatCentavos(preco_unitario_centavos)}`;
    throw new Refusal(
      409,
      'PRECO_MUDOU',
      `O preço de "${entry.nome}" mudou: ${now}. Remova-o da sacola e adicione de novo.`,
    );
  }
  return {
    id: randomUUID(),
    produto_id: isProduct ? entry.id : null,
    produto_combo_id: isProduct ? null : entry.id,
    descricao: entry.nome,
    quantidade: line.quantidade,
    unidade: 'un',
    preco_unitario_centavos,
    valor_centavos: line.quantidade * preco_unitario_centavos,
    desconto_percentual: 0,
    url_imagem: entry.url_imagem,
    observacao: line.observacoes || null,
    componentes: options,
  };
}

/** An option that was chosen twice is one entry with its quantity. */
function chosenOptions(
  produto: MenuProduct,
  given: NonNullable<OrderedLine['componentes']>,
): ComponentePedidoDelivery[] {
  // Walks the groups of the menu, not the units that were sent, so a required group is noticed
  // even if nothing was sent for it.
  const chosen = produto.grupos_componentes.flatMap((group) => {
    const { id: grupo_produto_id, grupo_id, nome: grupo_nome, componentes } = group;
    const ids = given.filter((unit) => unit.grupo_produto_id === grupo_produto_id).map((unit) => unit.componente_id);
    // A required group with a minimum of 0 still asks for one choice: max(1, 0) = 1.
    const least = Math.max(group.obrigatorio ? 1 : 0, group.minimo_escolhas);
    if (ids.length < least) throw invalid(`Escolha ao menos ${least} em "${grupo_nome}" de "${produto.nome}".`);
    // A maximum of 0 means no limit.
    if (group.maximo_escolhas > 0 && ids.length > group.maximo_escolhas) {
      throw invalid(`Escolha no máximo ${group.maximo_escolhas} em "${grupo_nome}" de "${produto.nome}".`);
    }
    return componentes
      .map(({ id: componente_id, nome, preco_adicional_centavos }) => ({
        grupo_produto_id,
        grupo_id,
        grupo_nome,
        componente_id,
        componente_nome: nome,
        quantidade: ids.filter((id) => id === componente_id).length,
        preco_unitario_centavos: preco_adicional_centavos,
      }))
      .filter(({ quantidade }) => quantidade > 0);
  });
  // Units whose group or option isn't on the menu are in no entry. If 3 were sent and one is
  // unknown, the entries add up to 2, and the line is refused instead of losing an option
  // silently.
  if (unitsOf(chosen).length !== given.length) {
    throw new Refusal(409, 'ITEM_INDISPONIVEL', `Uma opção de "${produto.nome}" não está mais disponível.`);
  }
  return chosen;
}

/** Each chosen unit by itself, as the storefront counts them. */
export function unitsOf(options: readonly ComponentePedidoDelivery[]) {
  // An entry with quantidade 2 at 300 centavos becomes two units, each with
  // preco_adicional_centavos 300, the field name the price rules read on a menu option.
  return options.flatMap(({ quantidade, preco_unitario_centavos, ...option }) =>
    Array.from({ length: quantidade }, () => ({ ...option, preco_adicional_centavos: preco_unitario_centavos })),
  );
}

/** Orders under way take their goods when they are handed over. One that was forgotten, or is for a later day, holds none. */
function orderedBefore(company: Records): Map<string, number> {
  const today = todayAfterNight();
  const goods = company
    .list(pedidosDelivery, { where: { status: underWay } })
    .filter(({ agendado_para, criado_em }) => todayAfterNight(new Date(agendado_para ?? criado_em)) === today)
    .flatMap(({ itens }) => itens.flatMap((item) => dishesOf(company, item)));
  return quantityByProduct(goods);
}

/**
 * Unpaid orders are among them, so goods stay held while a customer pays, until the order expires.
 * A status missing from this list frees its goods.
 */
const underWay: DeliveryOrderStatus[] = [
  'aguardando_pagamento',
  'novo',
  'aceito',
  'preparando',
  'em_preparo',
  'pronto',
  'saiu_entrega',
];

function invalid(mensagem: string): Refusal {
  return new Refusal(400, 'DADOS_INVALIDOS', mensagem);
}
