import type { Cliente } from '../../customers/cliente-record.ts';
import { toCentavos } from '../../data/money.ts';
import { type CartItem, lineKind } from '../cart/cart-item-record.ts';
import { paidUnitCentavos } from '../cart/line-changes.ts';
import type { ModalidadeVenda, PagamentoVenda, VendaPayload, VendaPayloadItem } from '../venda-payload-record.ts';

/** A sale as it is confirmed. Its amounts are reais. */
export interface ConfirmVendaInput {
  offlineId?: string;
  total: number;
  received: number;
  change: number;
  saleItems: readonly CartItem[];
  paymentMethod: string;
  selectedCustomer?: Pick<Cliente, 'id'> | null;
  userId?: string;
  companyId?: string;
  /** The seller, when it isn't the user. */
  responsavelVendaId?: string;
  orcamentoId?: string | null;
  ordemServicoId?: string | null;
  /** Without any, `paymentMethod` pays the total. */
  mixedPayments?: readonly PagamentoVenda[];
  manualCustomerName?: string;
  manualCustomerCpf?: string;
  manualCustomerAddress?: string;
  modalidadeVenda?: ModalidadeVenda | null;
  descontoGeral?: number;
}

export function vendaPayload(sale: ConfirmVendaInput): VendaPayload {
  const payments = sale.mixedPayments?.length ? sale.mixedPayments : [wholePayment(sale)];
  return {
    offline_id: sale.offlineId,
    cliente_id: sale.selectedCustomer?.id ?? null,
    total: sale.total,
    usuario_id: sale.userId || null,
    empresa_id: sale.companyId || null,
    responsavel_venda_id: sale.responsavelVendaId || sale.userId || null,
    orcamento_id: sale.orcamentoId ?? null,
    ordem_servico_id: sale.ordemServicoId ?? null,
    cpf_consumidor: sale.manualCustomerCpf || null,
    nome_consumidor: sale.manualCustomerName || null,
    endereco_consumidor: sale.manualCustomerAddress || null,
    modalidade_venda: sale.modalidadeVenda ?? 'varejo',
    desconto_geral_centavos: toCentavos(sale.descontoGeral),
    items: sale.saleItems.map(payloadItem),
    pagamentos: payments.map(sentPayment),
  };
}

function wholePayment({ paymentMethod, total, received, change }: ConfirmVendaInput): PagamentoVenda {
  return {
    metodo: paymentMethod,
    valor_centavos: toCentavos(total),
    recebido_centavos: paymentMethod === 'prazo' ? undefined : toCentavos(received || total),
    troco_centavos: toCentavos(change),
  };
}

export function payloadItem(line: CartItem): VendaPayloadItem {
  const { product, componentes } = line;
  const name = product.nome || product.descricao || 'Item avulso';
  return {
    ...soldThing(line),
    descricao: componentes?.length ? `${name} - ${componentes.map(({ nome }) => nome).join(', ')}` : name,
    quantidade: line.quantity,
    valor_unitario: line.unitPrice,
    total: line.total,
    valor_unitario_centavos: paidUnitCentavos(line),
    total_centavos: toCentavos(line.total),
    observacao: line.observacao || null,
    codigo_tributacao_nacional: line.codigo_tributacao_nacional ?? null,
    componentes: componentes ?? null,
  };
}

type SoldThing = Pick<VendaPayloadItem, 'produto_id' | 'servico_id' | 'produto_combo_id' | 'tipo'>;

/** The line's key counts as an id only when neither the line nor its article names one. */
function soldThing(line: CartItem): SoldThing {
  const { product, productId: key } = line;
  const kind = lineKind(line);
  const produto_combo_id = line.comboId ?? product.combo_id ?? null;
  if (produto_combo_id) return { produto_id: null, servico_id: null, produto_combo_id, tipo: kind ?? 'adicional' };

  const produto_id = firstStated(line.produtoId, product.produto_id, (kind ?? 'produto') === 'produto' ? key : null);
  const servico_id = firstStated(line.servicoId, product.servico_id, kind === 'servico' ? key : null);
  const tipo = kind ?? (produto_id ? 'produto' : servico_id ? 'servico' : 'adicional');
  return { produto_id, servico_id, produto_combo_id, tipo };
}

/** Null states that there is none. */
function firstStated(...ids: (string | null | undefined)[]): string | null {
  return ids.find((id) => id !== undefined) ?? null;
}

function sentPayment(payment: PagamentoVenda): PagamentoVenda {
  const { metodo, valor_centavos, troco_centavos = 0, parcelas, prazo_pagamento } = payment;
  const handedOver = metodo === 'dinheiro' ? valor_centavos + troco_centavos : valor_centavos;
  const recebido_centavos = payment.recebido_centavos ?? (metodo === 'prazo' ? undefined : handedOver);
  return { metodo, valor_centavos, recebido_centavos, troco_centavos, parcelas, prazo_pagamento };
}
