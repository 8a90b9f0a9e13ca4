/*
 * Takes a payment on a credit sale while offline. It checks the request, finds the open payment
 * meant, works out charges and remainder, and builds the rows for the payment, the cash movement
 * and the customer's credit. These rows and the change queued for the server go into one save,
 * after the last check that can refuse the request. The answer is added up from the payments as
 * they were before that save.
 */
import type { AbatimentoPayload, AbatimentoResultado } from '../../../sales/conta-receber-record.ts';
import { debtPayment } from '../../debt-payment.ts';
import { receivedCentavos } from '../../debt-receipt.ts';
import { roundCentavos } from '../../money.ts';
import { finiteNumber } from '../../numbers.ts';
import { getStoredUser } from '../../session/session.ts';
import { serverIdOf, wasSentFromThisPage } from '../../sync/server-ids.ts';
import { findById, idText } from '../local-rows.ts';
import { newRecord } from '../new-record.ts';
import type { OfflineBody, OfflineHandler } from '../offline-handler.ts';
import { pathId } from '../path-id.ts';
import { saveOfflineChange } from '../save-offline-change.ts';
import { readRow, readSaleParts } from '../vendas/sales-rows.ts';
import { isOpen, openCentavos } from './debt-payments-open.ts';
import { customerAfterPayment, debtPaymentRows } from './debt-payments-rows.ts';

type AbatimentoBody = AbatimentoPayload & OfflineBody;

/** Takes money for one open payment of a credit sale. */
export const abaterVendaOffline: OfflineHandler<AbatimentoBody, AbatimentoResultado> = async (
  bridge,
  companyId,
  body,
  path,
) => {
  if (!getStoredUser()) throw new Error('Abatimento offline indisponivel neste dispositivo.');
  const vendaId = serverIdOf(pathId(path));
  if (!vendaId) throw new Error('Venda invalida para abatimento offline.');
  // Rounding comes before the check, so an amount that rounds to zero is refused as well.
  const valor_centavos = roundCentavos(finiteNumber(body.valor_centavos));
  if (valor_centavos <= 0) throw new Error('O valor do abatimento deve ser maior que zero.');

  const venda = await readRow(bridge, 'vendas', vendaId, companyId);
  if (!venda) throw new Error('Venda nao encontrada no cache local.');
  const { pagamentosOf, statusOf } = await readSaleParts(bridge, companyId, [venda]);
  const pagamentos = pagamentosOf(venda);
  const owed = pagamentos.filter((pagamento) => isOpen(pagamento, statusOf(pagamento)));
  const named = findById(owed, body.pagamento_id);
  // The payment id may be out of date if none was sent, or if the sale has since gone to the
  // server from this page. Otherwise an unknown id must not lead to another debt being paid.
  const isOutdated = !body.pagamento_id || wasSentFromThisPage(vendaId);
  // The first debt large enough is preferred: with 3,000 and 10,000 open, 4,000 goes to the
  // second. When none is large enough, the first is taken.
  const pending =
    named ?? (isOutdated ? (owed.find((open) => openCentavos(open) >= valor_centavos) ?? owed[0]) : undefined);
  if (!pending) throw new Error('Nenhum pagamento pendente encontrado para esta venda.');

  const paid = debtPayment(pending, openCentavos(pending), valor_centavos);
  const { prazo_pagamento, payment_amounts } = body;
  // What counts is the remainder of this one payment; other open installments keep their own due
  // dates.
  if (paid.valor_restante > 0 && !prazo_pagamento) {
    throw new Error('Nova data de vencimento e obrigatoria para abatimento parcial.');
  }

  const metodo = body.metodo || idText(pending.metodo);
  const record = newRecord(companyId, body);
  const received = { record, venda, pending, valor_centavos, metodo, payment_amounts, prazo_pagamento };
  // The credit is worked out before saving, so the customer's new row is stored along with the
  // payment that spent it.
  const clientes = await customerAfterPayment(bridge, received);
  const tables = { ...debtPaymentRows(received, paid), clientes };
  // In the payload the body comes first, so the checked amount and resolved sale id replace what
  // was sent.
  await saveOfflineChange(bridge, companyId, tables, {
    tipo: 'venda_abater',
    referenciaTabela: 'vendas',
    referenciaId: vendaId,
    // The server may know the instalment under another id: the replay finds it by its due date then.
    payload: {
      ...body,
      vendaId,
      cliente_id: venda.cliente_id,
      valor_centavos,
      vencimento_parcela: pending.prazo_pagamento,
      offline_id: record.id,
    },
  });

  // The other debts are added at their plain balance, without late charges. The sale is settled
  // only when they are at zero too. The payments were read before the save, so the new amount has
  // to be added to the total received.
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

function sum<Item>(items: readonly Item[], amountOf: (item: Item) => number): number {
  return items.reduce((total, item) => total + amountOf(item), 0);
}
