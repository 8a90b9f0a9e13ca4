import type { MovimentoPagamento } from '../../../src/renderer/data/caixa/sale-money.ts';
import type { ModalidadeVenda } from '../../../src/renderer/sale/venda-payload-record.ts';
import type { StatusRecebimento } from '../../../src/renderer/sales/conta-receber-record.ts';
import type { MetadadosPagamento, StatusPagamento } from '../../../src/renderer/sales/venda-record.ts';
import { type NewRecord, recordKind, type StoredRecord } from '../../frame/record-kind.ts';

/** A sale with all that belongs to it. */
export interface Venda extends StoredRecord {
  numero_venda: number;
  /** The owner, whoever sold. */
  usuario_id: string;
  responsavel_venda_id: string;
  status: 'concluida' | 'cancelada' | 'estornada';
  motivo_cancelamento: string | null;
  /** When it was cancelled or refunded. Absent in older records. */
  desfeita_em?: string;
  cliente_id: string | null;
  /** The consumer of a sale without a registered customer. */
  cpf_consumidor: string | null;
  nome_consumidor: string | null;
  endereco_consumidor: string | null;
  modalidade_venda: ModalidadeVenda;
  /** A sale of event tickets. */
  venda_ficha: boolean;
  total_centavos: number;
  desconto_geral_centavos: number;
  /** How far changed items have moved the service fee of the comandas that were billed. Absent in older records. */
  ajuste_taxa_servico_centavos?: number;
  orcamento_id: string | null;
  comanda_id: string | null;
  /** Whose comanda was billed. Absent in older records. */
  agendamento_id?: string | null;
  /** The service order that was billed. Absent in older records. */
  ordem_servico_id?: string | null;
  /** The delivery order that was handed over, and the channel that it came from. Absent in older records. */
  delivery_pedido_id?: string | null;
  delivery_canal?: string | null;
  /** The guest's stay that was billed. Absent in older records. */
  estadia_id?: string | null;
  /** The contract whose deposit or rest was billed. Absent in older records. */
  contrato_id?: string | null;
  /** How far a credit sale is paid; null for sales that owed nothing. */
  recebimento: StatusRecebimento | null;
  itens: ItemVenda[];
  /** What was sold until the lines were changed, oldest first. Absent while they are as they were. */
  vendido_antes?: VendidoAntes[];
  /** Oldest first. */
  pagamentos: PagamentoVenda[];
}

export interface VendidoAntes extends Pick<Venda, 'itens' | 'total_centavos' | 'desconto_geral_centavos'> {
  ate: string;
}

/** Also the lines that were exchanged or taken out since. */
export function linesEverSold({ itens, vendido_antes = [] }: Venda): ItemVenda[] {
  return [itens, ...vendido_antes.map((before) => before.itens)].flat();
}

export interface ItemVenda {
  id: string;
  /** Absent where the ids tell it. */
  tipo?: 'produto' | 'servico' | 'adicional';
  produto_id: string | null;
  servico_id: string | null;
  produto_combo_id: string | null;
  /** The contents of a combo, which is a line of its own: they only leave the stock. */
  combo_item: boolean;
  descricao: string;
  /** Kilograms for weighed goods. */
  quantidade: number;
  valor_unitario_centavos: number;
  total_centavos: number;
  /** What the line cost the shop when it was sold. Absent in older records. */
  custo_centavos?: number;
  brinde: boolean;
  observacao: string | null;
  codigo_tributacao_nacional: string | null;
  componentes: { nome: string; preco_adicional_centavos: number }[] | null;
  /** Who earns the commission, or null for nobody. Absent: the seller of the sale. */
  colaborador_id?: string | null;
  /** The lines that it came in exchange for, the first one first. Absent on what was never exchanged. */
  trocado_de?: string[];
}

export interface PagamentoVenda {
  id: string;
  /** Code of the payment method. */
  metodo: string;
  valor_centavos: number;
  /** In cash with the change. */
  recebido_centavos: number;
  troco_centavos: number;
  parcelas: number;
  taxa_centavos: number;
  provedor: string | null;
  externo_id: string | null;
  pago_em: string | null;
  /** yyyy-mm-dd. */
  prazo_pagamento: string | null;
  juros_dia_percentual: number;
  multa_percentual: number;
  dias_carencia: number;
  /** Late charges within what was received. */
  juros_centavos: number;
  multa_centavos: number;
  metadados: MetadadosPagamento;
  /** What it brought to the register and took from it. Absent while that is as amount and statuses tell. */
  movimentos?: MovimentoPagamento[];
  criado_em: string;
  /** Each status that it came to, the present one last. */
  statuses: StatusPagamentoVenda[];
}

export interface StatusPagamentoVenda {
  id: string;
  status: StatusPagamento;
  observacoes: string | null;
  criado_em: string;
}

export const vendas = recordKind<Venda>('vendas', {
  indexes: [
    'criado_em',
    'atualizado_em',
    'numero_venda',
    'cliente_id',
    'nome_consumidor',
    'recebimento',
    'agendamento_id',
    'desfeita_em',
  ],
});

export function newVenda(
  given: Pick<Venda, 'numero_venda' | 'usuario_id' | 'responsavel_venda_id' | 'total_centavos' | 'itens'> &
    Partial<Venda>,
): NewRecord<Venda> {
  return {
    status: 'concluida',
    motivo_cancelamento: null,
    cliente_id: null,
    cpf_consumidor: null,
    nome_consumidor: null,
    endereco_consumidor: null,
    modalidade_venda: 'varejo',
    venda_ficha: false,
    desconto_geral_centavos: 0,
    orcamento_id: null,
    comanda_id: null,
    recebimento: null,
    pagamentos: [],
    ...given,
  };
}

export function newItemVenda(
  given: Pick<ItemVenda, 'id' | 'descricao' | 'quantidade' | 'valor_unitario_centavos' | 'total_centavos'> &
    Partial<ItemVenda>,
): ItemVenda {
  return {
    produto_id: null,
    servico_id: null,
    produto_combo_id: null,
    combo_item: false,
    brinde: false,
    observacao: null,
    codigo_tributacao_nacional: null,
    componentes: null,
    ...given,
  };
}

/** It came in exchange for another line, or is the fee of a delivery, whose coupon is for the goods. */
export function isChargedInFull(item: Pick<ItemVenda, 'trocado_de' | 'tipo' | 'colaborador_id'> | undefined): boolean {
  return Boolean(item?.trocado_de?.length) || (item?.tipo === 'adicional' && item.colaborador_id === null);
}

/** Whoever made the sale, but on an appointment's comanda the member of staff whom the line names. */
export function sellerOf({ agendamento_id, responsavel_venda_id }: Venda, { colaborador_id }: ItemVenda): string {
  return (agendamento_id && colaborador_id) || responsavel_venda_id;
}

/** A service that was typed into a quote by hand has no id. */
export function isService({ servico_id, tipo }: ItemVenda): boolean {
  return servico_id !== null || tipo === 'servico';
}

export function statusOf({ statuses }: PagamentoVenda): StatusPagamento {
  return statuses.at(-1)?.status ?? '';
}

/** What a payment still owes, without late charges. */
export function openCentavos(pagamento: PagamentoVenda): number {
  const isPending = statusOf(pagamento) === 'pendente';
  return isPending ? Math.max(0, pagamento.valor_centavos - pagamento.recebido_centavos) : 0;
}
