import type { TolvarinBridge } from '../../../../ipc/bridge.ts';
import type { OfflineRow } from '../../../../ipc/sync-bridge.ts';
import type { AbatimentoPayload, AbatimentoResultado } from '../../../sales/conta-receber-record.ts';
import { debtPayment } from '../../debt-payment.ts';
import { receivedCentavos } from '../../debt-receipt.ts';
import { roundCentavos } from '../../money.ts';
import { finiteNumber } from '../../numbers.ts';
import { getStoredUser } from '../../session/session.ts';
import { customerAfterStoreCredit } from '../clientes/spent-store-credit.ts';
import { findById, idText, isSet } from '../local-rows.ts';
import { newRecord } from '../new-record.ts';
import type { OfflineBody, OfflineHandler } from '../offline-handler.ts';
import { pathId } from '../path-id.ts';
import { queueOfflineChange } from '../queue-offline-change.ts';
import { readRow, readSaleParts } from '../vendas/sales-rows.ts';
import { isOpen, openCentavos } from './debt-payments-open.ts';
import { debtPaymentRows, type ReceivedDebtPayment } from './debt-payments-rows.ts';

type AbatimentoBody = AbatimentoPayload & OfflineBody;

/** Takes money for one open payment of a credit sale. */
export const abaterVendaOffline: OfflineHandler<AbatimentoBody, AbatimentoResultado> = async (
  bridge,
  companyId,
  body,
  path,
) => {
  if (!getStoredUser()) throw new Error('Abatimento offline indisponivel neste dispositivo.');
  const vendaId = pathId(path);
  if (!vendaId) throw new Error('Venda invalida para abatimento offline.');
  const valor_centavos = roundCentavos(finiteNumber(body.valor_centavos));
  if (valor_centavos <= 0) throw new Error('O valor do abatimento deve ser maior que zero.');

  const venda = await readRow(bridge, 'vendas', vendaId, companyId);
  if (!venda) throw new Error('Venda nao encontrada no cache local.');
  const { pagamentosOf, statusOf } = await readSaleParts(bridge, companyId, [venda]);
  const pagamentos = pagamentosOf(venda);
  const owed = pagamentos.filter((pagamento) => isOpen(pagamento, statusOf(pagamento)));
  const pending = body.pagamento_id ? findById(owed, body.pagamento_id) : owed[0];
  if (!pending) throw new Error('Nenhum pagamento pendente encontrado para esta venda.');

  const paid = debtPayment(pending, openCentavos(pending), valor_centavos);
  const { prazo_pagamento } = body;
  if (paid.valor_restante > 0 && !prazo_pagamento) {
    throw new Error('Nova data de vencimento e obrigatoria para abatimento parcial.');
  }

  const metodo = body.metodo || idText(pending.metodo);
  const record = newRecord(companyId, body);
  const received = { record, venda, pending, valor_centavos, metodo, prazo_pagamento };
  const clientes = await customerAfterPayment(bridge, received, body);
  await bridge.saveOfflineTables({ companyId, tables: { ...debtPaymentRows(received, paid), clientes } });
  await queueOfflineChange(bridge, companyId, {
    tipo: 'venda_abater',
    referenciaTabela: 'vendas',
    referenciaId: vendaId,
    payload: { ...asServerKnows(body, received, owed[0]), vendaId, valor_centavos, offline_id: record.id },
  });

  const otherwiseOwed = owed.filter((pagamento) => pagamento !== pending);
  const valor_restante = paid.valor_restante + sum(otherwiseOwed, openCentavos);
  return {
    offline: true,
    venda_id: vendaId,
    numero_venda: idText(venda.numero_venda),
    pagamento_id: record.id,
    valor_abatido_centavos: valor_centavos,
    total_venda: finiteNumber(venda.total_centavos),
    recebido_total: sum(pagamentos, receivedCentavos) + valor_centavos,
    valor_restante,
    valor_juros_centavos: paid.valor_juros_centavos,
    valor_multa_centavos: paid.valor_multa_centavos,
    total_atualizado_centavos: paid.total_atualizado_centavos,
    metodo,
    quitado: valor_restante === 0,
  };
};

/**
 * The server doesn't know the payments that this station made, and takes the sale's oldest open one. What then stays open of
 * that one keeps its due date, without which the server would refuse.
 */
function asServerKnows(
  { pagamento_id, ...body }: AbatimentoBody,
  { venda, pending }: ReceivedDebtPayment,
  oldest: OfflineRow | undefined,
): object {
  if (!pagamento_id) return body;
  if (!isSet(venda.offline) && !isSet(pending.offline)) return { ...body, pagamento_id };
  return pending === oldest ? body : { prazo_pagamento: oldest?.prazo_pagamento, ...body };
}

/** A debt can be paid with store credit, or a part of it: the same credit must not pay again. */
function customerAfterPayment(
  bridge: TolvarinBridge,
  { record, venda, metodo, valor_centavos }: ReceivedDebtPayment,
  { payment_amounts = {} }: AbatimentoBody,
): Promise<OfflineRow[]> {
  // The typed amounts may cover several debts, and this one takes its share of each.
  const typed = sum(Object.values(payment_amounts), finiteNumber);
  const share = typed > 0 ? finiteNumber(payment_amounts.pre_pago) / typed : 0;
  const pagamentos =
    metodo === 'pagamento_misto'
      ? [{ metodo: 'pre_pago', valor_centavos: roundCentavos(valor_centavos * share) }]
      : [{ metodo, valor_centavos }];
  return customerAfterStoreCredit(bridge, record.empresa_id, { cliente_id: venda.cliente_id, pagamentos });
}

function sum<Item>(items: readonly Item[], amountOf: (item: Item) => number): number {
  return items.reduce((total, item) => total + amountOf(item), 0);
}
