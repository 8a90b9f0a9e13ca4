import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { useMemo } from 'react';
import { empresaAtualQuery } from '../../data/company/empresa.ts';
import { usePagedQuery } from '../../shell/page/paging.ts';
import { useSelection } from '../../shell/page/use-selection.ts';
import { estacoesPreparoQuery } from '../estacoes-preparo.ts';
import { isRunningOut, listFigures } from '../product-status-rules.ts';
import { produtosQuery, resumoProdutosQuery } from '../produtos.ts';
import { withinPromotionFilter } from './load-all-products.ts';
import type { ShopDisplay } from './product-display.ts';
import { useProductFilters } from './use-product-filters.ts';

export type ProductList = ReturnType<typeof useProductList>;

const PER_PAGE = 30;

/** One page of the catalogue under a search, with its filters and a selection that outlasts both. */
export function useProductList(search: string, isTyping: boolean) {
  const shop = useShopDisplay();
  const { filtros, selects, optionsQuery } = useProductFilters(shop.showsSizes);
  const { query, rows, paging } = usePagedQuery((page) => produtosQuery(search, page, PER_PAGE, filtros), PER_PAGE);
  const figures = useQuery({ ...resumoProdutosQuery(search, filtros), placeholderData: keepPreviousData });
  const isOutdated = figures.isPlaceholderData && !query.isPlaceholderData;
  const { status } = filtros;
  const listed = useMemo(() => rows && withinPromotionFilter(rows, { status }), [rows, status]);
  const selection = useSelection(listed, { isWaiting: isTyping || query.isPlaceholderData });

  return {
    shop,
    search,
    filtros,
    filterSelects: selects(rows ?? []),
    optionsQuery,
    query,
    paging,
    selection,
    /** What was selected on other pages comes first, so that a bulk action touches nothing unseen. */
    shown: listed && [...selection.unlisted, ...listed],
    /** The page's own. */
    runningOut: rows?.filter(isRunningOut) ?? [],
    /** Of the whole search; until they come, and from a server that counts nothing, of the page. */
    figures: (!isOutdated && figures.data) || listFigures(rows ?? []),
  };
}

function useShopDisplay(): ShopDisplay {
  const company = useQuery(empresaAtualQuery()).data;
  const stations = useQuery(estacoesPreparoQuery()).data;
  return {
    showsSizes: company?.segmento === 'loja',
    stationName: (codigo) => stations?.find((station) => station.codigo === codigo)?.nome,
  };
}
