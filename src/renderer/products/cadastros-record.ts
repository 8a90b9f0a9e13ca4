import { toAbsoluteAssetUrl, toRelativeAssetUrl } from '../data/server-address.ts';

export interface Categoria {
  id: string;
  /** The category's name. */
  descricao: string;
  /** Absolute. */
  url_imagem: string | null;
  tipo: TipoCategoria;
  /** Place in the menus of counter, digital comanda and delivery, 1 to 20. */
  ordem_delivery: number | null;
  criado_em: string;
}

export type TipoCategoria = 'produto' | 'servico' | 'contas_pagar';

/** Without a type: of products. */
export type CategoriaPayload = Pick<Categoria, 'descricao'> &
  Partial<Pick<Categoria, 'url_imagem' | 'tipo' | 'ordem_delivery'>>;

export function normalizeCategoria(received: Categoria): Categoria {
  return received && { ...received, url_imagem: toAbsoluteAssetUrl(received.url_imagem) };
}

export function toApiCategoria<Fields extends Partial<CategoriaPayload>>(categoria: Fields): Fields {
  return categoria.url_imagem ? { ...categoria, url_imagem: toRelativeAssetUrl(categoria.url_imagem) } : categoria;
}

export interface Marca {
  id: string;
  /** The brand's name. */
  descricao: string;
}

export interface Fornecedor {
  id: string;
  nome: string;
  email: string;
  telefone: string;
  cnpj: string;
  /** The salesperson's name. */
  vendedor: string;
  endereco: string;
  observacoes: string;
  criado_em: string;
}

export type FornecedorPayload = Omit<Fornecedor, 'id' | 'criado_em'>;

export const SUPPLIER_FORM_DEFAULTS: FornecedorPayload = {
  nome: '',
  email: '',
  telefone: '',
  cnpj: '',
  vendedor: '',
  endereco: '',
  observacoes: '',
};

/** Where a product is kept in the shop. */
export interface Localizacao {
  id: string;
  nome: string;
  descricao: string | null;
}

export interface PreparationStation {
  id: string;
  /** "cozinha", "bar" and others: given by the server, and kept when the station gets another name. */
  codigo: string;
  nome: string;
  ativo: boolean;
  /** Class of an icon font. */
  icone: string;
}

export interface UnidadeMedida {
  id: number;
  codigo: string;
  descricao: string;
  /** "peso", "unidade" and others. */
  tipo: string;
  ativo: boolean;
}
