import type { Produto } from '../../products/produto-record.ts';
import type { ComponenteVenda, VendaPayloadItem } from '../venda-payload-record.ts';

/** One line of the cart. Its amounts are reais, always rounded to whole centavos. Stored with pre-sales and the unfinished sale. */
export interface CartItem {
  /** The line's key, unique in the cart. Only for a product sold by unit is it the product's id. */
  productId: string;
  produtoId?: string | null;
  servicoId?: string | null;
  comboId?: string | null;
  tipo?: CartItemKind;
  product: Article;
  /** Kilograms for a weighed line. */
  quantity: number;
  unitPrice: number;
  discount: number;
  /** After the discount. */
  total: number;
  observacao?: string;
  componentes?: CartItemComponente[];
  /** What the options cost together. It is part of `unitPrice`; a weighed line pays it once, on top of its weight. */
  extraCentavos?: number;
  /** Of a quote's service. */
  codigo_tributacao_nacional?: string | null;
}

export type CartItemKind = VendaPayloadItem['tipo'];

export type CartItemComponente = ComponenteVenda;

/** What is rung up: a product, a combo or a service as the search found it, or the little that a quote says of its item. */
export interface Article extends Partial<Omit<Produto, 'codigo_barras' | 'estoque'>> {
  id: string;
  nome: string;
  codigo_barras?: string | null;
  estoque?: number | null;
  tipo?: CartItemKind;
  produto_id?: string | null;
  is_servico?: true;
  servico_id?: string | null;
  is_combo?: true;
  combo_id?: string;
  quantidade_itens?: number;
}

export function lineKind({ tipo, product }: CartItem): CartItemKind | undefined {
  return tipo ?? product.tipo;
}
