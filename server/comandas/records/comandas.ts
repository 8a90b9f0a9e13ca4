import type { ComandaStatus, TipoComanda } from '../../../src/renderer/comandas/comanda-record.ts';
import type { MovimentoPagamento } from '../../../src/renderer/data/caixa/sale-money.ts';
import { type NewRecord, recordKind, type StoredRecord } from '../../frame/record-kind.ts';

/** Its totals, its table's name and the like are worked out when it is read. */
export interface Comanda extends StoredRecord {
  numero: string;
  /** The same as a number, to count on from. */
  numero_ordem: number;
  status: ComandaStatus;
  tipo_comanda: TipoComanda | null;
  mesa_id: string | null;
  cliente_id: string | null;
  cliente_nome: string | null;
  cliente_cpf: string | null;
  cliente_telefone: string | null;
  observacoes: string | null;
  usuario_id: string;
  responsavel_comanda_id: string;
  cartao_comanda_id: string | null;
  data_abertura: string;
  data_fechamento: string | null;
  checkin_previsto: string | null;
  checkout_previsto: string | null;
  /** The bill was printed. */
  travada_em: string | null;
  travada_por_nome: string | null;
  /** The closing, or the first partial payment, has fixed the extras; before that they are 0. */
  adicionais_definidos: boolean;
  couvert_unitario_centavos: number;
  couvert_quantidade_pessoas: number;
  taxa_servico_percentual: number;
  desconto_centavos: number;
  /** The sale that it became. */
  venda_id: string | null;
  pagamentos_parciais: PagamentoParcial[];
  /** Partial payments that were given back. Absent in older records. */
  pagamentos_devolvidos?: PagamentoParcial[];
}

export interface PagamentoParcial {
  id: string;
  metodo: string;
  valor_centavos: number;
  recebido_centavos: number;
  participante: string | null;
  /** Of what was paid online. */
  externo_id?: string;
  /** What it brought to the register and took from it. Absent in older records. */
  movimentos?: MovimentoPagamento[];
}

export const comandas = recordKind<Comanda>('comandas', {
  indexes: ['status', 'mesa_id', 'numero_ordem', 'data_abertura', 'atualizado_em', 'venda_id'],
});

export function newComanda(
  given: Pick<Comanda, 'numero' | 'usuario_id' | 'responsavel_comanda_id' | 'data_abertura'> & Partial<Comanda>,
): NewRecord<Comanda> {
  return {
    numero_ordem: Number.parseInt(given.numero, 10) || 0,
    status: 'aberta',
    tipo_comanda: null,
    mesa_id: null,
    cliente_id: null,
    cliente_nome: null,
    cliente_cpf: null,
    cliente_telefone: null,
    observacoes: null,
    cartao_comanda_id: null,
    data_fechamento: null,
    checkin_previsto: null,
    checkout_previsto: null,
    travada_em: null,
    travada_por_nome: null,
    adicionais_definidos: false,
    couvert_unitario_centavos: 0,
    couvert_quantidade_pessoas: 0,
    taxa_servico_percentual: 0,
    desconto_centavos: 0,
    venda_id: null,
    pagamentos_parciais: [],
    ...given,
  };
}
