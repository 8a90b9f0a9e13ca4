import { todaySaoPaulo } from '../../src/renderer/data/days.ts';
import { toCentavos } from '../../src/renderer/data/money.ts';
import { groupExtra, groupsThatPrice } from '../../src/renderer/products/grupo-componentes-record.ts';
import type { Records } from '../frame/records.ts';
import { Refusal } from '../frame/refusal.ts';
import type { OfflineMarks } from '../frame/resource.ts';
import { optionGroupsOf } from '../products/option-groups.ts';
import { priceOnDay } from '../products/product-reader.ts';
import { categorias } from '../products/records/categorias.ts';
import { gruposComponentes } from '../products/records/grupos-componentes.ts';
import { type Produto, produtos } from '../products/records/produtos.ts';
import type { Empresa } from '../settings/records/empresas.ts';
import type { LineToOrder } from './comanda-bodies.ts';

interface Shop {
  empresa: Pick<Empresa, 'componentes_produto_comandas'>;
  company: Records;
}

/** Of what a guest sends, only this is believed. */
export interface GuestLine extends Pick<OfflineMarks, 'offline_id'> {
  produto_id: string;
  quantidade: number;
  componentes?: { componente_item_id: string }[];
}

/** What guests may order, by category and name. */
export function guestMenu(shop: Shop) {
  return shop.company
    .list(produtos, { sort: 'nome' })
    .filter(isOnMenu)
    .map((produto) => menuEntry(shop, produto))
    .sort((one, other) => one.categoria.localeCompare(other.categoria, 'pt-BR'));
}

/** Names and prices a guest's line from the menu, and refuses what that doesn't offer. */
export function pricedLine(shop: Shop, { produto_id, quantidade, componentes, offline_id }: GuestLine): LineToOrder {
  const produto = shop.company.find(produtos, String(produto_id));
  if (!produto) throw invalid('Produto indisponível no cardápio.');
  if (!isOnMenu(produto)) throw invalid(`"${produto.nome}" não está mais no cardápio.`);
  if (produto.tipo_venda === 'peso') throw invalid(`"${produto.nome}" é pesado na hora. Peça a quem atende.`);

  const { nome, preco_centavos, grupos_componentes } = menuEntry(shop, produto);
  const ids = Array.isArray(componentes) ? componentes.map((option) => option?.componente_item_id) : [];
  const groups = grupos_componentes.map((group) => choiceIn(group, ids));
  const chosen = groups.flatMap((group) => group.chosen);
  if (chosen.length !== ids.length) throw invalid(`Opção indisponível para "${nome}".`);
  return {
    produto_id,
    descricao: nome,
    quantidade,
    valor_unitario_centavos: groups.reduce((price, { extra }) => price + extra, preco_centavos),
    componentes: chosen,
    brinde: false,
    offline_id,
  };
}

function isOnMenu({ ativo, visivel_catalogo, visivel_comanda_digital }: Produto): boolean {
  return ativo && visivel_catalogo && visivel_comanda_digital;
}

function menuEntry({ empresa, company }: Shop, produto: Produto) {
  const { id, nome, descricao, url_imagem, categoria_id } = produto;
  const preco_centavos = toCentavos(priceOnDay(produto, todaySaoPaulo()).preco_final);
  const groups = offeredGroups(company, id);
  return {
    id,
    nome,
    descricao: descricao || null,
    preco_centavos,
    url_imagem,
    categoria: (categoria_id && company.find(categorias, categoria_id)?.descricao) || 'Outros',
    grupos_componentes: empresa.componentes_produto_comandas ? groups : groupsThatPrice(preco_centavos, groups),
  };
}

function offeredGroups(company: Records, produtoId: string) {
  return optionGroupsOf(company, produtoId)
    .filter(({ ativo, grupo_id }) => ativo && company.get(gruposComponentes, grupo_id).ativo)
    .map(({ grupo_id, grupo_nome, obrigatorio, minimo_escolhas, maximo_escolhas, tipo_calculo, componentes }) => ({
      grupo_id,
      grupo_nome,
      obrigatorio,
      minimo_escolhas,
      maximo_escolhas,
      tipo_calculo,
      componentes: componentes
        .filter(({ ativo }) => ativo)
        .map(({ id, nome, preco_adicional_centavos }) => ({ id, nome, preco_adicional_centavos })),
    }))
    .filter(({ componentes }) => componentes.length > 0);
}

function choiceIn(group: ReturnType<typeof offeredGroups>[number], ids: readonly string[]) {
  const { grupo_nome, obrigatorio, minimo_escolhas, maximo_escolhas } = group;
  const chosen = [...new Set(ids)]
    .flatMap((wanted) => group.componentes.filter(({ id }) => id === wanted))
    .map(({ id, ...option }) => ({ componente_item_id: id, grupo_nome, ...option }));
  if (obrigatorio && chosen.length < minimo_escolhas)
    throw invalid(`Escolha ao menos ${minimo_escolhas} em "${grupo_nome}".`);
  if (chosen.length > maximo_escolhas) throw invalid(`Escolha no máximo ${maximo_escolhas} em "${grupo_nome}".`);

  const prices = chosen.map(({ preco_adicional_centavos }) => preco_adicional_centavos);
  return { chosen, extra: groupExtra(group.tipo_calculo, prices) };
}

function invalid(mensagem: string): Refusal {
  return new Refusal(400, 'DADOS_INVALIDOS', mensagem);
}
