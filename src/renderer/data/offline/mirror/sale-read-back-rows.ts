/*
 * Lays a sale read from the server over its stored rows and returns the rows for five local
 * tables. It saves nothing itself: the caller brings the stored rows and writes the result. The
 * order matters, as payments take their user and first time from the sale row, and statuses take
 * their times from the finished payments.
 */
import type { OfflineRow } from '../../../../ipc/sync-bridge.ts';
import type { ItemVendaDetalhe, PagamentoVendaDetalhe, VendaDetalhe } from '../../../sales/venda-record.ts';
import { parseDateBr } from '../../dates.ts';
import { toCentavos } from '../../money.ts';
import { newId } from '../../new-id.ts';
import { latestStatusByPagamento } from '../../payment-status.ts';
import { getSessionIdentity } from '../../session/session.ts';
import { instantOf } from '../../time-order.ts';
import { findById, idText } from '../local-rows.ts';

interface StoredSale {
  /**
   * Undefined when the station doesn't have the sale yet.
   */
  venda: OfflineRow | undefined;
  itens: readonly OfflineRow[];
  pagamentos: readonly OfflineRow[];
  statuses: readonly OfflineRow[];
  /** Of its debt payments. One that came before the station knew the sale names no customer yet. */
  receipts: readonly OfflineRow[];
}

/** A sale as the server tells it, in rows of the local tables. What it doesn't tell (fees, the seller, times) stays as stored. */
export function rowsOfReadSale(
  sale: VendaDetalhe,
  stored: StoredSale,
  { companyId, motivo }: { companyId: string; motivo: string },
) {
  // An unknown sale starts from the company and the signed-in user, since the server's answer
  // doesn't name the seller.
  const venda = saleRow(sale, stored.venda ?? { empresa_id: companyId, usuario_id: getSessionIdentity().usuarioId });
  const ofSale = { venda_id: sale.id, empresa_id: companyId };

  // Payments come oldest first. One that was paid came about then, and what it left open with it.
  let lastTime = venda.criado_em;
  // Later spreads win: the server's fields cover the stored ones, while the user given first is
  // only a default.
  const pagamentos = sale.pagamentos.map((pagamento) => {
    const known = findById(stored.pagamentos, pagamento.id);
    // Relies on the order of the list. If a sale of 10:00 has an unknown payment paid at 12:00 and
    // then an unknown open one, both get 12:00.
    lastTime = idText(known?.criado_em ?? pagamento.pago_em ?? lastTime);
    return { usuario_id: venda.usuario_id, ...known, ...ofSale, ...paymentRow(pagamento), criado_em: lastTime };
  });

  const latest = latestStatusByPagamento(stored.statuses);
  const statuses = sale.pagamentos.flatMap(({ id, statusPagamento: status }, position) => {
    const before = latest.get(idText(id));
    // An unchanged status adds no row, so reading the same sale twice doesn't lengthen the
    // history.
    if (!status || status === before?.status) return [];
    const isUndone = status === 'cancelado' || status === 'estornado';
    // An undone payment is dated now. Another change to a known status takes the time of the last
    // payment, and a first status takes the time of its own payment.
    const since = isUndone ? Date.now() : instantOf(before ? lastTime : pagamentos[position]?.criado_em);
    // Keeps a status from being dated before the one it follows: 11:00 after a status of 12:00
    // becomes 12:00.
    const criado_em = new Date(Math.max(since, before ? instantOf(before.criado_em) : 0)).toISOString();
    return { id: newId(), pagamento_id: id, status, observacoes: (isUndone && motivo) || null, criado_em };
  });

  return {
    vendas: [venda],
    itens_venda: sale.itens.map((item) => ({ ...findById(stored.itens, item.id), ...ofSale, ...itemRow(item) })),
    usuario_pagamentos_venda: pagamentos,
    pagamento_status: statuses,
    movimentos_cliente: stored.receipts.map((row) => ({ ...row, cliente_id: row.cliente_id ?? sale.clienteId })),
  };
}

/**
 * Buyer fields that the server leaves out become null, so a name removed there goes here too. The
 * stored creation time is kept if there is one, and the displayed date is parsed only as a last
 * resort.
 */
function saleRow(sale: VendaDetalhe, stored: OfflineRow) {
  return {
    ...stored,
    id: sale.id,
    numero_venda: sale.numero_venda,
    usuario_id: stored.usuario_id,
    cliente_id: sale.clienteId,
    nome_consumidor: sale.nomeConsumidor ?? null,
    cpf_consumidor: sale.cpfConsumidor ?? null,
    endereco_consumidor: sale.enderecoConsumidor ?? null,
    comanda_id: sale.comandaId ?? null,
    total_centavos: toCentavos(sale.valorTotal),
    status: undoneAs[sale.statusPagamento ?? ''] ?? stored.status ?? 'concluida',
    criado_em: idText(stored.criado_em ?? sale.criado_em) || parseDateBr(sale.dataCriacao).toISOString(),
    atualizado_em: new Date().toISOString(),
  };
}

/**
 * Payments and sales spell these states differently. Any other payment status finds nothing here,
 * and the sale keeps its stored status or becomes `concluida`.
 */
const undoneAs: Record<string, string> = { cancelado: 'cancelada', estornado: 'estornada' };

/**
 * Add a column only if the server tells it: a key set here covers the stored value when spread,
 * even if it is undefined.
 */
function paymentRow(pagamento: PagamentoVendaDetalhe): OfflineRow {
  return {
    id: pagamento.id,
    metodo: pagamento.metodo,
    metadados: pagamento.metadados,
    valor_centavos: toCentavos(pagamento.valor),
    recebido_centavos: toCentavos(pagamento.valorRecebido),
    troco_centavos: toCentavos(pagamento.troco),
    parcelas: pagamento.parcelas,
    pago_em: pagamento.pago_em,
    prazo_pagamento: pagamento.prazoPagamento,
    juros_dia_percentual: pagamento.jurosDiaPercentual,
    multa_percentual: pagamento.multaPercentual,
    dias_carencia: pagamento.diasCarencia,
    juros_centavos: pagamento.jurosCentavosPagos,
    multa_centavos: pagamento.multaCentavosPagos,
  };
}

function itemRow(item: ItemVendaDetalhe): OfflineRow {
  return {
    id: item.id,
    produto_id: item.produtoId,
    produto_combo_id: item.produtoComboId,
    servico_id: item.servicoId,
    descricao: item.descricao,
    quantidade: item.quantidade,
    valor_unitario_centavos: toCentavos(item.valorUnitario),
    total_centavos: toCentavos(item.valorTotal),
    brinde: item.brinde,
    observacao: item.observacao,
  };
}
