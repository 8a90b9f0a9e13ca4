import { queryOptions } from '@tanstack/react-query';
import { stationPatienceMs } from '../../data/request-limits.ts';
import { searchKey } from '../../data/search-text.ts';
import { getCompanyId } from '../../data/session/session.ts';
import type { Combo } from '../../products/combo-record.ts';
import { listarCombos } from '../../products/combos.ts';
import { listarProdutos } from '../../products/produtos.ts';
import type { Servico } from '../../products/servico-record.ts';
import { listarServicos } from '../../products/servicos.ts';
import type { Article } from '../cart/cart-item-record.ts';

/** Begins the key of everything that the counter's search box lists. */
export const produtosPosKey = ['produtos-pos'];

export const searchRowsQuery = (term: string) =>
  queryOptions({
    queryKey: [...produtosPosKey, getCompanyId(), term],
    queryFn: async () => ({ term, rows: await searchRows(term) }),
    // Further scans may be waiting behind it.
    retry: false,
  });

/** Listed without a term. */
export const FIRST_ROWS = 20;

/** A short code or a multiplier that is being typed is no name to search for. */
export function searchTerm(text: string): string {
  const term = text.trim();
  return /^(\d{1,7}|\*[\d,]*)$/.test(term) ? '' : term;
}

/** Of what the search finds for a code: the articles that have it as the shop's own, such as all sizes of a shoe. */
export function rowsCoded<Row extends Pick<Article, 'codigo'>>(rows: readonly Row[], code: string): Row[] {
  return rows.filter(({ codigo }) => codigo === code);
}

/**
 * "azul m" also finds "Camiseta Azul G", for the m within its name. Before it come the names that hold the text as it was typed, then
 * those with words that begin with the typed ones.
 */
export function typedNamesFirst<Row extends Pick<Article, 'nome'>>(rows: readonly Row[], term: string): Row[] {
  const typed = wordsOf(term);
  const places = rows.map(({ nome }) => {
    const name = ` ${wordsOf(nome)}`;
    if (name.includes(typed)) return 0;
    return typed.split(' ').every((word) => name.includes(` ${word}`)) ? 1 : 2;
  });
  return [0, 1, 2].flatMap((place) => rows.filter((_, index) => places[index] === place));
}

/** Guaraná-Cola is typed without its hyphen. */
const wordsOf = (text: string) =>
  searchKey(text)
    .replace(/[^\p{L}\d]+/gu, ' ')
    .trim();

async function searchRows(term: string): Promise<Article[]> {
  const patience = stationPatienceMs();
  const [produtos, combos, servicos] = await Promise.all([
    listarProdutos(term, 1, term ? undefined : FIRST_ROWS, patience),
    listarCombos(term, patience).catch(() => []),
    listarServicos(term, patience).catch(() => []),
  ]);
  const rows = [
    ...produtos,
    ...combos.filter(({ ativo }) => ativo).map(comboRow),
    ...servicos.filter(({ ativo }) => ativo !== false).map(serviceRow),
  ];
  return typedNamesFirst(rows, term);
}

function comboRow({ id, nome, descricao, preco, url_imagem, quantidade_itens }: Combo): Article {
  return {
    id: `combo:${id}`,
    nome,
    descricao: descricao || 'Combo de produtos',
    codigo_barras: null,
    categoria: 'Combo',
    estoque: null,
    preco,
    preco_final: preco,
    url_imagem,
    is_combo: true,
    combo_id: id,
    quantidade_itens,
  };
}

function serviceRow({ id, nome, descricao, categoria, preco }: Servico): Article {
  return {
    id: `servico:${id}`,
    nome,
    descricao: descricao || 'Serviço',
    codigo_barras: null,
    categoria: categoria || 'Serviço',
    estoque: null,
    preco,
    preco_final: preco,
    is_servico: true,
    servico_id: id,
  };
}
