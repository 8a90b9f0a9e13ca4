/*
 * Builds the storefront's menu: the products and combos that are active and open to delivery, with
 * prices in centavos. Products are sorted by their category's place and each gets its promotion
 * and its option groups. The store's settings decide whether what is out of stock is hidden and
 * how many option groups are shown. The demo orders pick their products from this same menu.
 */
import { todaySaoPaulo } from '../../src/renderer/data/days.ts';
import { toCentavos } from '../../src/renderer/data/money.ts';
import { groupsThatPrice } from '../../src/renderer/products/grupo-componentes-record.ts';
import { optionGroupsOf } from '../products/option-groups.ts';
import { priceOnDay } from '../products/product-reader.ts';
import { categorias } from '../products/records/categorias.ts';
import { type Combo, combos } from '../products/records/combos.ts';
import { gruposComponentes, vinculosComponentes } from '../products/records/grupos-componentes.ts';
import { type Produto, produtos } from '../products/records/produtos.ts';
import type { Loja } from './loja.ts';

/**
 * Products without a category, or whose category has no place of its own, sort here.
 */
const LAST_PLACE = 1000;

/**
 * Derived from the function, so a field added to or dropped from the answer changes the type with
 * it.
 */
export type DeliveryMenu = ReturnType<typeof deliveryMenu>;
/**
 * One product as the menu shows it, not the stored Produto.
 */
export type MenuProduct = DeliveryMenu['produtos'][number];

/** What can be ordered, in the order of the categories. Anybody may read it: no cost and no stock. */
export function deliveryMenu({ company, empresa }: Loja) {
  const sections = new Map(company.list(categorias).map((categoria) => [categoria.id, categoria]));
  const placeOf = ({ categoria_id }: Produto) => sections.get(categoria_id ?? '')?.ordem_delivery ?? LAST_PLACE;
  // With hiding off everything passes. With it on, a product that isn't found counts as stock 0
  // and fails.
  const isInStock = (produto?: Produto) => !empresa.delivery_ocultar_sem_estoque || (produto?.estoque ?? 0) > 0;
  // One part out of stock takes the whole combo off the menu when hiding is on.
  const isComplete = ({ itens }: Combo) => itens.every((part) => isInStock(company.find(produtos, part.produto_id)));
  // Sorted by name first. The later sort by category is stable, so names stay in order within a
  // category.
  const onMenu = { where: { ativo: true, delivery: true }, sort: 'nome' } as const;

  const entries = company
    .list(produtos, onMenu)
    .filter(isInStock)
    .sort((one, other) => placeOf(one) - placeOf(other));
  // Made once, outside the loop, so the links are read a single time for the whole menu.
  const groupsOf = optionReader({ company, empresa });
  return {
    produtos: entries.map((produto) => ({
      id: produto.id,
      nome: produto.nome,
      descricao: produto.descricao,
      url_imagem: produto.url_imagem,
      categoria: sections.get(produto.categoria_id ?? '')?.descricao ?? '',
      ativo: true,
      produto_destaque_delivery: produto.produto_destaque_delivery,
      preco_centavos: toCentavos(produto.preco),
      ...promotionOf(produto),
      grupos_componentes: groupsOf(produto),
    })),
    combos: company
      .list(combos, onMenu)
      .filter(isComplete)
      .map(({ id, nome, descricao, url_imagem, preco }) => {
        return { id, nome, descricao, url_imagem, preco_centavos: toCentavos(preco) };
      }),
  };
}

/** A price that the normal one has fallen below is no promotion. */
function promotionOf({ preco, preco_promocional, promocao_data_inicio, promocao_data_fim }: Produto) {
  // At a normal price of 20, a promotional price of 23.9 is dropped, and so is one of exactly 20.
  // The dates go out as stored; whether today falls between them isn't checked here.
  const promocao = preco_promocional !== null && preco_promocional < preco;
  return promocao
    ? { promocao, preco_promocional, promocao_data_inicio, promocao_data_fim, desconto_percentual: null }
    : {
        promocao,
        preco_promocional: null,
        promocao_data_inicio: null,
        promocao_data_fim: null,
        desconto_percentual: null,
      };
}

/**
 * Returns a function that gives a product's option groups, with the links it has read kept in its
 * closure.
 */
function optionReader({ company, empresa }: Pick<Loja, 'company' | 'empresa'>) {
  const links = company.list(vinculosComponentes, { where: { ativo: true } });
  // Spares the products without options the fuller lookup in optionGroupsOf.
  const withOptions = new Set(links.map(({ produto_id }) => produto_id));
  return (produto: Produto) => {
    if (!withOptions.has(produto.id)) return [];
    // Link, group and option can each be switched off, and a group left without options is
    // dropped. The id handed out is the link's, as one group can hang on several products;
    // grupo_id names the group itself.
    const groups = optionGroupsOf(company, produto.id)
      .filter(({ ativo, grupo_id }) => ativo && company.get(gruposComponentes, grupo_id).ativo)
      .map(({ vinculo_id, grupo_id, grupo_nome, componentes, ...rules }) => ({
        id: vinculo_id,
        grupo_id,
        nome: grupo_nome,
        ordem: rules.ordem,
        obrigatorio: rules.obrigatorio,
        minimo_escolhas: rules.minimo_escolhas,
        maximo_escolhas: rules.maximo_escolhas,
        tipo_calculo: rules.tipo_calculo,
        componentes: componentes
          .filter(({ ativo }) => ativo)
          .map(({ id, nome, ordem, preco_adicional_centavos }) => ({ id, nome, ordem, preco_adicional_centavos })),
      }))
      .filter((group) => group.componentes.length > 0);
    // With the setting on, all groups are shown. With it off, groupsThatPrice picks from them by
    // today's final price.
    if (empresa.componentes_produto_delivery) return groups;
    return groupsThatPrice(toCentavos(priceOnDay(produto, todaySaoPaulo()).preco_final), groups);
  };
}
