import { leadingNumber } from '../data/numbers.ts';
import { toAbsoluteAssetUrl, toRelativeAssetUrl } from '../data/server-address.ts';

/** Products sold together at one price. Prices are in reais, pictures have absolute addresses. */
export interface Combo {
  id: string;
  nome: string;
  descricao: string | null;
  preco: number;
  /** Offered at the counter. */
  ativo: boolean;
  /** Offered in the delivery menu, which only an active combo may be. */
  delivery: boolean;
  url_imagem: string | null;
  quantidade_itens: number;
  itens: ComboItem[];
}

export interface ComboItem {
  id: string;
  produto_id: string;
  quantidade: number;
  produto_nome: string;
  codigo_barras: string | null;
  url_imagem: string | null;
  produto_preco?: number;
}

export interface ComboPayload {
  nome: string;
  descricao: string | null;
  preco: number;
  ativo: boolean;
  /** Left out, it stays as it is. */
  delivery?: boolean;
  url_imagem: string | null;
  itens: Pick<ComboItem, 'produto_id' | 'quantidade'>[];
}

/** As the server and the local mirror send it; the price may come in centavos. */
export type ComboRecebido = Pick<Combo, 'id' | 'nome'> & {
  descricao?: string | null;
  preco?: number | string | null;
  preco_centavos?: number | null;
  ativo?: boolean | number | null;
  delivery?: boolean | number | null;
  url_imagem?: string | null;
  quantidade_itens?: number | null;
  itens?: ComboItemRecebido[] | null;
};

type ComboItemRecebido = Pick<ComboItem, 'id' | 'produto_id' | 'produto_nome'> & {
  quantidade?: number | string | null;
  codigo_barras?: string | null;
  url_imagem?: string | null;
  produto_preco?: number | string | null;
};

export function normalizeCombo(received: ComboRecebido): Combo {
  const itens = Array.isArray(received.itens) ? received.itens.map(normalizeComboItem) : [];
  return {
    id: received.id,
    nome: received.nome,
    descricao: received.descricao || null,
    preco: leadingNumber(received.preco) ?? (received.preco_centavos ?? 0) / 100,
    ativo: Boolean(received.ativo),
    delivery: Boolean(received.delivery),
    url_imagem: toAbsoluteAssetUrl(received.url_imagem || null),
    quantidade_itens: received.quantidade_itens || itens.length,
    itens,
  };
}

function normalizeComboItem(received: ComboItemRecebido): ComboItem {
  const produto_preco = leadingNumber(received.produto_preco);
  return {
    id: received.id,
    produto_id: received.produto_id,
    quantidade: leadingNumber(received.quantidade) ?? 0,
    produto_nome: received.produto_nome,
    codigo_barras: received.codigo_barras || null,
    url_imagem: toAbsoluteAssetUrl(received.url_imagem || null),
    ...(produto_preco !== undefined && { produto_preco }),
  };
}

export function toApiCombo<Fields extends Partial<ComboPayload>>(combo: Fields): Fields {
  return { ...combo, url_imagem: toRelativeAssetUrl(combo.url_imagem) };
}
