import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import type { ListQuery } from '../../shell/page/list-states.tsx';
import type { ListFilter } from '../../shell/page/search-filter-bar.tsx';
import type { Option } from '../../shell/ui/fields/option-keys.ts';
import { useMobileViewport } from '../../shell/use-mobile-viewport.ts';
import type { Marca } from '../cadastros-record.ts';
import { categoriasQuery } from '../categorias.ts';
import { fornecedoresQuery } from '../fornecedores.ts';
import { localizacoesQuery } from '../localizacoes.ts';
import { marcasQuery } from '../marcas.ts';
import type { Produto, ProdutoFiltros, StatusEstoque } from '../produto-record.ts';
import { tamanhosProdutosQuery } from '../produtos.ts';

type FilterName = keyof ProdutoFiltros;

const ALL = 'all';

/** What narrows the product list, and the drop-downs that choose it. */
export function useProductFilters(showsSizes: boolean) {
  const isMobile = useMobileViewport();
  const [chosen, setChosen] = useState<Partial<Record<FilterName, string>>>({});
  const categorias = useQuery(categoriasQuery('produto'));
  const fornecedores = useQuery(fornecedoresQuery());
  const marcas = useQuery(marcasQuery());
  const localizacoes = useQuery(localizacoesQuery());
  const tamanhos = useQuery({ ...tamanhosProdutosQuery(), enabled: showsSizes });

  const offered: Partial<Record<FilterName, Option[]>> = {
    categoria_id: categorias.data?.map(({ id, descricao }) => ({ value: id, label: descricao })),
    fornecedor_id: fornecedores.data?.map(({ id, nome }) => ({ value: id, label: nome })),
    marca_id: marcas.data && brandOptions(marcas.data),
    localizacao_id: localizacoes.data && textOptions(localizacoes.data.map(({ nome }) => nome)),
    tamanho: tamanhos.data && textOptions(tamanhos.data),
  };

  // A category or supplier that has been deleted stops narrowing the list.
  const isOffered = (name: FilterName, value: string) => offered[name]?.some((one) => one.value === value) ?? true;
  const filtros: ProdutoFiltros = Object.fromEntries(
    Object.entries(chosen).filter(([name, value]) => value !== ALL && isOffered(name as FilterName, value)),
  );

  function select(name: FilterName, label: string, all: string, options = offered[name] ?? []): ListFilter {
    return {
      label,
      value: filtros[name] ?? ALL,
      onValueChange: (value) => setChosen((before) => ({ ...before, [name]: value })),
      options: [{ value: ALL, label: all }, ...options],
      // A tablet that is turned upright goes on showing what narrows its list.
      hidden: isMobile && name !== 'status' && !filtros[name],
    };
  }

  const selects = (listed: readonly Produto[]): ListFilter[] => [
    select('categoria_id', 'Categoria', 'Todas'),
    select('fornecedor_id', 'Fornecedor', 'Todos'),
    ...(offered.marca_id?.length ? [select('marca_id', 'Marca', 'Todas')] : []),
    select('localizacao_id', 'Localização', 'Todas'),
    ...(showsSizes ? [select('tamanho', 'Tamanho', 'Todos')] : []),
    select('status', 'Status', 'Todos', statusOptions(listed, filtros.status)),
  ];

  const failed = [categorias, fornecedores, marcas, localizacoes, tamanhos].filter(
    ({ isLoadingError }) => isLoadingError,
  );
  const optionsQuery: ListQuery = {
    isError: failed.length > 0,
    isFetching: failed.some(({ isFetching }) => isFetching),
    refetch: () => failed.map(({ refetch }) => refetch()),
  };

  return { filtros, selects, optionsQuery };
}

function brandOptions(marcas: readonly Marca[]): Option[] {
  const brands = marcas
    .map(({ id, descricao }) => ({ value: String(id), label: descricao }))
    .sort((one, other) => one.label.localeCompare(other.label, 'pt-BR'));
  return brands.length > 0 ? [...brands, { value: 'sem_marca', label: 'Sem marca' }] : [];
}

/** The stock's states, which a server may put in words of its own. A chosen one stays also when it finds nothing. */
function statusOptions(listed: readonly Produto[], chosen: ProdutoFiltros['status']): Option[] {
  const states: string[] = [...stockStates, ...listed.map(({ status_estoque }) => status_estoque)];
  if (chosen && chosen !== 'em_promocao') states.push(chosen);
  return [{ value: 'em_promocao', label: 'Produtos em Promoção' }, ...textOptions(states.sort())];
}

const stockStates: readonly StatusEstoque[] = ['Acabou o estoque', 'Estoque baixo', 'Estoque adequado'];

function textOptions(texts: readonly string[]): Option[] {
  return [...new Set(texts)].filter(Boolean).map((text) => ({ value: text, label: text }));
}
