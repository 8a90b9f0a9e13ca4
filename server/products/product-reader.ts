/*
 * Turns stored products into the form that callers receive. productReader loads names and settles
 * the day and the caller's right to see costs once, then returns a function that works per
 * product, so a long list doesn't repeat those lookups; names changed later don't reach an
 * existing reader. priceOnDay and promotionRuns decide the price for it and can be used alone for
 * another day.
 */
import { todaySaoPaulo } from '../../src/renderer/data/days.ts';
import { isWeighedProduct } from '../../src/renderer/data/product-units.ts';
import { expiryStatus, stockStatus } from '../../src/renderer/products/product-status-rules.ts';
import type { Caller } from '../frame/caller.ts';
import { optionGroupsOf } from './option-groups.ts';
import { fornecedores, localizacoes, marcas } from './records/cadastros.ts';
import { categorias } from './records/categorias.ts';
import { vinculosComponentes } from './records/grupos-componentes.ts';
import type { Produto } from './records/produtos.ts';
import { unidadesMedida } from './records/unidades-medida.ts';

/** Reads products as they are answered: with the names of what they refer to, today's price and the state of their stock. */
export function productReader(caller: Caller) {
  const { company, ownerId } = caller;
  const categoryNames = new Map(company.list(categorias).map(({ id, descricao }) => [id, descricao]));
  const brandNames = new Map(company.list(marcas).map(({ id, descricao }) => [id, descricao]));
  const supplierNames = new Map(company.list(fornecedores).map(({ id, nome }) => [id, nome]));
  const placeNames = new Map(company.list(localizacoes).map(({ id, nome }) => [id, nome]));
  // Switched-off links don't count here, so a product that has no others is answered without
  // groups.
  const links = company.list(vinculosComponentes, { where: { ativo: true } });
  const withOptions = new Set(links.map(({ produto_id }) => produto_id));
  // These values are assigned after the product's own and so cover them; their presence also sets
  // custo_oculto. A caller with the permission gets an empty object, which changes nothing.
  const hidden = caller.may('produtos:ver_custo') ? {} : { custo: 0, margem: 0, margem_atacado: null };
  const today = todaySaoPaulo();
  const now = new Date();

  return (produto: Produto) => {
    // The product's own unit comes first; if its id is missing or unknown, kg stands in for goods
    // sold by weight and un for others.
    const usualUnit = produto.tipo_venda === 'peso' ? 'kg' : 'un';
    const unidade =
      unidadesMedida.find(({ id }) => id === produto.unidade_medida_id) ??
      unidadesMedida.find(({ codigo }) => codigo === usualUnit);
    const { promocao, preco_final, desconto_percentual } = priceOnDay(produto, today);
    const unit = {
      unidade_medida_codigo: unidade?.codigo,
      unidade_medida_descricao: unidade?.descricao,
      unidade_medida_tipo: unidade?.tipo,
    };
    // So many fields take ten times as long to spread.
    return Object.assign({}, produto, hidden, {
      custo_oculto: 'custo' in hidden,
      usuario_id: ownerId,
      categoria: categoryNames.get(produto.categoria_id ?? '') ?? '',
      marca: brandNames.get(produto.marca_id ?? '') ?? null,
      fornecedor_nome: supplierNames.get(produto.fornecedor_id ?? '') ?? null,
      localizacao: placeNames.get(produto.localizacao_id ?? '') ?? null,
      ...unit,
      promocao,
      preco_final,
      preco_kg: isWeighedProduct(unit) ? preco_final : 0,
      desconto_percentual,
      estoque_alocado: produto.estoque_alocado ?? 0,
      estoque_reservado: produto.estoque_reservado ?? 0,
      status_estoque: stockStatus(produto.estoque, produto.estoque_minimo),
      status_produto: expiryStatus(produto.data_validade, now),
      tem_componentes: withOptions.has(produto.id),
      grupos_componentes: withOptions.has(produto.id) ? optionGroupsOf(company, produto.id) : [],
    });
  };
}

export type ProdutoLido = ReturnType<ReturnType<typeof productReader>>;

export function priceOnDay(produto: Produto, day: string) {
  const promocao = promotionRuns(produto, day);
  const preco_final = promocao ? Number(produto.preco_promocional) : produto.preco;
  // A price of 17.9 instead of 19.9 gives 10.05 per cent off; outside a promotion the answer is
  // null, not 0.
  const desconto_percentual = promocao ? Math.round((1 - preco_final / produto.preco) * 10_000) / 100 : null;
  return { promocao, preco_final, desconto_percentual };
}

export function promotionRuns(produto: Produto, today: string): boolean {
  const { preco_promocional, promocao_data_inicio, promocao_data_fim } = produto;
  // Dates compare as text because they are year-month-day, with any time cut off. A missing start
  // or end is taken as today and so sets no limit; both named days belong to the promotion.
  const hasBegun = (promocao_data_inicio ?? today).slice(0, 10) <= today;
  const goesOn = (promocao_data_fim ?? today).slice(0, 10) >= today;
  // The normal price may have been lowered since.
  return preco_promocional !== null && preco_promocional < produto.preco && hasBegun && goesOn;
}
