import { randomUUID } from 'node:crypto';
import type { OfflineSaleItem, OfflineSalePayload, OfflineSalePayment } from '../../ipc/vendas-bridge.ts';
import { normalizeVendaRowForOfflineCache } from './normalize-venda-row.ts';
import { amountInCentavos, centavosFromReais, paymentMethodCode, wholeNumber } from './sale-amounts.ts';

export interface OfflineSaleOrder {
  userId: string;
  companyId: string;
  responsavelVendaId: string;
  criadoPor: string | null;
  payload: OfflineSalePayload;
  items: readonly OfflineSaleItem[];
  payments: readonly OfflineSalePayment[];
}

export type ProductId = string | number;

export interface SoldProduct {
  productId: ProductId;
  quantity: number;
}

type FindProductName = (productId: ProductId) => unknown;

export type OfflineSaleRows = ReturnType<typeof buildOfflineSaleRows>;

/** The rows that a sale leaves in the local tables. */
export function buildOfflineSaleRows(order: OfflineSaleOrder, soldAt: Date, productName: FindProductName) {
  const venda = buildVenda(order, soldAt);
  const pagamentos = order.payments.map((payment) => buildPagamento(payment, order, venda));
  return {
    venda,
    itens: order.items.map((item) => buildItem(item, venda, productName)),
    pagamentos,
    statuses: pagamentos.map(({ id, metodo }) => ({
      id: randomUUID(),
      pagamento_id: id,
      status: metodo === 'prazo' ? 'pendente' : 'aprovado',
      criado_em: venda.criado_em,
    })),
    movimentos: productsSold(order.items).map(({ productId, quantity }) => ({
      id: randomUUID(),
      empresa_id: order.companyId,
      produto_id: productId,
      usuario_id: order.userId,
      tipo: 'saida',
      quantidade: quantity,
      motivo: `Venda ID: ${venda.numero_venda}`,
      criado_em: venda.criado_em,
    })),
  };
}

/** What leaves the stock, line by line. The contents of combos are left to the server. */
export function productsSold(items: readonly OfflineSaleItem[]): SoldProduct[] {
  return items.flatMap((item) => {
    const productId = soldProductId(item);
    const quantity = soldQuantity(item);
    return productId === null || quantity <= 0 ? [] : [{ productId, quantity }];
  });
}

function buildVenda({ userId, companyId, responsavelVendaId, payload, items }: OfflineSaleOrder, soldAt: Date) {
  const criadoEm = soldAt.toISOString();
  return normalizeVendaRowForOfflineCache(
    {
      id: payload.offline_id || randomUUID(),
      numero_venda: String(Number(String(soldAt.getTime()).slice(-9))),
      cliente_id: payload.cliente_id || null,
      nome_consumidor: payload.nome_consumidor ?? null,
      cpf_consumidor: payload.cpf_consumidor ?? null,
      endereco_consumidor: payload.endereco_consumidor ?? null,
      total_centavos: saleTotal(payload, items),
      desconto_geral_centavos: amountInCentavos(payload.desconto_geral_centavos, 0),
      usuario_id: userId,
      empresa_id: companyId,
      responsavel_venda_id: responsavelVendaId,
      venda_ficha: payload.venda_ficha ? 1 : 0,
      status: 'concluida',
      offline: 1,
      criado_em: criadoEm,
      atualizado_em: criadoEm,
    },
    'offline',
  );
}

type VendaRow = ReturnType<typeof buildVenda>;

function saleTotal({ total_centavos, total }: OfflineSalePayload, items: readonly OfflineSaleItem[]): number {
  if ((total_centavos ?? total ?? null) !== null) return amountInCentavos(total_centavos, total);
  return items.reduce((sum, item) => sum + amountInCentavos(item.total_centavos, item.total), 0);
}

function buildItem(item: OfflineSaleItem, venda: VendaRow, productName: FindProductName) {
  const productId = soldProductId(item);
  const quantity = soldQuantity(item);
  const total = amountInCentavos(item.total_centavos, item.total);
  const unitPrice =
    quantity > 0 ? Math.round(total / quantity) : centavosFromReais(item.valor_unitario ?? item.unitPrice);
  return {
    id: randomUUID(),
    venda_id: venda.id,
    produto_id: productId,
    produto_combo_id: item.produto_combo_id || item.comboId || item.product?.combo_id || null,
    combo_item: 0,
    descricao:
      item.descricao || item.product?.nome || (productId === null ? null : productName(productId)) || 'Item avulso',
    quantidade: quantity,
    valor_unitario_centavos: wholeNumber(item.valor_unitario_centavos ?? undefined, unitPrice),
    total_centavos: total,
    comissionado: 0,
    percentual_comissao: 0,
    valor_comissao_centavos: 0,
    observacao: item.observacao ?? null,
    criado_em: venda.criado_em,
    atualizado_em: venda.criado_em,
  };
}

function soldProductId(item: OfflineSaleItem): ProductId | null {
  if (item.comboId) return null;
  return item.produto_id || item.productId || item.product?.id || null;
}

function soldQuantity({ quantidade, quantity }: OfflineSaleItem): number {
  return Number(quantidade ?? quantity) || 1;
}

function buildPagamento(payment: OfflineSalePayment, { userId, companyId }: OfflineSaleOrder, venda: VendaRow) {
  const metodo = paymentMethodCode(payment.metodo ?? payment.method);
  const valor = amountInCentavos(payment.valor_centavos, payment.valor ?? payment.amount);
  const troco = amountInCentavos(payment.troco_centavos, payment.troco ?? payment.change);
  return {
    id: randomUUID(),
    venda_id: venda.id,
    usuario_id: userId,
    empresa_id: companyId,
    metodo,
    valor_centavos: valor,
    recebido_centavos: receivedCentavos(metodo, valor, troco, payment.recebido_centavos),
    troco_centavos: troco,
    parcelas: Math.max(1, wholeNumber(payment.parcelas, 1)),
    taxa_centavos: payment.taxa_centavos ?? 0,
    provedor: payment.provedor ?? null,
    externo_id: payment.externo_id ?? null,
    pago_em: metodo === 'prazo' ? null : venda.criado_em,
    moeda: String(payment.moeda || 'BRL').toUpperCase(),
    prazo_pagamento: payment.prazo_pagamento ?? null,
    metadados: payment.metadados ?? payment.meta ?? {},
    juros_dia_percentual: 0,
    multa_percentual: 0,
    dias_carencia: 0,
    criado_em: venda.criado_em,
    atualizado_em: venda.criado_em,
  };
}

function receivedCentavos(metodo: string, valor: number, troco: number, recebido: unknown): number {
  if (metodo === 'prazo') return 0;
  const inCash = metodo === 'dinheiro' || metodo === 'cash';
  return wholeNumber(recebido ?? undefined, inCash ? valor + troco : valor);
}
