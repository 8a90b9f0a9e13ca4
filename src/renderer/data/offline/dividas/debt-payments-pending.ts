/*
 * Lists the sales for which a customer still owes, worked out from the local tables. The reads
 * narrow step by step: the ids of the customer's sales, the unpaid payments among them, then whole
 * rows and parts of just the sales that those payments name. Each remaining sale is shown through
 * its first open payment, with late charges worked out at reading time. Amounts are counted in
 * centavos and divided by 100 on the way out.
 */
import type { OfflineRow } from '../../../../ipc/sync-bridge.ts';
import type { PagamentoVendaPendente, VendaPendente } from '../../../sales/conta-receber-record.ts';
import { formatDateTimeSecondsBr } from '../../dates.ts';
import { receivedCentavos } from '../../debt-receipt.ts';
import { lateCharges } from '../../late-charges.ts';
import { finiteNumber } from '../../numbers.ts';
import { oldestFirst } from '../../time-order.ts';
import { idText, isDeleted } from '../local-rows.ts';
import type { OfflineHandler, OfflineParams } from '../offline-handler.ts';
import { pathId } from '../path-id.ts';
import { readRowsNaming, readSaleParts, type SaleParts } from '../vendas/sales-rows.ts';
import { isOpen, openCentavos, readUnpaid } from './debt-payments-open.ts';

/** A customer's sales with an open payment, newest first. */
export const listarVendasPendentesOffline: OfflineHandler<OfflineParams, VendaPendente[]> = async (
  bridge,
  companyId,
  _params,
  path,
) => {
  // The route is /vendas/pending/maria, so the customer's id comes one segment later than in
  // routes such as /clientes/maria/abatimentos.
  const ofCustomer = { column: 'cliente_id', ids: [pathId(path, 2)], columns: ['id'] };
  const bought = await readRowsNaming(bridge, { table: 'vendas', companyId, ...ofCustomer });
  // This goes by amounts alone, so it can let through sales that have no open payment;
  // vendaPendente drops them once the statuses are read.
  const unpaid = await readUnpaid(bridge, companyId, { venda_id: bought.map(({ id }) => id) });
  const ids = unpaid.map(({ venda_id }) => venda_id);
  const vendas = await readRowsNaming(bridge, { table: 'vendas', companyId, column: 'id', ids });
  const parts = await readSaleParts(bridge, companyId, vendas);
  const kept = vendas.filter((venda) => !isDeleted(venda));
  // Reversing works on a sorted copy, and the empty array stands in for null so that flatMap
  // leaves the sale out.
  return oldestFirst(kept, ({ criado_em }) => criado_em)
    .toReversed()
    .flatMap((venda) => vendaPendente(venda, parts) ?? []);
};

/** What the sale's first open payment owes today; null for a sale without one. */
function vendaPendente(venda: OfflineRow, { itensOf, pagamentosOf, statusOf }: SaleParts): VendaPendente | null {
  const pagamentos = pagamentosOf(venda);
  const open = pagamentos.find((pagamento) => isOpen(pagamento, statusOf(pagamento)));
  // A debt replaced after a part payment keeps its unpaid amount but is 'aprovado', so it must not
  // count here.
  if (!open) return null;

  // Charges are reckoned on the balance, not on the full value. With 10,000 centavos open, 300 of
  // interest and 200 of fine, valorPendente is 105 and valorPendenteOriginal 100.
  const charges = lateCharges(open, openCentavos(open));
  return {
    id: idText(venda.id),
    numero_venda: idText(venda.numero_venda),
    clienteId: idText(venda.cliente_id),
    valorTotal: finiteNumber(venda.total_centavos) / 100,
    valorPendente: charges.totalAtualizadoCentavos / 100,
    valorPendenteOriginal: openCentavos(open) / 100,
    valorJuros: charges.jurosCentavos / 100,
    valorMulta: charges.multaCentavos / 100,
    diasAtraso: charges.diasAtraso,
    dataCriacao: formatDateTimeSecondsBr(venda.criado_em),
    dataCriacaoISO: idText(venda.criado_em),
    quantidadeItens: itensOf(venda).length,
    pagamentos: pagamentos.flatMap((pagamento) => {
      // Payments with another status, or with none, are left out of the list.
      const status = statusOf(pagamento)?.status;
      return status === 'pendente' || status === 'aprovado' ? pagamentoListado(pagamento, status) : [];
    }),
    statusRecebimento: 'pendente',
  };
}

function pagamentoListado(row: OfflineRow, status: PagamentoVendaPendente['status']): PagamentoVendaPendente {
  return {
    id: idText(row.id),
    metodo: idText(row.metodo),
    valorOriginal: finiteNumber(row.valor_centavos) / 100,
    recebido: receivedCentavos(row) / 100,
    saldo: openCentavos(row) / 100,
    pagoEm: idText(row.pago_em) || null,
    prazoPagamento: idText(row.prazo_pagamento) || null,
    jurosDiaPercentual: finiteNumber(row.juros_dia_percentual),
    multaPercentual: finiteNumber(row.multa_percentual),
    diasCarencia: finiteNumber(row.dias_carencia),
    status,
  };
}
