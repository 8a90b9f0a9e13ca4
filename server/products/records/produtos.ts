/*
 * Declares the stored product, its kind and the defaults for a new one. Category, brand, supplier
 * and location are held as ids or null, so a reader has to look them up. A product made by
 * newProduto from a name alone is active, sold by the unit and has no stock and no price.
 */
import { type NewRecord, recordKind, type StoredRecord } from '../../frame/record-kind.ts';

/** As it is kept. Names of what it refers to, stock status and the price of today are worked out when it is read. */
export interface Produto extends StoredRecord {
  nome: string;
  descricao: string;
  tipo_produto: 'outro' | 'comida' | 'bebida' | 'roupa' | 'calcado' | 'espeto';
  cor: string;
  tamanho: string;
  condicao: 'novo' | 'usado';
  /**
   * Products may share one, as the sizes of a shoe do; a lookup by a shared code finds none of
   * them.
   */
  codigo: string | null;
  /**
   * Belongs to one product, and a leading zero makes no difference: 012345678905 clashes with
   * 12345678905.
   */
  codigo_barras: string;
  categoria_id: string | null;
  marca_id: string | null;
  fornecedor_id: string | null;
  localizacao_id: string | null;
  tipo_venda: 'unitario' | 'peso';
  /**
   * An id from the fixed list unidadesMedida, where the default 1 is Unidade.
   */
  unidade_medida_id: number;
  /** Prices in reais, margins in percent of the cost. */
  custo: number;
  preco: number;
  preco_atacado: number | null;
  /**
   * With custo 4 and preco 5 this is (5 - 4) / 4, kept as 25.
   */
  margem: number;
  margem_atacado: number | null;
  /**
   * May be a fraction, since goods sold by weight leave in parts such as 0.3.
   */
  estoque: number;
  estoque_minimo: number;
  /** Units of `estoque` that rentals hold, and those of them that customers have. Absent where none ever did. */
  estoque_reservado?: number;
  estoque_alocado?: number;
  data_validade: string | null;
  url_imagem: string | null;
  delivery: boolean;
  produto_destaque_delivery: boolean;
  visivel_catalogo: boolean;
  visivel_comanda_digital: boolean;
  gera_preparo: boolean;
  destino_preparo: string;
  tempo_preparo_minutos: number | null;
  preco_promocional: number | null;
  promocao_data_inicio: string | null;
  promocao_data_fim: string | null;
  promocao_descricao: string | null;
  cfop: string;
  ncm: string | null;
  origem: string;
  csosn: string;
  icms_st_base_retida: number | null;
  icms_st_aliquota: number | null;
  icms_substituto: number | null;
  icms_st_retido: number | null;
  cst: string | null;
  cst_nao_contrib: string | null;
  cst_pis: string | null;
  cst_cofins: string | null;
  cst_ipi: string | null;
  ativo: boolean;
}

export const produtos = recordKind<Produto>('produtos', {
  indexes: ['codigo_barras', 'codigo', 'categoria_id'],
  search: ['nome', 'codigo', 'codigo_barras', 'cor'],
});

/**
 * Completes a product from what the caller has. given is spread last, so its values win over the
 * defaults, and a key that is present but undefined overwrites its default too. nome has no
 * default, which is why the type demands it. The two rental counts are left out on purpose of
 * their rule: absent means that no rental ever held any.
 */
export function newProduto(given: Pick<Produto, 'nome'> & Partial<Produto>): NewRecord<Produto> {
  return {
    descricao: '',
    tipo_produto: 'outro',
    cor: '',
    tamanho: '',
    condicao: 'novo',
    codigo: null,
    codigo_barras: '',
    categoria_id: null,
    marca_id: null,
    fornecedor_id: null,
    localizacao_id: null,
    tipo_venda: 'unitario',
    unidade_medida_id: 1,
    custo: 0,
    preco: 0,
    preco_atacado: null,
    margem: 0,
    margem_atacado: null,
    estoque: 0,
    estoque_minimo: 0,
    data_validade: null,
    url_imagem: null,
    delivery: false,
    produto_destaque_delivery: false,
    visivel_catalogo: true,
    visivel_comanda_digital: true,
    gera_preparo: false,
    destino_preparo: 'cozinha',
    tempo_preparo_minutos: null,
    preco_promocional: null,
    promocao_data_inicio: null,
    promocao_data_fim: null,
    promocao_descricao: null,
    cfop: '5102',
    ncm: null,
    origem: '0',
    csosn: '102',
    icms_st_base_retida: null,
    icms_st_aliquota: null,
    icms_substituto: null,
    icms_st_retido: null,
    cst: null,
    cst_nao_contrib: null,
    cst_pis: null,
    cst_cofins: null,
    cst_ipi: null,
    ativo: true,
    ...given,
  };
}
