import type { OfflineMarks } from '../frame/resource.ts';
import type { Comanda } from './records/comandas.ts';
import type { ItemComanda } from './records/itens-comanda.ts';

export interface ComandaHeaderBody
  extends Partial<
    Pick<
      Comanda,
      | 'cliente_id'
      | 'cliente_nome'
      | 'cliente_cpf'
      | 'cliente_telefone'
      | 'observacoes'
      | 'checkin_previsto'
      | 'checkout_previsto'
      | 'tipo_comanda'
    >
  > {
  cartao_codigo?: string | null;
}

export interface OpeningBody extends ComandaHeaderBody, OfflineMarks {
  id?: string;
  mesa_id?: string | null;
  /** Empty for the next free one. */
  numero?: string;
  cartao_codigo_barras?: string | null;
}

export interface LineToOrder
  extends Pick<ItemComanda, 'descricao' | 'quantidade' | 'valor_unitario_centavos' | 'brinde'>,
    Partial<
      Pick<ItemComanda, 'id' | 'produto_id' | 'peso_kg' | 'observacoes' | 'status' | 'componentes' | 'lote_pedido_id'>
    >,
    OfflineMarks {}

export interface ClosingBody extends OfflineMarks {
  pagamentos: (Paid & { status?: 'aprovado' | 'pendente'; cliente_id?: string })[];
  adicionais?: Partial<Adicionais>;
  /** The lines that a station without a connection charged. */
  itens_cobrados?: Pick<ItemComanda, 'id' | 'quantidade'>[];
}

export interface PartialPaymentBody {
  pagamentos: (Paid & { participante?: string })[];
  /** Absent once the first payment has fixed them. */
  adicionais?: Adicionais;
}

export interface Adicionais {
  aplicar_couvert: boolean;
  quantidade_pessoas: number;
  aplicar_taxa_servico: boolean;
  desconto_centavos: number;
}

export interface Paid {
  metodo: string;
  valor_centavos: number;
  recebido_centavos?: number;
  /** The gateway's id of what was paid online. */
  externo_id?: string;
}
